import { useState } from 'react';
import { Text, View } from 'react-native';
import { openConversation, openOn } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { whenSignedIn } from '@/core/session/authStore';
import { t } from '@/core/words';
import { announced } from '@/device/announced';
import { PreOrderDmModal } from '@/discover/firstContact/PreOrderDmModal';
import { Button } from '@/ui/Button';
import { CardActionBar, type MoreCardAction } from '@/ui/CardActionBar';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { ProposalSubmitModal } from '../bidding/ProposalSubmitModal';
import { ContractsButton } from '../ContractsButton';
import type { WriteJob } from '../jobRead';
import { appliedLine } from '../ownProposalTexts';
import { personName } from '../personName';
import { type VisitorStanding, visitorStanding } from './jobPageRules';
import { PageFoot } from './PageFoot';
import { useOwnProposal } from './useOwnProposal';

/** What somebody who found the project can do with it. */
export function VisitorBar({ job, write }: { job: Job; write: WriteJob }) {
  const own = useOwnProposal(job, write);
  const [sheet, setSheet] = useState<'proposal' | 'message' | null>(null);
  const close = () => setSheet(null);
  return (
    <>
      <PageFoot>
        {job.status === 'open' ? (
          <WaysOn job={job} own={own} onOpen={(next) => whenSignedIn(() => setSheet(next))} />
        ) : job.my_proposal?.status === 'accepted' ? (
          <Hired />
        ) : (
          <TakesNone status={job.status} />
        )}
      </PageFoot>
      {/* It stays when the project closes meanwhile: what was typed, and why it can't be sent. */}
      {sheet === 'proposal' && (
        <ProposalSubmitModal
          job={job}
          write={write}
          onClose={close}
          onSubmitted={(proposal) => {
            own.noteSent(proposal);
            close();
          }}
        />
      )}
      {job.client && (
        <PreOrderDmModal
          visible={sheet === 'message'}
          freelancerId={job.client.id}
          freelancerName={personName(job.client)}
          jobId={job.id}
          jobRecipientRole="client"
          serviceTitle={job.title}
          onClose={close}
          onSent={(conversationId) => {
            close();
            openConversation(conversationId);
          }}
        />
      )}
    </>
  );
}

/** The seller works on it, or did: all of that stands in its contract. */
const Hired = () => (
  <>
    <StandingNote standing={{ kind: 'applied', status: 'accepted', canWithdraw: false }} />
    <ContractsButton />
  </>
);

function TakesNone({ status }: Pick<Job, 'status'>) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.plain}>
      {status === 'pending_review'
        ? t(
            'هذا المشروع قيد المراجعة ولا يستقبل عروض أسعار بعد.',
            'This project is under review and not taking proposals yet.',
          )
        : t('هذا المشروع مغلق لعروض الأسعار.', 'This project is closed to proposals.')}
    </Text>
  );
}

type WaysOnProps = {
  job: Job;
  own: ReturnType<typeof useOwnProposal>;
  onOpen: (sheet: 'proposal' | 'message') => void;
};

function WaysOn({ job, own, onOpen }: WaysOnProps) {
  const standing = visitorStanding(job, own.sentNow);
  const withdrawal: MoreCardAction = {
    label: t('سحب العرض', 'Withdraw'),
    hint: t(
      'لن تتمكن من التقديم على هذا المشروع مرة أخرى.',
      "You won't be able to apply to this project again.",
    ),
    tone: 'danger',
    onPress: () => void own.withdraw(),
  };
  return (
    <>
      <StandingNote standing={standing} />
      <CardActionBar
        secondary={
          job.client
            ? {
                label: t('مراسلة صاحب المشروع', 'Message buyer'),
                onPress: () => onOpen('message'),
              }
            : undefined
        }
        more={standing.kind === 'applied' && standing.canWithdraw ? [withdrawal] : []}
        about={job.title}
        busy={own.withdrawing}
      />
      {standing.kind === 'applied' && (
        <Button
          label={t('عرض السعر الخاص بك', 'View your proposal')}
          onPress={() => openOn('profile', { kind: 'my_proposals' })}
        />
      )}
      {standing.kind === 'free' && (
        <Button
          label={t('تقديم عرض سعر', 'Submit a proposal')}
          onPress={() => onOpen('proposal')}
        />
      )}
    </>
  );
}

function StandingNote({ standing }: { standing: VisitorStanding }) {
  const styles = useThemedStyles(makeStyles);
  switch (standing.kind) {
    case 'free':
      return null;
    case 'full':
      return (
        <Text style={styles.plain}>
          {t('وصل المشروع إلى عدد كافٍ من العروض', 'This project has enough proposals')}
        </Text>
      );
    case 'sent':
      return (
        <View style={styles.done} {...announced}>
          <Icon name="check" size={18} tone="success" />
          <Text style={styles.doneText}>
            {t('تم إرسال عرض سعرك', 'Your proposal was submitted')}
          </Text>
        </View>
      );
    case 'applied':
      return (
        <View style={styles.done}>
          <Text style={styles.doneText}>
            {standing.status === 'withdrawn'
              ? t(
                  'تم سحب عرض السعر ولا يمكنك التقديم مرة أخرى',
                  "You withdrew your proposal. You can't apply again",
                )
              : appliedLine(standing.status)}
          </Text>
        </View>
      );
  }
}

const makeStyles = (c: Palette) => ({
  plain: { ...text.body(c), textAlign: 'center' as const },
  done: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing[2],
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.success[50],
  },
  doneText: {
    ...text.label(c),
    flexShrink: 1,
    color: c.success[700],
    textAlign: 'center' as const,
  },
});
