import { useState } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { documentPickerAvailable } from '@/device/documents';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import {
  type DeliveryDraft,
  deliverablesOf,
  deliveryProblem,
  MAX_ORDER_DELIVERABLES,
  noRoomForFiles,
  parseFileUrls,
} from './deliveryRules';
import { actOnOrder } from './orderRead';
import { useWorkFiles } from './useWorkFiles';

const EMPTY: DeliveryDraft & { linksOpen: boolean } = {
  message: '',
  links: '',
  linksOpen: false,
  photos: [],
  files: [],
};

/** The seller's work on its way to the buyer; what is written and uploaded stays until it is sent. */
export function useDeliveryForm(order: ServiceOrder, onClose: () => void) {
  // Each delivery has a form of its own: what may have arrived doesn't go out again as its revision.
  const [last] = useState(order.delivered_at);
  const kept = useKeptForm(['delivery', order.id, last].filter(Boolean).join(':'), EMPTY);
  const { form, change } = kept;
  const { busy: sending, error, setError, run } = useAction({ ...kept, onSent: onClose });

  const held = form.photos.length + form.files.length + parseFileUrls(form.links).valid.length;
  const uploads = useWorkFiles({
    key: kept.key,
    change,
    held,
    max: MAX_ORDER_DELIVERABLES,
    onProblem: setError,
  });
  const { photoUploads: photos, fileUploads: files } = uploads;

  const addPhotos = () => (photos.room > 0 ? void photos.pick() : setError(noRoomForFiles()));
  const addFile = () => (files.room > 0 ? void files.pickFiles() : setError(noRoomForFiles()));
  const add = () => {
    if (!documentPickerAvailable()) return addPhotos();
    alert({
      title: t('إضافة ملفات', 'Add files'),
      dismissible: true,
      buttons: [
        { text: t('صور', 'Photos'), onPress: addPhotos },
        { text: t('ملف', 'File'), onPress: addFile },
        { text: t('إلغاء', 'Cancel'), style: 'cancel' },
      ],
    });
  };

  const send = () => {
    const problem = deliveryProblem(form);
    if (problem) return setError(problem);
    const delivery = { message: form.message.trim(), files: deliverablesOf(form) };
    const deliver = () =>
      actOnOrder(order.id, () => servicesApi.deliverOrder(order.id, delivery), {
        // The buyer may have sent it back by now, or an earlier try have been the one that arrived.
        isDone: unlessRefused(
          ({ status, delivered_at }) => status === 'delivered' || delivered_at !== last,
        ),
      });
    void run(deliver, uploads.mayGoNow);
  };

  return {
    ...form,
    /** How many things the buyer would get. */
    ready: deliverablesOf(form).length,
    write: (typed: Partial<Pick<DeliveryDraft, 'message' | 'links'>>) => {
      change(typed);
      setError(null);
    },
    toggleLinks: () => change({ linksOpen: !form.linksOpen }),
    add,
    ...uploads,
    sending,
    error,
    send,
  };
}

export type DeliveryForm = ReturnType<typeof useDeliveryForm>;
