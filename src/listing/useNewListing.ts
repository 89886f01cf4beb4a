import { useEffect, useState } from 'react';
import { jobsApi } from '@/core/api/jobsApi';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { onAppState } from '@/device/appState';
import type { Photo } from '@/device/photos';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useStable } from '@/ui/useStable';
import {
  clearCreateServiceDraft,
  isMeaningfulDraft,
  loadCreateServiceDraft,
  saveDraftNow,
  saveDraftSoon,
} from './createServiceDraft';
import { emptyServiceForm, type ServiceForm } from './listingForm';

export type NewListing = ServiceForm & {
  /** Cover first. They stay as long as the app runs, and are not saved on the device. */
  images: Photo[];
  /** Set once the server has the listing: from then on that is the one to go on with. */
  createdId: string | null;
  /** What the form was opened with when it was begun. */
  begunWith: string;
};

const EMPTY: NewListing = { ...emptyServiceForm(), images: [], createdId: null, begunWith: '' };

export type ListingPrefill = {
  prefillTitle?: string;
  prefillDescription?: string;
  /** A posted project whose words are taken. */
  fromJobId?: string;
};

/**
 * The listing that a person writes and has not sent. It is there again after other screens and after
 * the end of the app. One that is begun with other words asks first what becomes of the unsent one;
 * `ready` is false until that is answered.
 */
export function useNewListing(prefill: ListingPrefill) {
  const userId = useAuthStore(({ user }) => user?.id);
  const kept = useKeptForm('new-listing', EMPTY);
  const { form } = kept;
  const change = useStable(kept.change);
  const [readyFor, setReadyFor] = useState<string>();
  const ready = userId !== undefined && readyFor === userId;
  const { prefillTitle = '', prefillDescription = '', fromJobId = '' } = prefill;
  const begunWith = [prefillTitle, prefillDescription, fromJobId].join('\n').trim();

  const discard = () => {
    void clearCreateServiceDraft(userId);
    kept.discard();
  };

  const begin = async () => {
    setReadyFor(userId);
    if (!begunWith) return;
    change({ begunWith, title: prefillTitle, description: prefillDescription });
    const job = fromJobId && (await jobsApi.getById(fromJobId).catch(() => null));
    if (!job) return;
    change((now) =>
      now.begunWith === begunWith
        ? { title: now.title || job.title, description: now.description || job.description }
        : {},
    );
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each person and each opening
  useEffect(() => {
    if (!userId) return;
    const isHeld = isMeaningfulDraft(form) || form.images.length > 0;
    if (isHeld && (!begunWith || form.begunWith === begunWith)) return setReadyFor(userId);
    let isOpen = true;
    const offer = (found: ServiceForm | null) => {
      if (!isOpen) return;
      if (!found) return void begin();
      askToRestore({
        hasPictures: form.images.length > 0,
        restore: () => {
          change({ ...found, begunWith });
          setReadyFor(userId);
        },
        discard: () => {
          discard();
          void begin();
        },
      });
    };
    if (isHeld) offer(form);
    else void loadCreateServiceDraft(userId).then(offer);
    return () => {
      isOpen = false;
    };
  }, [userId, begunWith]);

  useEffect(() => {
    if (!ready) return;
    if (form.createdId) void clearCreateServiceDraft(userId);
    else saveDraftSoon(userId, form);
  }, [ready, userId, form]);
  useEffect(() => {
    const stopListening = onAppState((state) => state !== 'active' && saveDraftNow());
    return () => {
      stopListening();
      saveDraftNow();
    };
  }, []);

  return { form, change, ready, discard };
}

type Offer = { hasPictures: boolean; restore: () => void; discard: () => void };

function askToRestore({ hasPictures, restore, discard }: Offer): void {
  const pictures = hasPictures
    ? ''
    : t(' الصور لا تُحفظ، أضفها من جديد.', ' Photos are not saved: add them again.');
  alert({
    title: t('استعادة المسودة؟', 'Restore your unsaved draft?'),
    message:
      t(
        'وجدنا نموذج خدمة لم تُرسله. هل تريد متابعته؟',
        'We found a service form you did not finish. Continue where you left off?',
      ) + pictures,
    buttons: [
      { text: t('تجاهل', 'Discard'), style: 'destructive', onPress: discard },
      { text: t('استعادة', 'Restore'), onPress: restore },
    ],
  });
}
