import { type RefObject, useEffect, useState } from 'react';
import type { ScrollView } from 'react-native';
import { type PaidProvider, paymentsApi } from '@/core/api/paymentsApi';
import type { PayoutAccount } from '@/core/records/money';
import { useBackNavigation, useHardwareBackGuard, useScreenReturn } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { hideKeyboard } from '@/device/keyboard';
import { askToDiscard, isConfirmed } from '@/ui/isConfirmed';
import { useSilentAction } from '@/ui/useAction';
import { useSingleRun } from '@/ui/useSingleRun';
import { useStableActions } from '@/ui/useStable';
import { usePayoutRules } from '../usePayoutRules';
import { usePayoutAccounts } from './payoutAccountsRead';
import { payoutEditorState, typedHolder } from './payoutEditorRules';
import {
  accountOf,
  firstProvider,
  isChangeCancelled,
  type PayoutForm,
  PHONE_FIELD,
  savedPayoutDetails,
} from './payoutForm';
import { discardQuestion, firstSaveQuestion } from './payoutQuestions';
import { usePayoutDraft } from './usePayoutDraft';
import { usePayoutSaving } from './usePayoutSaving';

/** Long enough for the outcome to be drawn. */
const SHOW_OUTCOME_AFTER_MS = 50;

/** The provider that is shown, and what is typed about each. */
function useDrafts(accounts: PayoutAccount[] | undefined) {
  const accountFor = (provider: PaidProvider) => accounts && accountOf(accounts, provider);
  const drafts = {
    qi_card: usePayoutDraft('qi_card', accountFor('qi_card')),
    zain_cash: usePayoutDraft('zain_cash', accountFor('zain_cash')),
  };
  // What was typed at the last visit shows again; a provider that was only looked at doesn't.
  const [chosen, choose] = useState(
    () => (['qi_card', 'zain_cash'] as const).find((one) => drafts[one].isUnsaved) ?? null,
  );
  const provider = chosen ?? firstProvider(accounts);
  return {
    provider,
    account: accountFor(provider) ?? null,
    choose,
    own: drafts[provider],
    isUnsaved: drafts.qi_card.isUnsaved || drafts.zain_cash.isUnsaved,
    discardAll() {
      drafts.qi_card.discard();
      drafts.zain_cash.discard();
    },
  };
}

export function usePayoutSetup(scroller: RefObject<ScrollView | null>) {
  const goBack = useBackNavigation();
  const accounts = usePayoutAccounts();
  const rules = usePayoutRules();
  const { provider, account, choose, own, isUnsaved, discardAll } = useDrafts(accounts.value);
  const { draft, replacingPhone } = own;
  const editor = payoutEditorState({ provider, draft, account, replacingPhone, rules, ar: isAr });

  const [told, setTold] = useState<{ notice: string | null; awaitsLink: boolean } | null>(null);
  const setNotice = (notice: string | null, awaitsLink = false) => setTold({ notice, awaitsLink });
  // Whoever comes back from the mail has pressed the link, unless the change itself isn't loaded yet.
  const isLinkPressed = !account?.pending_change && !accounts.loading && !accounts.outdated;
  const notice = told?.awaitsLink && isLinkPressed ? null : (told?.notice ?? null);
  useScreenReturn(() => setNotice(null));
  const saving = usePayoutSaving({ accounts, provider, account, editor, own, setNotice });
  const cancelling = useSilentAction();
  const [, runOnce] = useSingleRun();
  const error = saving.error ?? cancelling.error;
  const forgetErrors = () => {
    saving.setError(null);
    cancelling.setError(null);
  };

  const outcome = error ?? notice;
  useEffect(() => {
    if (outcome === null) return;
    const show = () => scroller.current?.scrollToEnd({ animated: true });
    const timer = setTimeout(show, SHOW_OUTCOME_AFTER_MS);
    return () => clearTimeout(timer);
  }, [outcome, scroller]);

  /** What is saved is unknown until one load has succeeded: it could be written over. */
  const isKnown = accounts.value !== undefined;
  const canSave = isKnown && editor.isComplete && !saving.busy;

  const leave = () =>
    runOnce(async () => {
      if (saving.busy) return;
      if (isUnsaved && !(await askToDiscard(discardQuestion))) return;
      discardAll();
      goBack();
    });
  useHardwareBackGuard(isUnsaved || saving.busy, leave);

  const actions = useStableActions({
    leave,
    choose(next: PaidProvider) {
      choose(next);
      setNotice(null);
      forgetErrors();
    },
    type(typed: Partial<PayoutForm>) {
      setNotice(null);
      own.type(typed);
    },
    typePhone(phone: string) {
      setNotice(null);
      own.type(replacingPhone ? { newPhone: phone } : { [PHONE_FIELD[provider]]: phone });
    },
    typeHolder(name: string) {
      setNotice(null);
      own.type(
        typedHolder(provider, draft, name, savedPayoutDetails(provider, account).holderName),
      );
    },
    askForPhone() {
      setNotice(null);
      forgetErrors();
      own.askForPhone();
    },
    keepPhone: own.keepPhone,
    save: () =>
      runOnce(async () => {
        if (!canSave) return;
        hideKeyboard();
        if (account || (await isConfirmed(firstSaveQuestion(provider, editor.form)))) {
          forgetErrors();
          // What became of it may be known only once the line is back: nobody is held here until then.
          void saving.save();
        }
      }),
    async cancelChange() {
      forgetErrors();
      const isCancelled = await cancelling.run(() =>
        accounts.write(() => paymentsApi.cancelPayoutChange(provider), {
          show: (held) =>
            held.map((one) => (one.provider === provider ? { ...one, pending_change: null } : one)),
          isDone: (fresh) => isChangeCancelled(account, accountOf(fresh, provider)),
        }),
      );
      if (!isCancelled) return;
      setNotice(t('أُلغي التغيير المعلّق.', 'Pending change cancelled.'));
      accounts.reloadQuietly();
    },
  });

  return {
    accounts: accounts.value,
    loading: accounts.loading,
    loadFailed: accounts.outdated && !accounts.loading,
    reload: accounts.reload,
    rules,
    provider,
    account,
    editor,
    replacingPhone,
    notice,
    error,
    saving: saving.busy,
    canSave,
    cancelling: cancelling.busy,
    actions,
  };
}

export type PayoutSetup = ReturnType<typeof usePayoutSetup>;
export type PayoutActions = PayoutSetup['actions'];
