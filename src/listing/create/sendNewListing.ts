import { getApiError } from '@/core/api/errors';
import { useNavStore } from '@/core/navigation';
import { inThisSession } from '@/core/personalMemory';
import type { PushedScreen } from '@/core/pushedScreens';
import type { Service } from '@/core/records/services';
import { formatCount, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { uploadProgressLabel, uploadServiceImages } from '../images/serviceImages';
import { rememberOwnService } from '../ownService';
import { precheckGate } from '../precheck/precheckGate';
import { reviewTimeSentence } from '../reviewTime';
import { NEW_LISTING, noteWork, workOn } from '../sending/listingWork';
import { submitForReview } from '../sending/submitForReview';
import { tellNotSaved } from '../sending/tellNotSaved';
import type { NewListing } from '../useNewListing';
import { createDraftRetrySafe } from './createDraftRetrySafe';
import { createBody } from './newListing';

export type SendMode = 'draft' | 'submit';

type Sending = {
  form: NewListing;
  categorySlug?: string;
  mode: SendMode;
  /** The screen that sends it; at the end another one stands in its place, wherever that is. */
  place: PushedScreen;
  /** The server has it: from now on that is the one to go on with. */
  onCreated: (id: string) => void;
  /** Another screen has taken over. */
  onEnd: () => void;
};

/**
 * Makes a draft on the server, gives it its pictures, and has it checked and reviewed if so wished.
 * From the moment the draft exists, whatever goes wrong ends on its edit screen.
 */
export async function sendNewListing(listing: Sending): Promise<void> {
  const { form, categorySlug, mode, onCreated, onEnd } = listing;
  let rest: Promise<void> | undefined;
  await workOn(NEW_LISTING, mode, async () => {
    try {
      const service = await inThisSession(createDraftRetrySafe(createBody(form, categorySlug)));
      rememberOwnService(service);
      onCreated(service.id);
      rest = workOn(service.id, mode, async () => {
        await finish(service, listing);
        onEnd();
      });
    } catch (failure) {
      tellNotSaved(NEW_LISTING, failure, form.questions);
    }
  });
  await rest;
}

async function finish({ id }: Service, { form, mode, place }: Sending): Promise<void> {
  const { replaceScreen } = useNavStore.getState();
  const editor = { kind: 'edit_service', id } as const;
  const missing = await uploadPictures(id, form);

  if (mode === 'draft') {
    replaceScreen(place, editor);
    alert({
      title: t('تم حفظ المسودة', 'Draft saved'),
      message: missing
        ? `${missing}\n\n${t('أضف الصور من هنا، ثم أرسل الخدمة للمراجعة.', 'Add the images here, then submit the service for review.')}`
        : t(
            'أكملها متى شئت، ثم أرسلها للمراجعة.',
            'Finish it whenever you like, then submit it for review.',
          ),
    });
    return;
  }

  const stayDraft = (reason: string) => {
    replaceScreen(place, editor);
    alert({
      title: t('لم يتم الإرسال للمراجعة', 'Not submitted for review'),
      message: `${reason}\n\n${t(
        'خدمتك محفوظة كمسودة، وتستطيع إكمالها وإرسالها من هنا.',
        'Your draft is saved; you can finish and submit it from here.',
      )}`,
    });
  };
  if (missing) return stayDraft(missing);
  if ((await precheckGate(id)) === 'fix') {
    replaceScreen(place, editor);
    return;
  }
  try {
    await submitForReview(id);
  } catch (failure) {
    return stayDraft(getApiError(failure));
  }
  replaceScreen(place, { kind: 'my_services' });
  alert({ title: t('تم الإرسال للمراجعة', 'Sent for review'), message: reviewTimeSentence() });
}

/** Tells how many pictures are missing and why; nothing when all have arrived. */
async function uploadPictures(id: string, { images }: NewListing): Promise<string | null> {
  const total = images.length;
  const { uploaded, firstError } = await inThisSession(
    uploadServiceImages(id, images, (index, percent) =>
      noteWork(id, { progress: uploadProgressLabel(index, total, percent) }),
    ),
  );
  noteWork(id, { progress: null });
  if (uploaded === total) return null;
  const count =
    uploaded === 0
      ? t('لم يتم رفع أي صورة.', 'None of the images uploaded.')
      : t(
          `تم رفع ${formatCount(uploaded)} من ${formatCount(total)} صور فقط.`,
          `Only ${uploaded} of ${total} images uploaded.`,
        );
  return firstError ? `${count}\n${firstError}` : count;
}
