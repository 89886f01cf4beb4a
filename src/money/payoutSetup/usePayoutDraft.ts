import { useEffect, useState } from 'react';
import type { PaidProvider } from '@/core/api/paymentsApi';
import type { PayoutAccount } from '@/core/records/money';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { EMPTY_PAYOUT_DRAFT, type PayoutDraft } from './payoutEditorRules';
import { EMPTY_PAYOUT_FORM, formWithSavedDestination } from './payoutForm';

/**
 * What is typed about one provider's account, on top of what is saved. `account` is undefined until
 * the server has told: saved values then take the place of what was typed before.
 */
export function usePayoutDraft(provider: PaidProvider, account: PayoutAccount | null | undefined) {
  const kept = useKeptForm<PayoutDraft>(`payout:${provider}`, EMPTY_PAYOUT_DRAFT);
  const [early, setEarly] = useState<Partial<PayoutDraft>>({});
  const [asksForPhone, setAsksForPhone] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the form follows the account alone
  useEffect(() => {
    if (account === undefined) return;
    const saved = account
      ? formWithSavedDestination(EMPTY_PAYOUT_FORM, provider, account)
      : EMPTY_PAYOUT_FORM;
    kept.fill(saved);
    const known = { ...saved, holderRelationship: account?.holder_relationship };
    const free = Object.entries(early).filter(([field]) => !known[field as keyof typeof known]);
    if (free.length > 0) kept.change(Object.fromEntries(free));
    setEarly({});
  }, [account]);

  const draft = { ...kept.form, ...early };
  return {
    draft,
    /** The saved phone is to give way; typed or not yet. */
    replacingPhone: asksForPhone || draft.newPhone !== '',
    isUnsaved: kept.dirty || Object.keys(early).length > 0,
    type(typed: Partial<PayoutDraft>) {
      if (account === undefined) setEarly((now) => ({ ...now, ...typed }));
      else kept.change(typed);
    },
    askForPhone: () => setAsksForPhone(true),
    keepPhone() {
      setAsksForPhone(false);
      kept.change({ newPhone: '' });
    },
    /** The saved values show again. */
    discard() {
      setAsksForPhone(false);
      setEarly({});
      kept.discard();
    },
    /** What was typed is saved, though the server has not told how. */
    noteSaved() {
      kept.fill({ ...kept.form, holderRelationship: '', newPhone: '' });
      kept.discard();
    },
  };
}
