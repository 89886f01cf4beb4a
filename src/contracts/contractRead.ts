import { contractsApi } from '@/core/api/contractsApi';
import { reviewsApi } from '@/core/api/reviewsApi';
import type { NoteTry } from '@/core/reads/sendOnce';
import {
  changeRead,
  reloadReads,
  type ServerRead,
  useServerRead,
  writeRead,
} from '@/core/reads/serverRead';
import type { MayRepeat } from '@/core/reads/sharedRead';
import type { PersonRef, Review } from '@/core/records/people';
import type { Contract, Milestone, ScopeChange } from '@/core/records/projects';
import { reloadMilestoneDisputes } from '@/order-actions/disputeRead';
import type { SentReview } from '@/order-actions/useReviewForm';

/**
 * One contract, shared by its page and all the sheets that act on it. Extra work and reviews hang on
 * it: each load of the contract asks for them, too, and one that fails leaves what was shown.
 */
const contractKey = (id: string) => `contract/${id}`;

const reading = (id: string) => ({ ask: () => contractsApi.getById(id) });

export function useContract(
  id: string,
  onChange?: (contract: Contract) => void,
): ServerRead<Contract> {
  const read = useServerRead(contractKey(id), { ...reading(id), onChange });
  const refresh = () => {
    read.refresh();
    reloadUnder(`${contractKey(id)}/`);
  };
  return { ...read, refresh };
}

/**
 * A running contract for its row in the list, which is told too little: what it waits for stands in
 * its milestones alone. Undefined until it is known, null where nothing is awaited.
 */
export function useRunningContract(row: Contract): Contract | null | undefined {
  const isRunning = row.status === 'active';
  return useServerRead<Contract | null>(
    isRunning ? contractKey(row.id) : 'no-contract',
    isRunning ? reading(row.id) : { ask: async () => null },
  ).value;
}

/** News of a contract: it and all that hangs on it are asked for again, without a sign of it. */
export const reloadContract = (id: string): void => reloadUnder(contractKey(id));

function reloadUnder(keyStart: string): void {
  reloadReads(keyStart);
  reloadMilestoneDisputes();
}

export type ExtraWorkList = { changes: ScopeChange[]; contract_total: number };

export const useExtraWork = (contractId: string): ServerRead<ExtraWorkList> =>
  useServerRead(`${contractKey(contractId)}/extra-work`, {
    ask: () => contractsApi.listScopeChanges(contractId),
  });

const reviewsKey = (contractId: string) => `${contractKey(contractId)}/reviews`;

/** Undefined until they are known; without word of them the viewer counts as not heard yet. */
export function useContractReviews(contractId: string): Review[] | undefined {
  const { value, error } = useServerRead<Review[]>(reviewsKey(contractId), {
    ask: () => reviewsApi.getContractReviews(contractId),
  });
  return value ?? (error === null ? undefined : []);
}

/** Shows at once that the viewer's own review is in; the list is asked for again behind it. */
export function noteReview(contractId: string, reviewer: PersonRef, sent: SentReview): void {
  changeRead<Review[]>(reviewsKey(contractId), (held) => [
    ...held,
    { id: '', comment: null, created_at: '', reviewee_response: null, reviewer, ...sent },
  ]);
  reloadContract(contractId);
}

type ContractAction<A> = {
  /** Whether a fresh contract shows that it was done, as the answer may have been lost. */
  isDone: (fresh: Contract, failure: unknown) => boolean;
  mayRepeat?: MayRepeat;
  show: (held: Contract, answer?: A) => Contract;
};

/** Sends an action once; the page below the sheet follows by itself. */
export const actOnContract = <A>(
  id: string,
  send: () => Promise<A>,
  how: ContractAction<A>,
): Promise<unknown> =>
  writeRead(contractKey(id), reading(id), send, how).finally(() => reloadContract(id));

/** For answers that are the contract itself. */
export const takeContract = (held: Contract, answer?: Contract): Contract => answer ?? held;

/** For answers that are one of its milestones: what they leave out keeps its old value. */
export const takeMilestone = (held: Contract, answer?: Milestone): Contract =>
  answer ? changeMilestone(held, answer.id, answer) : held;

export const changeMilestone = (
  contract: Contract,
  id: string,
  change: Partial<Milestone>,
): Contract => ({
  ...contract,
  milestones: contract.milestones?.map((one) => (one.id === id ? { ...one, ...change } : one)),
});

export const milestoneIn = (
  { milestones }: Pick<Contract, 'milestones'>,
  id: string,
): Milestone | undefined => milestones?.find((one) => one.id === id);

/** Names the milestone and its turn: what was written for one doesn't wait for the next. */
export const roundOf = ({ id, revisions_left }: Milestone): string =>
  `${id}:${revisions_left ?? ''}`;

type New = { title: string; amount: number };

/** Tells a milestone or proposal like this one that was not there before its first press. */
export function lookForNew(
  known: readonly { id: string }[] = [],
  { title, amount }: New,
  noteTry: NoteTry,
) {
  const { before, mayRepeat } = noteTry(known.map(({ id }) => id));
  const isThere = (fresh: readonly (New & { id: string })[] = []): boolean =>
    fresh.some((one) => one.title === title && one.amount === amount && !before.includes(one.id));
  return { isThere, mayRepeat };
}
