import { type ReactNode, useDeferredValue, useEffect } from 'react';
import { Text, View } from 'react-native';
import { t, toAsciiDigits } from '@/core/words';
import type { Uploads } from '@/files/useChatUploads';
import { BelowFold } from '@/ui/BelowFold';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { FieldError } from '@/ui/FieldError';
import { FormBody } from '@/ui/FormBody';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { useStableActions } from '@/ui/useStable';
import { BriefChecklist } from './BriefChecklist';
import { BudgetField } from './BudgetField';
import { writtenLength } from './briefTemplate';
import { CategoryChoice } from './CategoryChoice';
import { MoreProjectOptions } from './MoreProjectOptions';
import { ProjectAttachmentsField } from './ProjectAttachmentsField';
import { ProjectDetailsFields } from './ProjectDetailsFields';
import type { ChangeProject, ProjectForm } from './projectForm';
import { ScreeningQuestionsField } from './ScreeningQuestionsField';
import { ServiceIntentNudge } from './ServiceIntentNudge';
import type { useProjectCheck } from './useProjectCheck';
import { usePublishAsService } from './usePublishAsService';
import type { useSubmission } from './useSubmission';
import { BriefField, ProjectTitleField } from './WorkFields';

type ProjectFormPageProps = Pick<
  ReturnType<typeof useProjectCheck>,
  'categories' | 'problems' | 'places'
> & {
  title: string;
  onBack: () => void;
  /** A word before the introduction. */
  lead?: string;
  introduction: string;
  /** Above the first question. */
  head?: ReactNode;
  form: ProjectForm;
  change: ChangeProject;
  files: Uploads;
  /** Below the last question. */
  foot?: ReactNode;
  submission: ReturnType<typeof useSubmission>;
  submitLabel: string;
  isEdited?: boolean;
};

/** All questions about a project, on one page. */
export function ProjectFormPage({
  title,
  onBack,
  lead,
  introduction,
  head,
  form,
  change,
  files,
  categories,
  problems,
  places: { scrollRef, track },
  foot,
  submission,
  submitLabel,
  isEdited = false,
}: ProjectFormPageProps) {
  const styles = useThemedStyles(makeStyles);
  const { busy, error, nudge } = submission;
  const { leave, submit } = useStableActions({ leave: onBack, submit: submission.submit });
  const publishAsService = usePublishAsService();
  // The message pushes the button down, on a small phone out of sight.
  useEffect(() => {
    if (error !== null) scrollRef.current?.scrollToEnd();
  }, [error, scrollRef]);
  return (
    <View style={styles.screen}>
      <ScreenHeader title={title} backLabel={t('عودة', 'Back')} onBack={leave} />
      <FormBody scroller={scrollRef} contentStyle={styles.page}>
        <View style={styles.head}>
          <View style={styles.introduction}>
            {lead && <Text style={styles.lead}>{lead}</Text>}
            <Text style={styles.introductionText}>{introduction}</Text>
          </View>
          {head}
        </View>
        <View style={styles.first} ref={track('title')}>
          <ProjectTitleField
            value={form.title}
            change={change}
            problem={problems.title}
            disabled={busy}
          />
        </View>
        <View ref={track('description')}>
          <BriefField
            value={form.description}
            change={change}
            problem={problems.description}
            disabled={busy}
          />
        </View>
        <BelowFold>
          <View ref={track('attachments')}>
            <ProjectAttachmentsField
              value={form.attachments}
              change={change}
              files={files}
              disabled={busy}
            />
            <FieldError message={problems.attachments} />
          </View>
          <View ref={track('category')}>
            <CategoryChoice
              categories={categories.rows}
              failed={categories.failed}
              reload={categories.reload}
              value={form.category}
              change={change}
              problem={problems.category}
              disabled={busy}
            />
          </View>
          <View ref={track('budget')}>
            <BudgetField
              value={form.budget}
              change={change}
              category={form.category}
              problem={problems.budget}
              disabled={busy}
            />
          </View>
          <ProjectDetailsFields
            value={form.details}
            onChange={(news) => change((now) => ({ details: { ...now.details, ...news } }))}
            problems={problems}
            track={track}
            disabled={busy}
          />
          <ScreeningQuestionsField
            value={form.screening_questions}
            onChange={(screening_questions) => change({ screening_questions })}
            category={form.category}
            disabled={busy}
          />
          <MoreProjectOptions
            experience={form.experience_level}
            duration={form.duration}
            change={change}
            disabled={busy}
            startsOpen={isEdited}
          />
          <View style={styles.end}>
            <Checklist form={form} />
            {foot && (
              <View ref={track('hiring')}>
                {foot}
                <FieldError message={problems.hiring} />
              </View>
            )}
            {error !== null && <ErrorNote message={error} />}
            <Button label={submitLabel} loading={busy} onPress={submit} />
          </View>
        </BelowFold>
      </FormBody>
      <ServiceIntentNudge
        {...nudge}
        onPublishService={() => {
          nudge.onClose();
          publishAsService(form);
        }}
      />
    </View>
  );
}

/** Follows the typing when there is time: a long brief takes a while to read through. */
function Checklist({ form }: { form: ProjectForm }) {
  const { description, budget, details, duration } = useDeferredValue(form);
  const { delivery_mode, deadline, delivery_days } = details;
  return (
    <BriefChecklist
      draft={{
        description,
        writtenLength: writtenLength(description.trim()),
        price: toAsciiDigits(budget),
        deadline: (delivery_mode === 'date' ? deadline : delivery_days) || null,
        duration,
      }}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  page: { padding: PAGE_SIDE, paddingBottom: spacing[10] },
  head: { gap: spacing[3] },
  introduction: {
    gap: spacing[1],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.brand[50],
  },
  lead: { ...text.label(c), color: c.brand[700] },
  introductionText: { ...text.body(c), color: c.brand[700] },
  first: { marginTop: spacing[5] },
  end: { gap: spacing[4], marginTop: spacing[6] },
});
