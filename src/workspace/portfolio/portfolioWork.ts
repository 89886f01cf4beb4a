import { create } from 'zustand';
import { getApiError } from '@/core/api/errors';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';

/** Stands for the item that is being written and has no id yet. */
export const NEW_ITEM = 'new';

type Doing = { kind: 'save' | 'pictures' | 'delete' | 'move'; item: string };

type PortfolioWork = {
  doing: Doing | null;
  /** Why the last thing that was tried came to nothing, and on which item. */
  failure: { item: string; message: string } | null;
};

const REST: PortfolioWork = { doing: null, failure: null };

/** What is under way with the seller's portfolio: it outlives the screen on which it began. */
export const usePortfolioWork = create<PortfolioWork>()(() => REST);
onSessionEnd(() => usePortfolioWork.setState(REST));

export const tellFailure = (item: string, message: string) =>
  usePortfolioWork.setState({ failure: { item, message } });

export const clearFailure = () => usePortfolioWork.setState({ failure: null });

/**
 * One thing at a time on the whole portfolio, as its pictures and places are known by their number
 * alone. Answers whether it was done; another press meanwhile does nothing.
 */
export async function workOnPortfolio(
  doing: Doing,
  work: () => Promise<unknown>,
): Promise<boolean> {
  if (usePortfolioWork.getState().doing) return false;
  const session = sessionNumber();
  const isOver = () => session !== sessionNumber();
  usePortfolioWork.setState({ doing, failure: null });
  try {
    await work();
    return !isOver();
  } catch (failure) {
    if (!isOver()) tellFailure(doing.item, getApiError(failure));
    return false;
  } finally {
    if (!isOver()) usePortfolioWork.setState({ doing: null });
  }
}
