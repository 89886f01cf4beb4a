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
  const review = useProposalReview(known, finish);
  const { proposal, rejecting, asking } = review;
  const { freelancer, job } = proposal;
  const sellerName = personName(freelancer);
  const comeBack = () => setAside(null);
  return (
    <>
      <ActionSheet
        title={t('مراجعة عرض السعر', 'Review proposal')}
        visible={aside === null}
        onClose={onClose}
        busy={rejecting || asking}
        primary={
          isUnderConsideration(proposal)
            ? {
                label: t('وظّف وادفع', 'Hire and pay'),
                loading: false,
                onPress: () => setAside('hire'),
              }
            : undefined
        }
      >
        {review.outdated && (
          <LoadError
            message={review.error ?? t('تعذّر تحميل عرض السعر', 'Could not load proposal')}
            onRetry={review.reload}
          />
        )}
        <ReviewBody proposal={proposal} />
        <ReviewButtons
          proposal={proposal}
          rejecting={rejecting}
          asking={asking}
          onMessage={() => setAside('message')}
          onAskForUpdate={review.askForUpdate}
          onReject={review.reject}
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
