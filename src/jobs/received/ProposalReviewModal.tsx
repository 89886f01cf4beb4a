import { useState } from 'react';
import { openConversation } from '@/core/openScreen';
import type { Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { PreOrderDmModal } from '@/discover/firstContact/PreOrderDmModal';
import { ActionSheet } from '@/ui/ActionSheet';
import { LoadError } from '@/ui/LoadError';
import { isUnderConsideration } from '../bidding/proposalCardRules';
import { personName } from '../personName';
import { HireAndPaySheet } from './HireAndPaySheet';
import { ReviewBody } from './ReviewBody';
import { ReviewButtons } from './ReviewButtons';
import { useProposalReview } from './useProposalReview';

type ProposalReviewModalProps = {
  /** As the list has it; the sheet asks for it anew. */
  proposal: Proposal;
  onClose: () => void;
  /** The proposal changed on the server. */
  onResolved: () => void;
};

/** One proposal in full, and all that its buyer can do with it. */
export function ProposalReviewModal({
  proposal: known,
  onClose,
  onResolved,
}: ProposalReviewModalProps) {
  const [aside, setAside] = useState<'message' | 'hire' | null>(null);
  const finish = () => {
    onResolved();
    onClose();
  };
  const { proposal, busy, reject, askForUpdate, ...load } = useProposalReview(known, finish);
  const { freelancer, job } = proposal;
  const sellerName = personName(freelancer);
  const comeBack = () => setAside(null);
  return (
    <>
      <ActionSheet
        title={t('مراجعة عرض السعر', 'Review proposal')}
        visible={aside === null}
        onClose={onClose}
        busy={busy}
        primary={
          isUnderConsideration(proposal)
            ? { label: t('وظّف وادفع', 'Hire and pay'), onPress: () => setAside('hire') }
            : undefined
        }
      >
        {load.outdated && (
          <LoadError
            message={load.error ?? t('تعذّر تحميل عرض السعر', 'Could not load proposal')}
            onRetry={load.reload}
          />
        )}
        <ReviewBody proposal={proposal} />
        <ReviewButtons
          proposal={proposal}
          busy={busy}
          onMessage={() => setAside('message')}
          onAskForUpdate={askForUpdate}
          onReject={reject}
        />
      </ActionSheet>
      <PreOrderDmModal
        visible={aside === 'message'}
        freelancerId={freelancer.id}
        freelancerName={sellerName}
        jobId={job.id}
        serviceTitle={job.title}
        onClose={comeBack}
        onSent={(conversationId) => {
          onClose();
          openConversation(conversationId);
        }}
      />
      <HireAndPaySheet
        visible={aside === 'hire'}
        proposal={proposal}
        onClose={comeBack}
        onInitiated={finish}
      />
    </>
  );
}
