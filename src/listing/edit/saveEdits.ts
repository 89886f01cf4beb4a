import { getApiError } from '@/core/api/errors';
import { servicesApi } from '@/core/api/servicesApi';
import type { Category, Service } from '@/core/records/services';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import {
  activePendingEdit,
  pendingEditJustSent,
  pendingEditSentMessage,
  reviewErrorCode,
  withoutLastSentence,
} from '@/ui/moderationWords';
import { descriptionFloorError, packageDescriptionFloorError } from '../listingFloors';
import { writeOwnService } from '../ownService';
import { precheckGate } from '../precheck/precheckGate';
import { reviewTimeSentence } from '../reviewTime';
import { noteWork } from '../sending/listingWork';
import { isInReview, submitForReview } from '../sending/submitForReview';
import { tellNotSaved } from '../sending/tellNotSaved';
import { refreshToFix, setToFix } from '../toFix';
import { editPayload, isSaved, type ServiceEditForm } from './savedListing';

export type Edits = {
  service: Service;
  form: ServiceEditForm;
  categories: readonly Category[];
  /** The server has it: what was typed since stays. */
  onSaved: (sent: ServiceEditForm) => void;
};

const sentTitle = () => t('أُرسلت للمراجعة', 'Sent for review');
export const sentForReview = () =>
  t(
    'أُرسلت خدمتك للمراجعة. ستظهر للمشترين بعد الموافقة.',
    'Sent for review. It will be visible to buyers once approved.',
  );

const editSent = ({ status }: Service) =>
  status === 'paused' ? withoutLastSentence(pendingEditSentMessage()) : pendingEditSentMessage();

/** The listing as the server then has it; null when the seller has been told why not. */
export async function saveEdits(edits: Edits): Promise<Service | null> {
  const { service, form, categories, onSaved } = edits;
  try {
    const saved = await writeOwnService(
      service.id,
      () => servicesApi.updateService(service.id, editPayload(form, service, categories)),
      (fresh) => isSaved(form, fresh, categories),
    );
    onSaved(form);
    void refreshToFix(service.id);
    return saved;
  } catch (failure) {
    if (!isUnchanged(service.id, failure)) tellNotSaved(service.id, failure, form.questions);
    return null;
  }
}

/** Saves, and says whether that alone has sent the changes to the reviewers. */
export async function saveAndTell(edits: Edits): Promise<void> {
  const before = edits.service;
  const after = await saveEdits(edits);
  if (!after) return;
  if (after.status === 'pending_review' && before.status !== 'pending_review') {
    alert({ title: sentTitle(), message: sentForReview() });
  } else if (pendingEditJustSent(activePendingEdit(before), activePendingEdit(after))) {
    alert({ title: sentTitle(), message: editSent(after) });
  } else {
    alert({ title: t('تم الحفظ', 'Saved'), message: t('تم حفظ التعديلات.', 'Changes saved.') });
  }
}

type Sending = Edits & {
  isDirty: boolean;
  /** The seller goes back to mend something first. */
  onFix: () => void;
  /** A draft is on its way to the reviewers, and its seller has read so. */
  onDraftSent: () => void;
};

/** Saves what is changed, has it checked, and hands the listing to the reviewers. */
export async function saveAndSend({ isDirty, onFix, onDraftSent, ...edits }: Sending) {
  const { id } = edits.service;
  const wasDraft = edits.service.status === 'draft';
  const saved = isDirty ? await saveEdits(edits) : edits.service;
  if (!saved) return;
  // What is true of a listing whose changes are saved, though nobody reviews them yet.
  const tail = isDirty
    ? `\n\n${t('تعديلاتك محفوظة، لكن الخدمة لم تُرسل للمراجعة بعد.', 'Your changes are saved, but the service has not been sent for review yet.')}`
    : '';

  let sent = saved;
  // A save may itself have begun a review.
  if (!isInReview(saved)) {
    const title = t('لم يتم الإرسال للمراجعة', 'Not submitted for review');
    const tooShort = wasDraft && shortTextOf(saved);
    if (tooShort) return alert({ title, message: tooShort + tail });
    if ((await precheckGate(id)) === 'fix') return onFix();
    try {
      sent = await submitForReview(id);
    } catch (failure) {
      return tellFailure(id, failure, title, tail);
    }
  }
  setToFix(id, []);
  if (sent.status === 'pending_review') {
    alert({
      title: sentTitle(),
      message: `${sentForReview()} ${reviewTimeSentence()}`,
      buttons: wasDraft ? [{ text: t('حسناً', 'OK'), onPress: onDraftSent }] : undefined,
    });
  } else if (isInReview(sent)) {
    alert({ title: sentTitle(), message: editSent(sent) });
  }
}

/** A draft may have been saved elsewhere, with less than the reviewers take. */
function shortTextOf({ description, packages }: Service): string | null {
  const tooShort = packages.flatMap(({ name, description: contents }) => {
    const message = packageDescriptionFloorError(contents);
    return message ? `«${name}»: ${message}` : [];
  });
  return descriptionFloorError(description) ?? tooShort[0] ?? null;
}

/** The reviewers' request is not answered: said at the button, without an alert. */
function isUnchanged(id: string, failure: unknown): boolean {
  if (reviewErrorCode(failure) !== 'revision_unchanged') return false;
  noteWork(id, { unchanged: getApiError(failure) });
  return true;
}

export function tellFailure(id: string, failure: unknown, title: string, tail = ''): void {
  if (isUnchanged(id, failure)) return;
  const message = getApiError(failure);
  noteWork(id, { failure: message });
  alert({ title, message: message + tail });
}
