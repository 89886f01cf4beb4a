import { servicesApi } from '@/core/api/servicesApi';
import type { Service } from '@/core/records/services';
import { activePendingEdit } from '@/ui/moderationWords';
import { writeOwnService } from '../ownService';

/** The reviewers have it: the listing, or a live one's edit. */
export const isInReview = (service: Service): boolean =>
  service.status === 'pending_review' || activePendingEdit(service)?.state === 'in_review';

export const submitForReview = (id: string): Promise<Service> =>
  writeOwnService(id, () => servicesApi.submitServiceForReview(id), isInReview);
