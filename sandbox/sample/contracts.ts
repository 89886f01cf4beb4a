import type { Milestone } from '@/core/records/projects';
import { scopeChanges } from '../contracts/extraWork';
import { holdMoney, refundMoney, releaseMoney } from '../contracts/money';
import { newMilestone } from '../contracts/starting';
import { addMessage, openThread } from '../conversations';
import { type ContractRow, contracts, jobs, proposals } from '../marketplace';
import { startPayment } from '../money/payments';
import { accounts, DAY_MS, idFor, type World } from '../world';
import {
  CONTRACT_STORIES,
  type MilestoneState,
  REPEATABLE_STORIES,
  type SampleContract,
} from './contractStories';
import { publicRef } from './orders';
import { notePaid } from './paidPayment';
import { sampler } from './people';

const NOTE = 'الدفعة جاهزة للمراجعة. جرّبها على الهاتف أولاً، وأخبرني إن احتجت إلى تغيير.';
const WORK = ['https://drive.google.com/drive/folders/bayt-alrihan-app'];
const FEEDBACK = 'الأسعار لا تظهر مع المنتجات المخفّضة، واللون أغمق مما اتفقنا عليه.';
const UNTIL_APPROVED_MS = 6 * DAY_MS;

const STATES: Record<MilestoneState, (world: World) => Partial<Milestone>> = {
  new: () => ({}),
  being_paid: () => ({ escrow_status: 'pending' }),
  funded: () => ({ escrow_status: 'funded' }),
  in_work: () => ({ status: 'in_progress', escrow_status: 'funded' }),
  submitted: (world) => ({
    status: 'submitted',
    escrow_status: 'funded',
    submission_note: NOTE,
    deliverables: WORK,
    auto_release_at: world.iso(UNTIL_APPROVED_MS),
  }),
  sent_back: () => ({
    status: 'revision_requested',
    escrow_status: 'funded',
    submission_note: NOTE,
    deliverables: WORK,
    feedback: FEEDBACK,
    revisions_left: 2,
  }),
  disputed: () => ({ status: 'disputed', escrow_status: 'disputed', submission_note: NOTE }),
  paid: () => ({
    status: 'paid',
    escrow_status: 'released',
    submission_note: NOTE,
    deliverables: WORK,
  }),
  refunded: () => ({ escrow_status: 'refunded' }),
};

export function addSampleContracts(world: World): void {
  for (const story of CONTRACT_STORIES) addContract(world, story.project, story);
}

/** A hire that no sample project tells of: it is made after one that was hired for, too. */
function addHire(world: World, name: string, story: SampleContract): void {
  if (!story.between) return;
  const person = sampler(world);
  const { client, freelancer, title, about } = story.between;
  const like = jobs(world).get(idFor('jobs/old website'));
  const bid = proposals(world).find((one) => one.job_id === like?.id && one.status === 'accepted');
  if (!like || !bid) throw new Error('Nobody was hired for the sample project');
  const total = totalOf(story);
  const at = world.iso(-(story.days + 3) * DAY_MS);
  jobs(world).add({
    ...like,
    id: idFor(`jobs/${name}`),
    client_id: person(client).id,
    title,
    description: about,
    purpose: about,
    status: story.status === 'active' ? 'in_progress' : 'completed',
    fixed_price: total,
    created_at: at,
    published_at: at,
    view_count: 20,
  });
  proposals(world).add({
    ...bid,
    id: idFor(`proposals/${name}/${freelancer}`),
    job_id: idFor(`jobs/${name}`),
    freelancer_id: person(freelancer).id,
    bid_amount: total,
    submitted_at: at,
    updated_at: at,
  });
}

const totalOf = ({ steps, free = 0 }: SampleContract) =>
  steps.reduce((sum, [, , amount]) => sum + amount, free);

function addContract(world: World, name: string, story: SampleContract): void {
  addHire(world, name, story);
  const job = jobs(world).get(idFor(`jobs/${name}`));
  const hired = proposals(world).find((one) => one.job_id === job?.id && one.status === 'accepted');
  if (!job || !hired) throw new Error(`Nobody was hired for ${name}`);
  const started = world.iso(-story.days * DAY_MS);
  const contract = contracts(world).add({
    id: idFor(`contracts/${name}`),
    title: job.title,
    public_ref: publicRef(`contract ${name}`),
    status: story.status,
    awaiting_funding: story.awaitsFunding ?? false,
    frozen_at: story.isFrozen ? world.iso() : null,
    client_id: job.client_id,
    freelancer_id: hired.freelancer_id,
    job_id: job.id,
    total_amount: totalOf(story),
    amount_paid: 0,
    started_at: started,
    deadline: world.iso(((job.delivery_days ?? 30) - story.days) * DAY_MS),
    milestones: story.steps.map(([title, description, amount, state, more = {}], i) => {
      const { dueIn, ...change } = more;
      return newMilestone(world, {
        id: idFor(`milestones/${name}/${i}`),
        title,
        description,
        amount,
        order: i + 1,
        due_date: dueIn === undefined ? null : world.iso(dueIn * DAY_MS),
        ...STATES[state](world),
        ...change,
      });
    }),
  });
  for (const milestone of contract.milestones) addMoney(world, contract, milestone);
  if (contract.awaiting_funding)
    Object.assign(job, {
      awaiting_first_payment: true,
      awaiting_payment_contract_id: contract.id,
    });
  addExtraWork(world, contract, story);
  addChat(world, contract);
}

/** Where the money of each milestone went, as it would have been booked then. */
function addMoney(world: World, contract: ContractRow, milestone: Milestone): void {
  if (milestone.escrow_status === null) return;
  const payment = startPayment(world, {
    reference: `escrow-${milestone.id}-${idFor(milestone.id).slice(0, 8)}`,
    payer_id: contract.client_id,
    amount: milestone.amount,
    title: milestone.title,
    provider: 'qi_card',
  });
  if (milestone.escrow_status === 'pending') {
    milestone.pending_escrow_id = payment.id;
    return;
  }
  const { started_at: created_at } = contract;
  notePaid(world, payment, created_at);
  holdMoney(world, contract, milestone, payment, created_at);
  const endedAt = new Date(Date.parse(created_at) + DAY_MS).toISOString();
  if (milestone.status === 'paid') releaseMoney(world, contract, milestone, { at: endedAt });
  if (milestone.escrow_status === 'refunded') refundMoney(world, contract, milestone, endedAt);
}

function addExtraWork(world: World, contract: ContractRow, { extras = [] }: SampleContract): void {
  let total = contract.total_amount;
  const changes = extras.map((extra, i) => {
    const isAgreed = extra.status === 'accepted';
    const total_after = isAgreed ? total : null;
    if (isAgreed) total -= extra.amount;
    return {
      id: idFor(`scope changes/${contract.id}/${i}`),
      contract_id: contract.id,
      description: null,
      decline_reason: null,
      proposed_by_role: 'freelancer' as const,
      total_before: isAgreed ? total : null,
      total_after,
      ...extra,
    };
  });
  for (const change of changes.reverse()) scopeChanges(world).add(change);
}

function addChat(world: World, contract: ContractRow): void {
  const { id: contract_id, job_id, started_at, client_id, freelancer_id } = contract;
  const members = [client_id, freelancer_id];
  const thread = openThread(world, 'contract', members, { contract_id, job_id }, started_at);
  addMessage(world, thread, {
    sender_id: null,
    content: '',
    created_at: started_at,
    read_at: started_at,
    attachments: [
      {
        type: 'contract_event',
        event: 'contract_created',
        params: {
          job_title: contract.title,
          contract_ref: contract.public_ref,
          total_amount: contract.total_amount,
        },
      },
    ],
  });
}

export const contractCount = (world: World) => {
  const buyer = accounts(world).named('buyer@nuvel.test');
  return contracts(world).filter((one) =>
    [one.client_id, one.freelancer_id].includes(buyer?.id ?? ''),
  ).length;
};

/** Contracts of the sample buyer, who sells in every third, until there are that many. */
export function growContracts(world: World, wanted: number): void {
  const known = contractCount(world);
  for (let round = known; round < wanted; round++) {
    const story = REPEATABLE_STORIES[round % REPEATABLE_STORIES.length];
    if (!story?.between) return;
    const { client, freelancer, ...project } = story.between;
    const isSold = round % 3 === 0;
    addContract(world, `${story.project} ${round}`, {
      ...story,
      days: story.days + round / 10,
      between: {
        ...project,
        client: isSold ? freelancer : client,
        freelancer: isSold ? client : freelancer,
      },
    });
  }
}
