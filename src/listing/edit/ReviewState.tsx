import type { Service } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { ReviewStatusBadge } from '@/discover/service/ReviewStatusBadge';
import { pendingEditLiveNotice, reviewStatusView, withoutLastSentence } from '@/ui/moderationWords';
import { sentAt } from './PendingEditBanner';
import { BoxText, ReviewBox } from './ReviewBox';
import type { ReviewStage } from './reviewStage';

/** Who sees the listing now, and what becomes of changes. */
export function ReviewState({ service, stage }: { service: Service; stage: ReviewStage }) {
  const now = useNow();
  const { hint } = reviewStatusView(service);
  const { status, submitted_for_review_at: submittedAt } = service;
  const liveNotice = pendingEditLiveNotice();
  return (
    <>
      <ReviewStatusBadge service={service} size="md" />
      {status === 'pending_review' ? (
        <ReviewBox tone="info">
          {hint && <BoxText>{hint}</BoxText>}
          {submittedAt && <BoxText kind="note">{sentAt(submittedAt, now)}</BoxText>}
        </ReviewBox>
      ) : (
        hint && !stage.isRevision && <BoxText kind="note">{hint}</BoxText>
      )}
      {stage.isLive && (
        <BoxText kind="note">
          {status === 'paused' ? withoutLastSentence(liveNotice) : liveNotice}
        </BoxText>
      )}
    </>
  );
}
