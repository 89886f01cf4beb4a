import { create } from 'zustand';
import { getApiError } from '@/core/api/errors';
import { inThisSession, onSessionEnd } from '@/core/personalMemory';
import { runOnce, underWay, useUnderWay } from '@/core/reads/underWay';

/** Stands for the item that is being written and has no id yet. */
export const NEW_ITEM = 'new';

const KEY = 'portfolio';

type Doing = { kind: 'save' | 'pictures' | 'delete' | 'move'; item: string };

/** Why the last thing that was tried came to nothing, and on which item. */
type Failure = { item: string; message: string };

const useFailure = create<{ failure: Failure | null }>()(() => ({ failure: null }));
onSessionEnd(() => clearFailure());

/** What is under way with the seller's portfolio: it outlives the screen on which it began. */
export const usePortfolioWork = () => ({ doing: useUnderWay<Doing>(KEY), ...useFailure() });

export const tellFailure = (item: string, message: string) =>
  useFailure.setState({ failure: { item, message } });

export const clearFailure = () => useFailure.setState({ failure: null });

/**
 * One thing at a time on the whole portfolio, as its pictures and places are known by their number
 * alone. Answers whether it was done; another press meanwhile does nothing.
 */
export async function workOnPortfolio(
  doing: Doing,
  work: () => Promise<unknown>,
): Promise<boolean> {
  if (underWay(KEY)) return false;
  clearFailure();
  try {
    await inThisSession(runOnce(KEY, work, doing));
    return true;
  } catch (failure) {
    tellFailure(doing.item, getApiError(failure));
    return false;
  }
}
