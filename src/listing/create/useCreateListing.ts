import { useDeferredValue, useEffect, useEffectEvent, useState } from 'react';
import { useNavStore } from '@/core/navigation';
import { useHardwareBackGuard } from '@/core/tabPlace';
import { useStackPlace } from '@/core/useStackPlace';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { hideKeyboard } from '@/device/keyboard';
import { useAllCategories } from '@/discover/browse/useCategories';
import { askToDiscard } from '@/ui/isConfirmed';
import { useStable, useStableActions } from '@/ui/useStable';
import { useUnchanged } from '@/ui/useUnchanged';
import { sendBlockers } from '../checklist/listingChecklist';
import { CREATE_FIELD_ORDER } from '../formFields';
import { useReviewTime } from '../reviewTime';
import { isAtWork, NEW_LISTING, noteWork, useListingWork } from '../sending/listingWork';
import { useListingJump } from '../useListingJump';
import { type ListingPrefill, useNewListing } from '../useNewListing';
import { judgeNewListing } from './judgeNewListing';
import { isBegun } from './newListing';
import { type SendMode, sendNewListing } from './sendNewListing';

/** A new listing from its first word to the reviewers. */
export function useCreateListing(prefill: ListingPrefill) {
  const place = useStackPlace();
  const { form, change, discard } = useNewListing(prefill);
  const categories = useAllCategories();
  const category = categories.categories.find(({ id }) => id === form.categoryId) ?? null;
  const work = useListingWork(form.createdId ?? NEW_LISTING);
  const jumper = useListingJump();
  const [showsErrors, setShowsErrors] = useState(false);
  useReviewTime();

  // Behind the typing, so that no letter waits for it.
  const seen = useDeferredValue(form);
  const judgement = useUnchanged(judgeNewListing(seen, category));

  const send = (mode: SendMode) => {
    if (isAtWork(NEW_LISTING) || form.createdId) return;
    setShowsErrors(true);
    noteWork(NEW_LISTING, { failure: null });
    const whole = judgeNewListing(form, category);
    // A draft goes without pictures, and without the checklist.
    const now =
      mode === 'draft'
        ? { ...whole, errors: { ...whole.errors, images: undefined }, items: [] }
        : whole;
    const blockers = sendBlockers(now.errors, now.items, CREATE_FIELD_ORDER);
    if (blockers.length > 0) {
      const title = t('راجع النموذج', 'Check the form');
      jumper.refuse(title, blockers, now, CREATE_FIELD_ORDER);
      return;
    }
    hideKeyboard();
    void sendNewListing({
      form,
      categorySlug: category?.slug,
      mode,
      place,
      onCreated: (createdId) => change({ createdId }),
      onEnd: discard,
    });
  };

  // What was sent from another tab is gone from here, too.
  const isAtRest = work.doing === null;
  useEffect(() => {
    if (isAtRest) change({});
  }, [isAtRest, change]);

  // A session that ended during the sending left the listing on the server, and nobody at work.
  const goOnWithCreated = useEffectEvent((id: string) => {
    if (isAtWork(id) || isAtWork(NEW_LISTING)) return;
    discard();
    useNavStore.getState().replaceScreen(place, { kind: 'edit_service', id });
    // Without images nothing was left to send.
    if (form.images.length === 0) return;
    alert({
      title: t('انقطع الإرسال قبل أن يكتمل', 'Sending was interrupted'),
      message: t(
        'خدمتك محفوظة، لكن قد تنقص بعض الصور. تحقّق منها هنا.',
        'Your service is saved, but some images may be missing. Check them here.',
      ),
    });
  });
  const { createdId } = form;
  useEffect(() => {
    if (createdId) goOnWithCreated(createdId);
  }, [createdId]);

  const chooseCategory = useStable((categoryId: string) =>
    change({ categoryId, subcategoryId: null }),
  );

  const isDirty = isBegun(form);
  const leave = async () => {
    if (work.doing) return;
    const question = {
      title: t('تجاهل المسودة؟', 'Discard draft?'),
      message: t(
        'سيُفقد ما كتبته، ولا يمكن التراجع عن ذلك.',
        "What you've typed will be lost. This can't be undone.",
      ),
    };
    if (isDirty) {
      if (!(await askToDiscard(question))) return;
      discard();
    }
    useNavStore.getState().replaceScreen(place);
  };
  useHardwareBackGuard(isDirty || work.doing !== null, leave);

  return {
    form,
    change,
    categories,
    category,
    chooseCategory,
    judgement,
    showsErrors,
    work,
    jumper,
    ...useStableActions({
      jumpToMissing: () => jumper.toMissing(judgeNewListing(form, category), CREATE_FIELD_ORDER),
      send,
      leave,
    }),
  };
}
