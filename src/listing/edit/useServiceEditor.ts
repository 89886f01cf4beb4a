import { useDeferredValue, useEffect, useEffectEvent, useState } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { useNavStore } from '@/core/navigation';
import { useOpenScreen } from '@/core/openScreen';
import type { PushedScreen } from '@/core/pushedScreens';
import type { Category, Service } from '@/core/records/services';
import { useHardwareBackGuard } from '@/core/tabPlace';
import { useStackPlace } from '@/core/useStackPlace';
import { t } from '@/core/words';
import { hideKeyboard } from '@/device/keyboard';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { askToDiscard, isConfirmed } from '@/ui/isConfirmed';
import {
  activePendingEdit,
  discardPendingEditConfirm,
  discardPendingEditLabel,
} from '@/ui/moderationWords';
import { useStable, useStableActions } from '@/ui/useStable';
import { useUnchanged } from '@/ui/useUnchanged';
import { failingHard, sendBlockers } from '../checklist/listingChecklist';
import { EDIT_FIELD_ORDER } from '../formFields';
import type { ServiceForm } from '../listingForm';
import { writeOwnService } from '../ownService';
import { useReviewTime } from '../reviewTime';
import { isAtWork, useListingWork, workOn } from '../sending/listingWork';
import { useListingJump } from '../useListingJump';
import { judgeEdits } from './judgeEdits';
import { categoryOf, formsDiffer, type ServiceEditForm, serviceToForm } from './savedListing';
import { type Edits, saveAndSend, saveAndTell, tellFailure } from './saveEdits';

type Typed = Partial<ServiceForm> | ((now: ServiceForm) => Partial<ServiceForm>);

/** A saved listing in the hands of its seller: changes, saving, sending, and the way out. */
export function useServiceEditor(service: Service, categories: readonly Category[]) {
  const place = useStackPlace();
  const { id } = service;
  const openScreen = useOpenScreen();
  const saved = serviceToForm(service, categories);
  const { form, ...kept } = useKeptForm<ServiceEditForm>(`edit-service:${id}`, saved);
  const work = useListingWork(id);
  const jumper = useListingJump();
  const [showsErrors, setShowsErrors] = useState(false);
  useReviewTime();

  const change = useStable((news: Typed) =>
    kept.change((now) => {
      const typed = typeof news === 'function' ? news(now) : news;
      if (!('subcategoryId' in typed)) return typed;
      // Such a choice belongs to the category that it was made in, wherever reviewers move that.
      const { categoryId, categoryMoveSeen } = now;
      return { categoryId, categoryMoveSeen, ...typed };
    }),
  );

  // Work that began on this form may have ended on another screen of it.
  const catchUp = useEffectEvent(() => kept.fill({}));
  const isAtRest = work.doing === null;
  useEffect(() => {
    if (isAtRest) catchUp();
  }, [isAtRest]);

  const isDirty = formsDiffer(form, saved);
  // Behind the typing, so that no letter waits for it.
  const seen = useDeferredValue(form);
  const judgement = useUnchanged(judgeEdits({ service, form: seen, saved, categories }));
  const judgeNow = () => judgeEdits({ service, form, saved, categories });

  const edits: Edits = {
    service,
    form,
    categories,
    onSaved: (sent) => {
      kept.settle(sent);
      setShowsErrors(false);
    },
  };

  const finishFirst = () => t('أكمل قائمة التحقق أولاً', 'Finish the checklist first');

  const save = (isLive: boolean) => {
    if (isAtWork(id)) return;
    const now = judgeNow();
    const open = isLive ? failingHard(now.items).map(({ text }) => text) : [];
    if (open.length > 0) return jumper.refuse(finishFirst(), open, now, EDIT_FIELD_ORDER);
    setShowsErrors(true);
    const wrong = sendBlockers(now.errors, [], EDIT_FIELD_ORDER);
    if (wrong.length > 0) {
      const title = t('لم يتم الحفظ', 'Not saved');
      jumper.refuse(title, wrong, { ...now, items: [] }, EDIT_FIELD_ORDER);
      return;
    }
    hideKeyboard();
    void workOn(id, 'save', () => saveAndTell(edits));
  };

  const send = () => {
    if (isAtWork(id)) return;
    const now = judgeNow();
    const blockers = sendBlockers(now.errors, now.items, EDIT_FIELD_ORDER);
    if (blockers.length > 0) {
      setShowsErrors(true);
      jumper.refuse(finishFirst(), blockers, now, EDIT_FIELD_ORDER);
      return;
    }
    hideKeyboard();
    void workOn(id, 'submit', () =>
      saveAndSend({ ...edits, isDirty, onFix: jumper.toTop, onDraftSent: close }),
    );
  };

  const discardPendingEdit = async () => {
    const isMeant = await isConfirmed({
      title: discardPendingEditLabel(),
      message: discardPendingEditConfirm(),
      yes: discardPendingEditLabel(),
      danger: true,
    });
    if (!isMeant) return;
    void workOn(id, 'discard', async () => {
      try {
        await writeOwnService(
          id,
          () => servicesApi.discardPendingEdit(id),
          (fresh) => !activePendingEdit(fresh),
        );
        kept.discard();
        setShowsErrors(false);
      } catch (failure) {
        tellFailure(id, failure, t('تعذّر تجاهل التعديلات', 'Could not discard changes'));
      }
    });
  };

  // Pictures go on arriving while the seller is elsewhere.
  const isSending = work.doing !== null && work.doing !== 'pictures';
  const close = () => void useNavStore.getState().replaceScreen(place);
  const leave = async () => {
    if (isSending) return;
    const question = {
      title: t('تجاهل التعديلات؟', 'Discard changes?'),
      message: t('ستُفقد التعديلات غير المحفوظة.', 'Unsaved changes will be lost.'),
    };
    if (isDirty) {
      if (!(await askToDiscard(question))) return;
      kept.discard();
    }
    close();
  };
  useHardwareBackGuard(isDirty || isSending, leave);

  const chooseCategory = useStable((categoryId: string) => {
    if (categoryId === form.categoryId) return;
    const isSaved = categoryId === saved.categoryId;
    const { categoryMoveSeen } = saved;
    const subcategoryId = isSaved ? saved.subcategoryId : null;
    const choice = { categoryId, subcategoryId, categoryMoveSeen };
    kept.change(choice);
    // Back to the saved one is no choice: it follows where reviewers move the listing.
    if (isSaved) kept.settle(choice);
  });

  return {
    service,
    saved,
    form,
    change,
    category: categoryOf(categories, form.categoryId),
    chooseCategory,
    judgement,
    showsErrors,
    isDirty,
    isSending,
    work,
    jumper,
    ...useStableActions({
      jumpToMissing: () => jumper.toMissing(judgeNow(), EDIT_FIELD_ORDER),
      save,
      send,
      discardPendingEdit,
      leave,
      /** The form waits below. */
      open: (screen: PushedScreen) => isSending || openScreen(screen),
    }),
  };
}
