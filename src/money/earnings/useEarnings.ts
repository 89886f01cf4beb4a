import { useState } from 'react';
import { defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { rowsForSide, sideForMode, type TransactionSide } from '@/ui/transactionTexts';
import { type History, useBalances, useHistory } from './earningsReads';
import { draftForBalance, NEW_WITHDRAWAL, type WithdrawalDraft } from './withdrawalRules';

/** The rows that are there stay until those of the other filter have come; another side's never do. */
function useShownHistory(side: TransactionSide, value: History | undefined): History | undefined {
  const [last, setLast] = useState({ side, value });
  if (value && value !== last.value) setLast({ side, value });
  return value ?? (last.side === side ? last.value : undefined);
}

/** A person's money on the side that they act on. */
export function useEarnings() {
  const user = useAuthStore((state) => state.user);
  const [mode, setMode] = useActiveMode(defaultModeFor(user));
  const side = sideForMode(mode);
  const [includePending, setIncludePending] = useState(false);
  const balances = useBalances();
  const history = useHistory(side, includePending);
  const shown = useShownHistory(side, history.value);

  const [kept, setDraft] = useState(NEW_WITHDRAWAL);
  const balance = balances.value && Math.floor(balances.value.available_balance ?? 0);
  const draft =
    balance === undefined || balance === kept.balance ? kept : draftForBalance(kept, balance);
  if (draft !== kept) setDraft(draft);

  return {
    user,
    mode,
    side,
    switchToSelling: () => void setMode('freelancer'),
    balances,
    history,
    rows: shown ? rowsForSide(shown.rows, side) : [],
    /** Of this side; null until it has answered. */
    total: shown?.total ?? null,
    includePending,
    togglePending: () => setIncludePending((now) => !now),
    draft,
    changeDraft: (change: Partial<WithdrawalDraft>) => setDraft({ ...draft, ...change }),
    error: balances.error ?? history.error,
    refreshing: balances.refreshing || history.refreshing,
    refresh() {
      balances.refresh();
      history.refresh();
    },
    retry() {
      balances.reload();
      history.reload();
    },
  };
}

export type Earnings = ReturnType<typeof useEarnings>;
