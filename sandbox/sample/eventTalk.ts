/** Chats in which everything has happened once: each line that the platform writes can be looked at. */
import type { MessageAttachment } from '@/core/records/messages';
import { addMessage, openThread, type Thread, threads } from '../conversations';
import { contracts, orders } from '../marketplace';
import { chatOf, orderEvent } from '../orders/talk';
import { quickReplies } from '../quickReplies';
import { askForRating } from '../support/ratings';
import { DAY_MS, HOUR_MS, idFor, type World } from '../world';
import { publicRef } from './orders';
import { sampler } from './people';

type Told = [event: string, params?: Record<string, unknown>];

/** What the order's own past leaves out. */
const ORDER_EVENTS: readonly Told[] = [
  [
    'order_started',
    {
      awaiting_requirements: true,
      questions: ['ما اسم المشروع؟', 'Which colours do you like?'],
      questions_more: 2,
    },
  ],
  ['requirements_submitted'],
  [
    'extension_requested',
    { extra_days: 3, reason: 'أحتاج وقتاً لتجربة لون آخر.', new_due_date: 6 * DAY_MS },
  ],
  ['extension_declined'],
  ['extension_requested', { extra_days: 2, new_due_date: 5 * DAY_MS }],
  ['extension_expired'],
  ['extension_requested', { extra_days: 1, new_due_date: 4 * DAY_MS }],
  ['extension_accepted', { due_date: 4 * DAY_MS }],
  ['cancel_hint'],
  ['cancellation_requested', { by_role: 'client', reason: 'تأخر الافتتاح.' }],
  ['cancellation_withdrawn', { by_role: 'client' }],
  ['cancellation_requested', { by_role: 'freelancer', reason: 'I have to travel.' }],
  ['cancel_hint', { action: 'seller_requested' }],
  ['cancellation_declined', { by_role: 'client' }],
  ['order_delivered', { revision_number: 0, file_count: 12, note: 'النسخة الأولى كاملة.' }],
  ['revision_requested', { note: 'الخط أكبر قليلاً من فضلك.', revisions_remaining: 1 }],
  ['order_delivered', { revision_number: 1, file_count: 1 }],
  ['dispute_opened', { by_role: 'client', reason: 'not_as_described' }],
  [
    'dispute_resolved',
    {
      outcome: 'split',
      refund_amount: 15000,
      released_amount: 30000,
      admin_note: 'Part of the work was delivered as described.',
    },
  ],
  ['tip_sent', { amount: 10000 }],
  ['order_auto_completed'],
  ['order_cancelled_by_staff'],
  ['order_cancelled_by_buyer'],
  ['order_cancelled_late'],
  ['order_auto_cancelled'],
  ['cancellation_accepted', { by_role: 'freelancer' }],
];

const STEP = { milestone_title: 'تصميم الواجهة' };
const SCOPE = { milestone_title: 'Printed price tags', amount: 60000, new_total: 460000 };

const CONTRACT_EVENTS: readonly Told[] = [
  ['milestone_funded', { ...STEP, amount: 150000 }],
  ['milestone_started', STEP],
  ['milestone_submitted', { ...STEP, note_preview: 'ثلاثة مقاسات.', deliverable_count: 3 }],
  ['milestone_revision_requested', { ...STEP, feedback_preview: 'اللون أغمق مما اتفقنا عليه.' }],
  [
    'milestone_dispute_opened',
    {
      ...STEP,
      initiated_by_role: 'client',
      reason: 'quality',
      description_preview: 'الخشب غير مصقول.',
    },
  ],
  [
    'milestone_dispute_resolved',
    { ...STEP, outcome: 'split', amount: 100000, refund_amount: 50000 },
  ],
  ['milestone_approved', { ...STEP, amount: 150000 }],
  ['milestone_auto_approved', { ...STEP, amount: 150000 }],
  ['scope_proposed', SCOPE],
  ['scope_declined', { ...SCOPE, reason_preview: 'لا نحتاجها الآن.' }],
  ['scope_proposed', SCOPE],
  ['scope_withdrawn', SCOPE],
  ['scope_accepted', SCOPE],
  ['scope_added', SCOPE],
  [
    'contract_cancelled',
    {
      cancelled_by_role: 'client',
      refunded_count: 1,
      unrefunded_count: 2,
      reason_preview: 'تغيّرت الخطة.',
    },
  ],
  ['contract_cancelled', { cancelled_by_role: 'system' }],
  ['contract_closed_by_staff'],
  ['contract_completed', { contract_title: 'ركن عرض للصابون' }],
];

const QUICK_REPLIES: [of: string, label: string, body: string][] = [
  ['maryam_hussein', 'ترحيب', 'أهلاً بك! أخبرني عن مشروعك، ومتى تحتاجه جاهزاً؟'],
  ['maryam_hussein', 'ملفات التسليم', 'تستلم الملفات بصيغ AI وPDF وPNG، جاهزة للطباعة والشاشات.'],
  ['maryam_hussein', 'Working hours', 'I answer from Saturday to Thursday, 9 am to 6 pm.'],
  ['ali_saadi', 'السعر', 'أرسل لك عرضاً مخصصاً بالسعر والمدة خلال ساعة.'],
];

export function addEventTalk(world: World): void {
  const order = orders(world).named(publicRef('menu for the market stand'));
  const orderChat = order && chatOf(world, order);
  if (order && orderChat)
    tellAll(world, orderChat, ORDER_EVENTS, (event, params) => orderEvent(order, event, params));

  const contract = contracts(world).get(idFor('contracts/soap stand'));
  const contractChat = threads(world).find((one) => one.contract_id === contract?.id);
  if (contractChat)
    tellAll(world, contractChat, CONTRACT_EVENTS, (event, params) => ({
      type: 'contract_event',
      event,
      params,
    }));

  const person = sampler(world);
  for (const [of, label, body] of QUICK_REPLIES)
    quickReplies(world).add({ id: world.id(), user_id: person(of).id, label, body });
  addSolvedTicket(world, person('sara_jubouri').id, person('agent@nuvel.test').id);
}

/** An event an hour from the chat's beginning on; times within are counted from each event. */
function tellAll(
  world: World,
  thread: Thread,
  events: readonly Told[],
  written: (event: string, params: Record<string, unknown>) => MessageAttachment,
): void {
  events.forEach(([event, params = {}], index) => {
    const at = Date.parse(thread.created_at) + (index + 1) * HOUR_MS;
    const dated = Object.entries(params).map(([key, value]) => [
      key,
      key.endsWith('due_date') ? new Date(at + Number(value)).toISOString() : value,
    ]);
    const created_at = new Date(at).toISOString();
    addMessage(world, thread, {
      sender_id: null,
      content: '',
      created_at,
      read_at: created_at,
      attachments: [written(event, Object.fromEntries(dated))],
    });
  });
}

function addSolvedTicket(world: World, customerId: string, agentId: string): void {
  const asked = world.iso(-3 * DAY_MS);
  const ticket = openThread(world, 'support', [customerId], { support_category: 'account' }, asked);
  const say = (hours: number, words: { sender_id: string | null; content: string }) => {
    const created_at = new Date(Date.parse(asked) + hours * HOUR_MS).toISOString();
    addMessage(world, ticket, { ...words, created_at, read_at: created_at });
  };
  say(0, { sender_id: customerId, content: 'كيف أغيّر رقم هاتفي في الحساب؟' });
  say(2, { sender_id: agentId, content: 'من «حسابي» ثم «تعديل الملف الشخصي». غيّرناه لك الآن.' });
  say(3, askForRating(world, ticket));
  Object.assign(ticket, { support_assignee_id: agentId, support_status: 'resolved' });
}
