import { useState } from 'react';
import { isAr } from '@/core/words';
import { useChatUploads } from '@/files/useChatUploads';
import { deliveryFileTooLarge } from './deliveryRules';

type DeliveryPhotosOptions = Pick<
  Parameters<typeof useChatUploads>[0],
  'keptAs' | 'stagedCount' | 'maxFiles' | 'onUploaded' | 'onProblem'
>;

/** Photos of finished work: they go up as they are, one after another, and so keep their order. */
export function useDeliveryPhotos(options: DeliveryPhotosOptions) {
  const uploads = useChatUploads({ ...options, purpose: 'delivery', atOnce: 1 });
  const waiting = uploads.items.filter(({ status }) => status !== 'failed').length;
  /** Of how many the progress tells: the most that have waited since there were none. */
  const [total, setTotal] = useState(0);
  if (waiting > total || (waiting === 0 && total > 0)) setTotal(waiting);
  return {
    ...uploads,
    progress: waiting > 0 ? { done: total - waiting, total } : null,
    pick: () =>
      uploads.pickFromGallery({ quality: 1 }, ({ size }) => deliveryFileTooLarge(size, isAr)),
  };
}
