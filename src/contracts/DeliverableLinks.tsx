import type { Milestone } from '@/core/records/projects';
import { RequirementFileList } from '@/files/RequirementFileList';
import { deliverableLabel } from '@/order-actions/deliveryRules';

/** The files and links that were handed in for a milestone; a tap opens one. */
export const DeliverableLinks = ({ deliverables }: Pick<Milestone, 'deliverables'>) => (
  <RequirementFileList
    files={deliverables?.map((url) => ({ url, filename: deliverableLabel(url) }))}
  />
);
