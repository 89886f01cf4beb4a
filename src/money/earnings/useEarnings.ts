import { useEffect, useState } from 'react';
import { useNavStore } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import { defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { useScreenTab } from '@/core/tabPlace';
import { useNews } from '@/orders/useNews';
import { createRowPlaces } from '@/ui/lists/rowPlaces';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { rowsForSide, sideForMode, type TransactionSide } from '@/ui/transactionTexts';
import { type History, useBalances, useHistory } from './earningsReads';
import { TRANSACTION_ROW_HEIGHT } from './TransactionRow';
import { draftForBalance, NEW_WITHDRAWAL, type WithdrawalDraft } from './withdrawalRules';

/** What was left when a receipt was opened. */
type Left = {
  opening: PushedScreen | undefined;
  side: TransactionSide;
  includePending: boolean;
  draft: WithdrawalDraft;
  heights: Map<string, number>;
};

/** What lies above the screen leaves its place alone; one that is opened anew begins afresh. */
function usePlaceWhileOpen(side: TransactionSide) {
  const tab = useScreenTab();
  const [opening] = useState(() => useNavStore.getState().stacks[tab].at(-1));
  const place = useListSnapshot<Left>(
    'earnings',
    (left) => left.opening === opening && left.side === side,
  );
  return { ...place, opening };
}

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
  const place = usePlaceWhileOpen(side);
  const [places] = useState(() => createRowPlaces(TRANSACTION_ROW_HEIGHT, place.restored?.heights));
  const [includePending, setIncludePending] = useState(place.restored?.includePending ?? false);
  const balances = useBalances();
  const history = useHistory(side, includePending);
  const shown = useShownHistory(side, history.value);
  useNews(() => {
    balances.reloadQuietly();
    history.reloadQuietly();
  });

  const [kept, setDraft] = useState(place.restored?.draft ?? NEW_WITHDRAWAL);
  const balance = balances.value && Math.floor(balances.value.available_balance ?? 0);
  const draft =
    balance === undefined || balance === kept.balance ? kept : draftForBalance(kept, balance);
  if (draft !== kept) setDraft(draft);
  const { keep, opening } = place;
  useEffect(() => keep({ opening, side, includePending, draft, heights: places.heights }));

  return {
    user,
    mode,
    side,
    switchToSelling() {
      place.startOver();
      void setMode('freelancer');
    },
    place,
    places,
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
