import type { FastifyInstance, FastifyRequest } from 'fastify';
import { demandSupportChallenge } from './auth';
import { postMessage, type Thread, threads, threadView, unreadIn } from './conversations';
import {
  email,
  flag,
  nullable,
  oneOf,
  optional,
  pageNumber,
  pageOf,
  pageSize,
  read,
  text,
} from './fields';
import { notAllowed, notFound, refuse } from './refusals';
import {
  type Account,
  accounts,
  DAY_MS,
  defineTable,
  isStaff,
  mustBeSignedIn,
  type World,
} from './world';

const RATING_WINDOW_MS = 14 * DAY_MS;

interface GuestTicket {
  id: string;
  email: string;
  category: string;
  message: string;
  appeal?: boolean;
  order_ref?: string;
  created_at: string;
}

const guestTickets = defineTable<GuestTicket>('guest_tickets');

interface Note {
  id: string;
  ticket_id: string;
  body: string;
  author_id: string;
  created_at: string;
}

const notes = defineTable<Note>('support_notes');

/** The ticket's id is the rating's. */
interface Rating {
  id: string;
  satisfied: boolean | null;
  comment: string | null;
  open_until: number;
}

const ratings = defineTable<Rating>('support_ratings');

/** Answers that the staff send often; words in braces are filled in by the app. */
const MACROS = [
  {
    id: 'receipt',
    key: 'receipt',
    label_ar: 'أين الإيصال',
    label_en: 'Where the receipt is',
    body_ar: 'مرحباً {name}، تجد الإيصال في حسابك ضمن «المدفوعات». {admin_name}، فريق نوفيل',
    body_en: 'Hello {name}, your receipt is in your profile under Payments. {admin_name}, Nuvel',
  },
  {
    id: 'refund',
    key: 'refund',
    label_ar: 'استرداد المبلغ',
    label_en: 'Refund',
    body_ar: 'مرحباً {name}، سيصلك مبلغ {amount} خلال ثلاثة أيام عمل.',
    body_en: 'Hello {name}, {amount} will reach you within three working days.',
  },
];

interface OneTicket {
  Params: { id: string };
}

function mustBeStaff(request: FastifyRequest): Account {
  const me = mustBeSignedIn(request);
  if (!isStaff(me)) throw notAllowed();
  return me;
}

function ticketOf(world: World, id: string): Thread {
  const ticket = threads(world).get(id);
  if (ticket?.conversation_type !== 'support') throw notFound();
  return ticket;
}

function ticketView(world: World, ticket: Thread, viewer: Account) {
  const {
    conversation_type: _type,
    other_user: _other,
    ...view
  } = threadView(world, ticket, viewer);
  const customer = accounts(world).get(ticket.member_ids[0]);
  const assignee = accounts(world).get(ticket.support_assignee_id);
  return {
    ...view,
    order: view.order ?? null,
    other_user: customer && {
      id: customer.id,
      first_name: customer.first_name,
      last_name: customer.last_name,
      username: customer.username,
      locale: customer.locale,
    },
    support_status: ticket.support_status,
    support_category: ticket.support_category,
    support_assignee: assignee
      ? { id: assignee.id, first_name: assignee.first_name, username: assignee.username }
      : null,
  };
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/support/guest', (request) => {
    const ticket = read(request.body, {
      email: email(),
      category: oneOf('account', 'payment', 'order', 'payout', 'dispute', 'other'),
      message: text({ min: 1, max: 5000 }),
      appeal: optional(flag()),
      order_ref: optional(text({ max: 40 })),
    });
    demandSupportChallenge(request, ticket.email);
    guestTickets(world).add({ ...ticket, id: world.id(), created_at: world.iso() });
    return { received: true };
  });

  registerRatings(app, world);
  registerQueue(app, world);
  registerTicketActions(app, world);
  registerNotes(app, world);
}

function registerRatings(app: FastifyInstance, world: World): void {
  const ratingFor = (request: FastifyRequest) => {
    const me = mustBeSignedIn(request);
    const ticket = ticketOf(world, (request.params as { id: string }).id);
    const rating = ratings(world).get(ticket.id);
    if (!rating || !ticket.member_ids.includes(me.id)) throw notFound();
    return rating;
  };
  const view = ({ open_until, satisfied }: Rating) => ({
    status: open_until > world.now() ? 'open' : 'expired',
    satisfied,
  });

  app.get<OneTicket>('/support/csat/ticket/:id', (request) => view(ratingFor(request)));

  app.post<OneTicket>('/support/csat/ticket/:id', (request) => {
    const rating = ratingFor(request);
    const input = read(request.body, {
      satisfied: flag(),
      comment: nullable(text({ max: 1000 })),
    });
    if (rating.open_until <= world.now())
      throw refuse(400, 'انتهى وقت التقييم.', 'This rating can no longer be given.');
    return view(Object.assign(rating, input));
  });
}

function registerQueue(app: FastifyInstance, world: World): void {
  app.get('/admin/tab-counts', (request) => {
    mustBeStaff(request);
    const waiting = (table: string, status: string) =>
      world.table(table).filter((one) => one.status === status).length;
    return {
      disputes_open: waiting('orders', 'disputed') + waiting('contracts', 'disputed'),
      reports_pending: world.table('reports').all().length,
      violations_unreviewed: 0,
      jobs_pending_review: waiting('jobs', 'pending_review'),
      jobs_flagged: 0,
      guest_support_open: guestTickets(world).all().length,
      services_pending: waiting('services', 'pending_review'),
      refunds_processing: 0,
      payouts_processing: 0,
      approvals_pending: 0,
    };
  });

  app.get('/admin/support/conversations', (request) => {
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
    const start = input.search?.trim().toLowerCase().replace(/^sup-/, '');
    const fitting = threads(world)
      .filter((one) => one.conversation_type === 'support')
      .filter((one) => !input.only_unread || unreadIn(world, one, me) > 0)
      .filter((one) => !input.only_mine || one.support_assignee_id === me.id)
      .filter((one) => !input.status || one.support_status === input.status)
      .filter((one) => !start || one.id.startsWith(start))
      .map((one) => ticketView(world, one, me))
      .sort((a, b) => (b.last_message_at ?? '').localeCompare(a.last_message_at ?? ''));
    const { rows, ...paging } = pageOf(fitting, input.page, input.page_size);
    return { conversations: rows, ...paging };
  });

  app.get('/admin/support/staff', (request) => {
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

  app.get('/admin/support/macros', (request) => {
    mustBeStaff(request);
    return MACROS;
  });
}

/** The ticket is solved; what its customer reads then. */
export function askForRating(world: World, ticket: Thread) {
  ticket.support_status = 'resolved';
  ratings(world).add({
    id: ticket.id,
    satisfied: null,
    comment: null,
    open_until: world.now() + RATING_WINDOW_MS,
  });
  const english = accounts(world).get(ticket.member_ids[0])?.locale === 'en';
  const link = `${world.site}${english ? '/en' : ''}/support/rate?c=${ticket.id}`;
  return {
    sender_id: null,
    content: english
      ? `Your request is solved. How did we do? ${link}`
      : `حُلّت مشكلتك. كيف كانت خدمتنا؟ ${link}`,
  };
}

function registerTicketActions(app: FastifyInstance, world: World): void {
  const action = (name: string, change: (ticket: Thread, me: Account, body: unknown) => void) =>
    app.post<OneTicket>(`/admin/support/conversations/:id/${name}`, (request) => {
      const me = mustBeStaff(request);
      const ticket = ticketOf(world, request.params.id);
      change(ticket, me, request.body);
      return ticketView(world, ticket, me);
    });

  const give = (ticket: Thread, assignee: string | null) => {
    ticket.support_assignee_id = assignee;
    ticket.support_status = assignee ? 'in_progress' : 'open';
  };

  action('claim', (ticket, me) => {
    if (ticket.support_assignee_id && ticket.support_assignee_id !== me.id)
      throw refuse(409, 'استلم زميل هذه التذكرة.', 'A colleague has taken this ticket.');
    give(ticket, me.id);
  });
  action('release', (ticket) => give(ticket, null));
  action('assign', (ticket, _me, body) => {
    const { assignee_id } = read(body, { assignee_id: nullable(text()), reason: optional(text()) });
    const assignee = accounts(world).get(assignee_id);
    if (assignee_id && !(assignee && isStaff(assignee))) throw notFound();
    give(ticket, assignee_id);
  });
  action('resolve', (ticket) => {
    postMessage(world, ticket, askForRating(world, ticket));
  });
  action('reopen', (ticket) => give(ticket, ticket.support_assignee_id));
}

function registerNotes(app: FastifyInstance, world: World): void {
  const view = ({ ticket_id: _ticket, ...note }: Note) => ({
    ...note,
    author_username: accounts(world).get(note.author_id)?.username ?? null,
  });

  app.get<OneTicket>('/admin/support/conversations/:id/notes', (request) => {
    mustBeStaff(request);
    const ticket = ticketOf(world, request.params.id);
    return notes(world)
      .filter((one) => one.ticket_id === ticket.id)
      .map(view);
  });

  app.post<OneTicket>('/admin/support/conversations/:id/notes', (request) => {
    const me = mustBeStaff(request);
    const ticket = ticketOf(world, request.params.id);
    const { body } = read(request.body, { body: text({ min: 1, max: 5000 }) });
    const note = { id: world.id(), ticket_id: ticket.id, body, author_id: me.id };
    return view(notes(world).add({ ...note, created_at: world.iso() }));
  });

  app.delete<OneTicket>('/admin/support/notes/:id', (request) => {
    const me = mustBeStaff(request);
    const note = notes(world).get(request.params.id);
    if (!note) throw notFound();
    if (note.author_id !== me.id && !me.is_superuser) throw notAllowed();
    notes(world).remove(note.id);
    return { removed: true };
  });
}
