import { ScrollView, Text } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import { contentAlign, formatCount, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { useAccountAwaited } from '@/shell/state/accountAwaited';
import { BelowFold } from '@/ui/BelowFold';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import type { Palette } from '@/ui/palettes';
import { useFieldsScroll } from '@/ui/revealFocusedField';
import { Sections } from '@/ui/Sections';
import { SelectableText } from '@/ui/SelectableText';
import { Tags } from '@/ui/Tags';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import type { WriteJob } from '../jobRead';
import { MatchingServicesList } from '../MatchingServicesList';
import { ProjectAttachmentsList } from '../ProjectAttachmentsList';
import { ProjectDetailsSummary } from '../ProjectDetailsSummary';
import { BuyerCard } from './BuyerCard';
import { Clarifications } from './Clarifications';
import { JobHead } from './JobHead';
import { JobSection } from './JobSection';
import { OwnerBar } from './OwnerBar';
import { ReviewNote } from './ReviewNote';
import { VisitorBar } from './VisitorBar';

type JobPageProps = {
  job: Job;
  isOwner: boolean;
  write: WriteJob;
  refreshing: boolean;
  onRefresh: () => void;
};

export function JobPage({ refreshing, onRefresh, ...page }: JobPageProps) {
  const styles = useThemedStyles(makeStyles);
  const { job, isOwner, write } = page;
  return (
    <KeyboardAvoidingBody style={styles.page}>
      <ScrollView
        {...useFieldsScroll()}
        keyboardShouldPersistTaps="handled"
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}
        contentContainerStyle={styles.content}
      >
        <Sections name="project" drawn={job}>
          <JobHead job={job} />
          {isOwner && job.status === 'pending_review' && <ReviewNote job={job} />}
          <JobSection title={t('وصف المشروع', 'Description')}>
            <SelectableText style={[styles.brief, { textAlign: contentAlign(job.description) }]}>
              {job.description}
            </SelectableText>
            <ProjectDetailsSummary job={job} />
          </JobSection>
        </Sections>
        <BelowFold>
          <FurtherSections {...page} />
        </BelowFold>
      </ScrollView>
      {isOwner ? <OwnerBar job={job} /> : <VisitorBar job={job} write={write} />}
    </KeyboardAvoidingBody>
  );
}

type FurtherSectionsProps = Omit<JobPageProps, 'refreshing' | 'onRefresh'>;

function FurtherSections({ job, isOwner, write }: FurtherSectionsProps) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  // Who still is signed in is not asked to do it again.
  const accountAwaited = useAccountAwaited();
  const { screening_questions: questions, attachments: files, skills_required: skills } = job;
  return (
    <Sections name="project" drawn={job}>
      {isOwner && job.status === 'open' && Boolean(job.published_at) && (
        <MatchingServicesList
          jobId={job.id}
          onOpenService={(slug) => openScreen({ kind: 'service_detail', slug })}
        />
      )}
      {questions && questions.length > 0 && (
        <JobSection title={t('أسئلة المشتري للبائعين', "The buyer's questions for bidders")}>
          {questions.map((question, at) => (
            <Text
              key={`${at} ${question}`}
              style={[styles.brief, { textAlign: contentAlign(question) }]}
            >
              {`${formatCount(at + 1)}. ${question}`}
            </Text>
          ))}
        </JobSection>
      )}
      <Clarifications job={job} isOwner={isOwner} write={write} />
      {files.length > 0 && (
        <JobSection title={t('المرفقات', 'Attachments')}>
          <ProjectAttachmentsList
            files={files}
            signedIn={signedIn || accountAwaited}
            onSignIn={() => useAuthStore.getState().requestSignIn()}
          />
        </JobSection>
      )}
      {skills.length > 0 && (
        <JobSection title={t('المهارات المطلوبة', 'Skills required')}>
          <Tags labels={skills} />
        </JobSection>
      )}
      <BuyerCard job={job} />
    </Sections>
  );
}

const makeStyles = (c: Palette) => ({
  page: { flex: 1 },
  content: { gap: spacing[4], paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[4] },
  brief: text.body(c),
});
