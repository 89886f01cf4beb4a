/** @jest-environment node */
import type { SupportTicket } from '@/core/records/support';
import { threads } from '../conversations';
import { act, ownSandbox } from '../testCalls';

const EMAILS = {
  customer: 'buyer@nuvel.test',
  agent: 'agent@nuvel.test',
  admin: 'admin@nuvel.test',
};
type Who = keyof typeof EMAILS;

/**
 * One sandbox serves all tests here and keeps what earlier ones left. Each test therefore opens
 * its own ticket, and numbers are compared with a count taken before.
 */
const sandbox = ownSandbox();

const call = (who: Who, method: string, path: string, body?: unknown) =>
  act(sandbox, EMAILS[who], method, path, body);

/**
 * Opens a new ticket as the customer and returns calls bound to it, so the tests read as a list of
 * who does what.
 */
async function asked() {
  const { body } = await call('customer', 'POST', '/messages/support', {
    message: 'Where is my receipt?',
  });
  const path = `/admin/support/conversations/${body.id}`;
  const idOf = (who: Who) => sandbox.world.table('users').named(EMAILS[who])?.id;
  return {
    id: body.id as string,
    take: (who: Who, step: string) => call(who, 'POST', `${path}/${step}`),
    // Null stays null and means back to the queue; a name is turned into that account's id.
    assign: (who: Who, to: Who | null) =>
      call(who, 'POST', `${path}/assign`, { assignee_id: to && idOf(to) }),
    say: (who: Who, content: string) =>
      call(who, 'POST', `/messages/conversations/${body.id}`, { content }),
    notes: `${path}/notes`,
    // Reads the thread itself and not a route, so the result does not depend on what the caller
    // may see.
    state: () => {
      const { support_status, support_assignee_id } = threads(sandbox.world).get(body.id)!;
      const holder = (Object.keys(EMAILS) as Who[]).find(
        (who) => idOf(who) === support_assignee_id,
      );
      return `${support_status}, ${holder ?? 'nobody'}`;
    },
    // Undefined when the ticket is not in this person's list, which is how the tests tell that it
    // is out of sight.
    find: async (who: Who, query = '') =>
      (
        await call(who, 'GET', `/admin/support/conversations?page_size=100&${query}`)
      ).body.conversations.find((one: SupportTicket) => one.id === body.id) as
        | SupportTicket
        | undefined,
  };
}

/**
 * The status is the expected answer, the state how the ticket stands after the move, whether it
 * was refused or not.
 */
type Move = [who: Who, step: string, status: number, state: string];

// Moves build on each other within a row. The second claim by the agent gets 200 because the step
// is already done, whereas the administrator gets 409: the steps look at the holder and give
// administrators no exception.
test.each<[string, Move[]]>([
  [
    'is claimed by one, solved by them alone, and opened again',
    [
      ['agent', 'resolve', 409, 'open, nobody'],
      ['agent', 'claim', 200, 'in_progress, agent'],
      ['agent', 'claim', 200, 'in_progress, agent'],
      ['admin', 'claim', 409, 'in_progress, agent'],
      ['admin', 'resolve', 409, 'in_progress, agent'],
      ['agent', 'resolve', 200, 'resolved, agent'],
      ['agent', 'release', 409, 'resolved, agent'],
      ['admin', 'reopen', 409, 'resolved, agent'],
      ['agent', 'reopen', 200, 'in_progress, agent'],
    ],
  ],
  [
    'goes back to the queue only from its holder',
    [
      ['agent', 'claim', 200, 'in_progress, agent'],
      ['admin', 'release', 409, 'in_progress, agent'],
      ['agent', 'release', 200, 'open, nobody'],
      ['admin', 'claim', 200, 'in_progress, admin'],
    ],
  ],
  ['is no business of customers', [['customer', 'claim', 403, 'open, nobody']]],
])('a ticket %s', async (_what, moves) => {
  const ticket = await asked();
  for (const [who, step, status, state] of moves) {
    // The step stands beside the status so that a failure shows which move went wrong.
    expect([step, (await ticket.take(who, step)).status]).toEqual([step, status]);
    expect(ticket.state()).toBe(state);
  }
});

test('only an administrator hands a ticket on; then it is out of the other one’s sight', async () => {
  const ticket = await asked();
  // The agent is refused for not being an administrator, the customer as a choice for not being
  // staff.
  expect((await ticket.assign('agent', 'agent')).status).toBe(403);
  expect((await ticket.assign('admin', 'customer')).status).toBe(422);
  expect((await ticket.assign('admin', 'agent')).body.support_assignee.first_name).toBe('رسل');
  const { body } = await call('agent', 'GET', '/notifications');
  expect(body.notifications[0]).toMatchObject({ link_type: 'support', link_id: ticket.id });
  // Held by the administrator, the ticket is neither free nor the agent's, so the agent's list
  // leaves it out.
  await ticket.assign('admin', 'admin');
  expect(await ticket.find('agent')).toBeUndefined();
  await ticket.assign('admin', null);
  // Null and not undefined: the ticket has to be in the list again as well as have no holder.
  expect((await ticket.find('agent'))?.support_assignee).toBeNull();
});

test('a ticket waits until it is answered, not until it is read, and comes back when written to', async () => {
  const ticket = await asked();
  const badge = async () => (await call('agent', 'GET', '/messages/unread-count')).body.count;
  // Taken after the ticket was opened, so it already counts this one.
  const before = await badge();
  await call('agent', 'GET', `/messages/conversations/${ticket.id}`);
  // The agent has just opened the conversation, and the customer's message must still count as
  // unread.
  expect((await ticket.find('agent', 'only_unread=true'))?.unread_count).toBe(1);
  const { body } = await call('agent', 'GET', '/admin/support/conversations?only_unread=true');
  // The filtered list and the badge have to agree on which tickets wait.
  expect(body.total).toBe(before);

  // Claimed first because only a message from the holder sets the ticket to waiting_customer.
  await ticket.take('agent', 'claim');
  await ticket.say('agent', 'In your profile.');
  expect(ticket.state()).toBe('waiting_customer, agent');
  expect(await badge()).toBe(before - 1);
  await ticket.take('agent', 'resolve');
  await ticket.say('customer', 'I cannot find it.');
  // The customer's message opens the solved ticket again. Its holder was kept, so it becomes
  // in_progress and not open.
  expect(ticket.state()).toBe('in_progress, agent');
  expect(await badge()).toBe(before);
});

test('notes are deleted by their author or an administrator, once', async () => {
  const ticket = await asked();
  const add = async (who: Who) =>
    (await call(who, 'POST', ticket.notes, { body: ' Wrote before. ' })).body;
  // The brackets are worked through from left to right, so the administrator's note is written
  // before the agent's.
  const [byAdmin, byAgent] = [await add('admin'), await add('agent')];
  expect(byAgent).toMatchObject({ body: 'Wrote before.', author_username: 'support_rusul' });
  const remove = async (who: Who, id: string) =>
    (await call(who, 'DELETE', `/admin/support/notes/${id}`)).status;
  // Refused, yet the note is there, so the answer is 403; the last call asks for a note that is
  // gone and gets 404.
  expect(await remove('agent', byAdmin.id)).toBe(403);
  expect(await remove('admin', byAgent.id)).toBe(200);
  expect(await remove('agent', byAgent.id)).toBe(404);
});

test('a guest’s request that is sent again soon counts once', async () => {
  const request = {
    email: 'guest@nuvel.test',
    category: 'account',
    message: 'I never got the mail with the code.',
  };
  const counted = async () =>
    (await call('admin', 'GET', '/admin/tab-counts')).body.guest_support_open;
  const before = await counted();
  // One after the other: the second request must find the first already stored. The account that
  // sends them plays no part in the comparison, only the answers in the form do.
  for (const _ of [1, 2]) await call('customer', 'POST', '/support/guest', request);
  expect(await counted()).toBe(before + 1);
});
