/** Extra paid work on a running contract: the seller proposes it, or the buyer adds it. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { ScopeChange } from '@/core/records/projects';
import { optional, read, text } from '../fields';
import { type ContractRow, contracts } from '../marketplace';
import { PLATFORM_FEE_PERCENT, percentOf } from '../money/ledger';
import { notFound, refuse } from '../refusals';
import { defineTable, type World } from '../world';
import { contractFor, mustBeActive, partyIn } from './life';
import type { ContractNews } from './notices';
import { addMilestone, EXTRA } from './splitting';
import { announce, preview } from './talk';
import { proposalAnswered } from './tooLate';

/**
 * Holds for the freelancer's proposals on one contract. What the client adds is accepted within
 * the same request, so it does not fill a place.
 */
const MAX_WAITING = 3;
/**
 * The limit itself is still allowed: 99,000,000 plus 999,999 passes, one more is refused.
 */
const MAX_TOTAL_IQD = 99_999_999;

/**
 * The two fields left out are worked out in changeView whenever a change is shown, so they are not
 * stored with it.
 */
export interface ScopeChangeRow
  extends Omit<ScopeChange, 'seller_receives' | 'platform_fee_percent'> {
  contract_id: string;
}

export const scopeChanges = defineTable<ScopeChangeRow>('scope_changes');

/**
 * The fee comes off the amount: at 10 percent, 20,000 leaves the seller 18,000. The contract's id
 * stays inside.
 */
function changeView({ contract_id: _contract, ...change }: ScopeChangeRow): ScopeChange {
  return {
    ...change,
    seller_receives: change.amount - percentOf(change.amount, PLATFORM_FEE_PERCENT),
    platform_fee_percent: PLATFORM_FEE_PERCENT,
  };
}

const changesOf = (world: World, contract: ContractRow) =>
  scopeChanges(world).filter((one) => one.contract_id === contract.id);

function refuseOverLimit(contract: ContractRow, amount: number): void {
  if (contract.total_amount + amount > MAX_TOTAL_IQD)
    throw refuse(
      422,
      'سيتجاوز إجمالي العقد الحد المسموح.',
      'The contract total would go over the limit.',
    );
}

/**
 * Callers check the limit first, as nothing here refuses. total_before has to be noted ahead of
 * the addition and total_after behind it: 1,000,000 and an extra of 20,000 are kept as 1,000,000
 * and 1,020,000.
 */
function raiseTotal(world: World, contract: ContractRow, change: ScopeChangeRow): void {
  change.status = 'accepted';
  change.total_before = contract.total_amount;
  contract.total_amount += change.amount;
  change.total_after = contract.total_amount;
  addMilestone(world, contract, change);
}

/**
 * Call it after the change has been carried out. A pending amount is not in the contract's total
 * yet and is added here; an accepted one is already in it and would count twice. A declined or
 * withdrawn one leaves the total as it was.
 */
const toldOf = (contract: ContractRow, change: ScopeChangeRow) => ({
  milestone_title: change.title,
  amount: change.amount,
  new_total: contract.total_amount + (change.status === 'pending' ? change.amount : 0),
});

export function register(app: FastifyInstance, world: World): void {
  app.get('/contracts/:id/scope-changes', (request) => {
    const { contract } = contractFor(world, request);
    return {
      changes: changesOf(world, contract).reverse().map(changeView),
      contract_total: contract.total_amount,
    };
  });

  app.post('/contracts/:id/scope-changes', (request) => {
    const found = contractFor(world, request);
    const { contract, side, other } = found;
    mustBeActive(found);
    const { title, amount, description } = read(request.body, EXTRA);
    // Comes before the row is stored, so a refused amount leaves no trace in the list.
    refuseOverLimit(contract, amount);
    const isProposal = side === 'freelancer';
    const waiting = changesOf(world, contract).filter((one) => one.status === 'pending');
    if (isProposal && waiting.length >= MAX_WAITING)
      throw refuse(
        409,
        'لديك ثلاثة عروض بانتظار الرد. انتظر رد المشتري أولاً.',
        'Three proposals are waiting. Let the buyer answer first.',
      );
    // Even the client's own extra is stored as pending first; raiseTotal then accepts it and fills
    // in both totals, without asking the freelancer.
    const change = scopeChanges(world).add({
      id: world.id(),
      contract_id: contract.id,
      title: title.trim(),
      amount,
      description: description?.trim() || null,
      status: 'pending',
      proposed_by_role: side,
      total_before: null,
      total_after: null,
      decline_reason: null,
    });
    if (!isProposal) raiseTotal(world, contract, change);
    const news = isProposal ? 'scope_proposed' : 'scope_added';
    announce(world, contract, news, [other], toldOf(contract, change));
    return changeView(change);
  });

  /** One of the two answers a proposal that still waits. */
  const answer = (
    name: 'accept' | 'decline' | 'withdraw',
    news: ContractNews,
    carryOut: (contract: ContractRow, change: ScopeChangeRow, request: FastifyRequest) => object,
  ) =>
    app.post<{ Params: { id: string } }>(`/contracts/scope-changes/:id/${name}`, (request) => {
      const change = scopeChanges(world).get(request.params.id);
      const found = partyIn(request, contracts(world).get(change?.contract_id));
      if (!change) throw notFound();
      // Only the freelancer takes a proposal back, and only the client accepts or declines it.
      mustBeActive(found, name === 'withdraw' ? 'freelancer' : 'client');
      // Each of the three answers moves the status away from pending, so a second answer stops
      // here and cannot raise the total again.
      if (change.status !== 'pending') throw proposalAnswered(change);
      // Runs ahead of the notice, because toldOf reads the new status and total. If it throws,
      // nobody is told anything.
      const told = carryOut(found.contract, change, request);
      announce(world, found.contract, news, [found.other], {
        ...toldOf(found.contract, change),
        ...told,
      });
      return changeView(change);
    });

  answer('accept', 'scope_accepted', (contract, change) => {
    // Asked again although it was checked at the proposal: other extras may have raised the total
    // since then.
    refuseOverLimit(contract, change.amount);
    raiseTotal(world, contract, change);
    return {};
  });
  answer('decline', 'scope_declined', (_contract, change, request) => {
    // Read before the status changes, so a reason that is too long leaves the proposal waiting. A
    // blank one is kept as null.
    const { reason } = read(request.body, { reason: optional(text({ max: 500 })) });
    change.status = 'declined';
    change.decline_reason = reason?.trim() || null;
    return { reason_preview: preview(change.decline_reason ?? '') };
  });
  answer('withdraw', 'scope_withdrawn', (_contract, change) => {
    change.status = 'withdrawn';
    return {};
  });
}
