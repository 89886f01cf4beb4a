/** Support tickets in every state, as the staff find them in the morning. */
import { addMessage, openThread, type Thread, threads } from '../conversations';
import { notes } from '../support/notes';
import { accounts, DAY_MS, HOUR_MS, idFor, MINUTE_MS, type World } from '../world';
import { isPassingBuyer, sampler } from './people';
import { dice } from './randomness';

type Writer = 'customer' | 'holder';

interface SampleTicket {
  language: 'ar' | 'en';
  category: string;
  status: Thread['support_status'];
  /** A username. */
  holder: string | null;
  /** Since the first message. */
  ago: number;
  lines: [Writer, string][];
  /** Who wrote it, and what; null: their account is gone. */
  notes?: [string | null, string][];
}

const AGENT = 'support_rusul';
const ADMIN = 'nuvel_admin';

const TICKETS: readonly SampleTicket[] = [
  {
    language: 'en',
    category: 'payout',
    status: 'in_progress',
    holder: AGENT,
    ago: 5 * HOUR_MS,
    lines: [
      ['customer', 'Hello, I changed my Qi Card last week. Will my money still go to the old one?'],
      ['holder', 'Hello! Which digits does the new card end with?'],
      ['customer', '4417. The old one ended with 0982.'],
    ],
    notes: [
      [ADMIN, 'The old card is closed: the bank sends payouts back after two days.'],
      [null, 'Called about the same card in spring.'],
    ],
  },
  {
    language: 'ar',
    category: 'order',
    status: 'open',
    holder: null,
    ago: 50 * MINUTE_MS,
    lines: [['customer', 'البائع لا يردّ منذ ثلاثة أيام وموعد التسليم غداً. ماذا أفعل؟']],
  },
  {
    language: 'ar',
    category: 'dispute',
    status: 'waiting_customer',
    holder: AGENT,
    ago: 2 * DAY_MS,
    lines: [
      ['customer', 'وصلني شعار يشبه شعار شركة أخرى، وأريد استرجاع المبلغ.'],
      ['holder', 'أرسل لنا رابط الشعار الآخر من فضلك، لنراجع الاثنين معاً.'],
    ],
  },
  {
    language: 'en',
    category: 'account',
    status: 'in_progress',
    holder: ADMIN,
    ago: 7 * HOUR_MS,
    lines: [
      ['customer', 'My company name is spelled wrong on the receipt. It should end with “LLC”.'],
    ],
  },
  {
    language: 'ar',
    category: 'payment',
    status: 'waiting_customer',
    holder: ADMIN,
    ago: 3 * DAY_MS,
    lines: [
      ['customer', 'خُصم المبلغ مرتين من بطاقتي.'],
      ['holder', 'أُعيد المبلغ الثاني أمس. هل ظهر في حسابك؟'],
    ],
  },
  {
    language: 'ar',
    category: 'other',
    status: 'resolved',
    holder: null,
    ago: 6 * DAY_MS,
    lines: [['customer', 'هل يمكنني العمل من خارج العراق؟ وجدت الجواب، شكراً.']],
  },
  {
    language: 'en',
    category: 'order',
    status: 'resolved',
    holder: ADMIN,
    ago: 8 * DAY_MS,
    lines: [
      ['customer', 'How do I send a second file to the seller?'],
      ['holder', 'Open the order, then its chat: the paper clip takes up to ten files.'],
    ],
  },
  {
    language: 'ar',
    category: 'account',
    status: 'archived',
    holder: AGENT,
    ago: 90 * DAY_MS,
    lines: [
      ['customer', 'أريد تغيير لغة الرسائل التي تصلني.'],
      ['holder', 'من «الإعدادات» ثم «الإشعارات». غيّرناها لك إلى العربية.'],
    ],
  },
];

const BETWEEN_LINES_MS = 9 * MINUTE_MS;

/** Those who write in its language. Who has chosen none writes Arabic. */
const customersFor = (world: World, { language }: SampleTicket) =>
  accounts(world).filter((one) => isPassingBuyer(one) && (one.locale ?? 'ar') === language);

export function addSampleTickets(world: World): void {
  const person = sampler(world);
  TICKETS.forEach((sample, place) => {
    const customers = customersFor(world, sample);
    const customer = customers[place % customers.length];
    if (!customer) return;
    const ticket = addTicket(world, sample, customer.id);
    for (const [author, body] of sample.notes ?? [])
      notes(world).add({
        id: world.id(),
        ticket_id: ticket.id,
        body,
        author_id: author ? person(author).id : idFor('users/former-staff'),
        created_at: world.iso(-sample.ago / 2),
      });
  });
}

function addTicket(world: World, sample: SampleTicket, customerId: string): Thread {
  const holder = sample.holder ? sampler(world)(sample.holder).id : null;
  const ticket = openThread(
    world,
    'support',
    [customerId],
    { support_category: sample.category },
    world.iso(-sample.ago),
  );
  Object.assign(ticket, { support_status: sample.status, support_assignee_id: holder });
  sample.lines.forEach(([writer, content], line) => {
    const created_at = world.iso(-sample.ago + line * BETWEEN_LINES_MS);
    const isAnswered = line < sample.lines.length - 1 || writer === 'holder';
    addMessage(world, ticket, {
      sender_id: writer === 'customer' ? customerId : holder,
      content,
      created_at,
      read_at: isAnswered ? created_at : null,
    });
  });
  return ticket;
}

export const ticketCount = (world: World) =>
  threads(world).filter((one) => one.conversation_type === 'support').length;

/** Adds tickets until there are that many, a minute apart and numbered: most wait for an answer. */
export function growTickets(world: World, wanted: number): void {
  const roll = dice('more tickets');
  for (let count = ticketCount(world) + 1; count <= wanted; count += 1) {
    const sample = roll.pick(TICKETS);
    const customer = roll.pick(customersFor(world, sample));
    const lines = sample.lines.map(([writer, words]): [Writer, string] => [
      writer,
      `${count}. ${words}`,
    ]);
    addTicket(world, { ...sample, ago: DAY_MS + count * MINUTE_MS, lines }, customer.id);
  }
}
