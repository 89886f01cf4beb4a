import type { Service } from '@/core/records/services';
import { reviewStatusView } from '@/ui/moderationWords';
import { ReviewPill } from '../reviews/ReviewPill';

type ReviewStatusBadgeProps = { service: Service; size?: 'sm' | 'md' };

/** Where a seller's own service stands in moderation. */
export function ReviewStatusBadge({ service, size }: ReviewStatusBadgeProps) {
  const { key, label, tone } = reviewStatusView(service);
  return <ReviewPill statusKey={key} label={label} tone={tone} size={size} />;
}
