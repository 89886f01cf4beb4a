/** Support tickets as the staff see them, and what they do with them. */
import type { FastifyInstance } from 'fastify';
import type { SupportStaffMember, SupportTicket, SupportTicketPage } from '@/core/records/support';
import {
  messagesOf,
  postMessage,
  type Thread,
  threads,
  threadView,
  ticketsWaitingFor,
} from '../conversations';
import { flag, nullable, optional, pageNumber, pageOf, pageSize, read, text } from '../fields';
import { notify } from '../notifications';
import { notAllowed, refuse, refuseField } from '../refusals';
import { type Account, accounts, isStaff, languageOf, type World } from '../world';
import { hand, isClosed, isFoundBy, STEPS } from './life';
import { askForRating } from './ratings';
import { customerOf, inTheirLanguage, mustBeStaff, type OneTicket, ticketOf } from './ticketAccess';

function ticketView(world: World, ticket: Thread, viewer: Account): SupportTicket {
  // Two fields are taken out of the general view: the type, which is the same for all tickets, and
  // the order, of which only the id is passed on.
  const { conversation_type: _type, order, ...view } = threadView(world, ticket, viewer);
  const customer = customerOf(world, ticket);
  // What the system adds would hide what the customer wants.
  const said = messagesOf(world, ticket).findLast((one) => one.sender_id && !one.is_removed);
  const assignee = accounts(world).get(ticket.support_assignee_id);
  // The general view is spread first so that the fields after it win. If nobody's message is left,
  // its own last text stays.
  return {
    ...view,
    last_message_text: said?.content ?? view.last_message_text,
    unread_count: view.unread_count ?? 0,
    order: order ? { id: order.id } : null,
    other_user: {
      first_name: customer?.first_name ?? '',
      last_name: customer?.last_name ?? '',
      username: customer?.username ?? '',
      locale: languageOf(customer),
    },
    support_status: ticket.support_status,
    ...(ticket.support_category && { support_category: ticket.support_category }),
    support_assignee: assignee
      ? { id: assignee.id, first_name: assignee.first_name, username: assignee.username }
      : null,
  };
}

export function register(app: FastifyInstance, world: World): void {
  registerQueue(app, world);
  registerSteps(app, world);
}

function registerQueue(app: FastifyInstance, world: World): void {
  app.get('/admin/support/conversations', (request): SupportTicketPage => {
    const me = mustBeStaff(request);
    const input = read(
      request.query,
      {
        page: pageNumber(),
        page_size: pageSize(20),
        only_unread: optional(flag()),
        only_mine: optional(flag()),
        status: optional(text()),
        search: optional(text()),
      },
      'query',
    );
    // Trimmed and in small letters before the prefix is cut, since the pattern is anchored and
    // written in small letters: ' SUP-3F ' becomes '3f', which then has to be the beginning of a
    // ticket's id.
    const start = input.search?.trim().toLowerCase().replace(/^sup-/, '');
    // Both ways start from what this person is concerned with; the filters below only narrow it.
    // An agent who asks for everything still does not get a colleague's tickets.
    const all = input.only_unread
      ? ticketsWaitingFor(world, me)
      : threads(world).filter((one) => one.conversation_type === 'support' && isFoundBy(one, me));
    // Worked out once for each ticket, so that sorting does not search the messages at every
    // comparison. The system's messages count here, although the text shown in the list passes
    // over them. A ticket without messages is placed by its own date.
    const lastWords = new Map(
      all.map((one) => [one, messagesOf(world, one).at(-1)?.created_at ?? one.created_at]),
    );
    // All given filters must fit, and one left out lets everything through. Filtering makes a new
    // list, so sorting does not disturb the first one. The latest message comes first.
    const fitting = all
      .filter((one) => !input.only_mine || one.support_assignee_id === me.id)
      .filter((one) => !input.status || one.support_status === input.status)
      .filter((one) => !start || one.id.startsWith(start))
      .sort((a, b) => lastWords.get(b)!.localeCompare(lastWords.get(a)!));
    // Cut into pages only after filtering and sorting, so the paging numbers describe the fitting
    // tickets and only the rows of one page are turned into views.
    const { rows, ...paging } = pageOf(fitting, input.page, input.page_size);
    return { conversations: rows.map((one) => ticketView(world, one, me)), ...paging };
  });

  app.get('/admin/support/staff', (request): SupportStaffMember[] => {
    mustBeStaff(request);
    return accounts(world)
      .filter(isStaff)
      .map(({ id, username, first_name, last_name, is_superuser }) => ({
        id,
        username,
        first_name,
        last_name,
        is_admin: is_superuser,
      }));
  });
}

/**
 * Returns the refusal and leaves the throwing to the caller. The order matters: a solved ticket
 * keeps its holder, so it must be tested for closed before it is tested for a colleague. The last
 * case is a ticket that is free or one's own but in the wrong status, such as resolving one that
 * nobody has claimed.
 */
function refusalOf(ticket: Thread, me: Account) {
  if (isClosed(ticket)) return refuse(409, 'هذه التذكرة مغلقة.', 'This ticket is closed.');
  if (ticket.support_assignee_id && ticket.support_assignee_id !== me.id)
    return refuse(409, 'استلم زميل هذه التذكرة.', 'A colleague has taken this ticket.');
  return refuse(409, 'تغيّرت حالة هذه التذكرة.', 'This ticket has changed in the meantime.');
}

function registerSteps(app: FastifyInstance, world: World): void {
  // Each entry of STEPS gets a route of its own name, so a step added there can be called without
  // a change here.
  for (const [name, step] of Object.entries(STEPS)) {
    app.post<OneTicket>(`/admin/support/conversations/:id/${name}`, (request) => {
      const me = mustBeStaff(request);
      const ticket = ticketOf(world, request.params.id);
      // Asked before isAllowed, because a step that is done is often no longer allowed: after a
      // claim the ticket is not free. Pressed twice, the second claim skips the block, writes no
      // second message and returns the ticket as it stands.
      if (!step.isDone(ticket, me)) {
        if (!step.isAllowed(ticket, me)) throw refusalOf(ticket, me);
        // Has to come before the message, since whoGoesOn reads the new holder from the ticket.
        step.take(ticket, me);
        // Solving also opens the rating, as askForRating stores it while it writes the line. The
        // other steps tell the customer who has the ticket now.
        const line = name === 'resolve' ? askForRating : whoGoesOn;
        postMessage(world, ticket, line(world, ticket));
      }
      return ticketView(world, ticket, me);
    });
  }

  app.post<OneTicket>('/admin/support/conversations/:id/assign', (request) => {
    const me = mustBeStaff(request);
    if (!me.is_superuser) throw notAllowed();
    const ticket = ticketOf(world, request.params.id);
    const { assignee_id } = read(request.body, {
      assignee_id: nullable(text()),
      reason: optional(text({ max: 500 })),
    });
    const assignee = accounts(world).get(assignee_id);
    // An unknown id and an account outside the staff get the same refusal. Null passes: it gives
    // the ticket back to the queue.
    if (assignee_id && !(assignee && isStaff(assignee)))
      throw refuseField('assignee_id', 'اختر موظفاً من الفريق.', 'Choose somebody of the staff.');
    if (isClosed(ticket)) throw refusalOf(ticket, me);
    // Choosing the present holder again changes nothing, so the customer is not written to a
    // second time.
    if (ticket.support_assignee_id !== assignee_id) assign(world, ticket, assignee ?? null, me);
    return ticketView(world, ticket, me);
  });
}

/** What its customer reads when a ticket has changed hands; the staff's screens follow by it, too. */
function whoGoesOn(world: World, ticket: Thread) {
  // The name comes from the ticket as it stands at this moment. After a reopening the holder is
  // often the same as before, and the customer reads that name again.
  const name = accounts(world).get(ticket.support_assignee_id)?.first_name;
  const content = name
    ? inTheirLanguage(
        world,
        ticket,
        `رسالتك الآن لدى ${name} من فريق الدعم.`,
        `Your request is now with ${name} from the support team.`,
      )
    : inTheirLanguage(
        world,
        ticket,
        'عادت رسالتك إلى فريق الدعم، وسيتابعها أول زميل متفرّغ.',
        'Your request is back with the team; the next free colleague will take it up.',
      );
  // Without a sender the line counts as the system's, and the staff's list keeps showing what a
  // person wrote last.
  return { sender_id: null, content };
}

function assign(world: World, ticket: Thread, holder: Account | null, me: Account): void {
  // Sets the status along with the holder: in_progress for a person, open for null. A ticket that
  // was waiting for its customer is therefore in_progress after it is handed on.
  hand(ticket, holder?.id ?? null);
  postMessage(world, ticket, whoGoesOn(world, ticket));
  // Nobody is notified when the ticket goes back to the queue or when administrators take it
  // themselves. The customer's message has been written by then in either case.
  if (!holder || holder.id === me.id) return;
  notify(world, holder.id, {
    type: 'system_alert',
    title: ['أُسندت إليك تذكرة دعم', 'A support ticket is yours now'],
    message: ['افتحها لتقرأ المحادثة وملاحظات الفريق.', 'Open it to read the talk and the notes.'],
    link_type: 'support',
    link_id: ticket.id,
  });
}
