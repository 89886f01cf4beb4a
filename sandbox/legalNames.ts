/** Legal names that earnings have locked: asking for another one, and the team's decision. */
import type { FastifyInstance } from 'fastify';
import { openThread, postMessage, threads } from './conversations';
import { email, nullable, oneOf, optional, read, text } from './fields';
import { receiveForm } from './files';
import { notify } from './notifications';
import { notFound, refuse, refuseField } from './refusals';
import { inTheirLanguage } from './support/ticketAccess';
import { type Account, accounts, DAY_MS, defineTable, mustBeSignedIn, type World } from './world';

const MOST_SMALL_LETTERS = 2;
const PHOTO_BYTES = 10_485_760;
const PHOTO_TYPES = ['image/jpeg', 'image/png', 'image/webp'];
const PHOTO_KEPT_MS = 30 * DAY_MS;

interface NameRequest {
  id: string;
  user_id: string;
  first_name: string;
  last_name: string;
  status: 'pending' | 'declined' | 'approved';
  conversation_id: string | null;
  decline_reason_ar: string | null;
  decline_reason_en: string | null;
  decline_note: string | null;
  /** Nobody reaches it by an address. */
  id_photo: Buffer | null;
  decided_at: number | null;
}

export const nameRequests = defineTable<NameRequest>('name_requests');

const names = {
  first_name: text({ min: 1, max: 100 }),
  last_name: text({ min: 1, max: 100 }),
};

/** How many letters one must change, add or leave out to get from one name to the other. */
function lettersApart(from: string, to: string): number {
  const [a, b] = [[...from.trim()], [...to.trim()]];
  let row = b.map((_letter, i) => i + 1);
  row.unshift(0);
  a.forEach((letter, i) => {
    const next = [i + 1];
    b.forEach((other, j) => {
      next.push(Math.min(next[j]! + 1, row[j + 1]! + 1, row[j]! + (letter === other ? 0 : 1)));
    });
    row = next;
  });
  return row.at(-1) ?? 0;
}

const needsPhoto = (me: Account, wanted: { first_name: string; last_name: string }) =>
  lettersApart(me.first_name, wanted.first_name) + lettersApart(me.last_name, wanted.last_name) >
  MOST_SMALL_LETTERS;

const latestOf = (world: World, person: Account) =>
  nameRequests(world)
    .filter((one) => one.user_id === person.id)
    .at(-1);

const view = ({
  status,
  conversation_id,
  decline_reason_ar,
  decline_reason_en,
  decline_note,
}: NameRequest) => ({
  status,
  conversation_id,
  decline_reason_ar,
  decline_reason_en,
  decline_note,
});

export function fileNameRequest(
  world: World,
  person: Account,
  wanted: { first_name: string; last_name: string; note?: string },
  id_photo: Buffer | null,
): NameRequest {
  const ticket = openThread(world, 'support', [person.id], { support_category: 'account' });
  const lines = [`${wanted.first_name} ${wanted.last_name}`, wanted.note].filter(Boolean);
  postMessage(world, ticket, { sender_id: person.id, content: lines.join('\n') });
  return nameRequests(world).add({
    id: world.id(),
    user_id: person.id,
    first_name: wanted.first_name.trim(),
    last_name: wanted.last_name.trim(),
    status: 'pending',
    conversation_id: ticket.id,
    decline_reason_ar: null,
    decline_reason_en: null,
    decline_note: null,
    id_photo,
    decided_at: null,
  });
}

export type NameDecision = {
  decision: 'approve' | 'reject';
  reason_ar?: string | null;
  reason_en?: string | null;
  note?: string | null;
};

export function decideNameRequest(
  world: World,
  person: Account,
  { decision, reason_ar = null, reason_en = null, note = null }: NameDecision,
) {
  const request = latestOf(world, person);
  if (request?.status !== 'pending') throw notFound();
  const approved = decision === 'approve';
  Object.assign(request, {
    status: approved ? 'approved' : 'declined',
    decline_reason_ar: approved ? null : reason_ar,
    decline_reason_en: approved ? null : reason_en,
    decline_note: approved ? null : note,
    decided_at: world.now(),
  });
  if (approved)
    Object.assign(person, { first_name: request.first_name, last_name: request.last_name });
  const answer: [string, string] = approved
    ? ['صحّحنا اسمك القانوني.', 'We have corrected your legal name.']
    : ['لم نتمكن من قبول طلب تصحيح اسمك.', 'We could not accept your name correction.'];
  const ticket = threads(world).get(request.conversation_id);
  if (ticket)
    postMessage(world, ticket, {
      sender_id: null,
      content: inTheirLanguage(world, ticket, ...answer),
    });
  notify(world, person.id, {
    type: 'system_alert',
    title: ['طلب تصحيح الاسم', 'Name correction'],
    message: answer,
    link_type: 'conversation',
    link_id: request.conversation_id,
  });
  return view(request);
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/users/me/legal-name-request', (request, reply) => {
    const latest = latestOf(world, mustBeSignedIn(request));
    reply.type('application/json').send(JSON.stringify(latest ? view(latest) : null));
  });

  app.post('/users/me/legal-name-request/classify', (request) => ({
    id_required: needsPhoto(mustBeSignedIn(request), read(request.body, names)),
  }));

  app.post('/users/me/legal-name-request', async (request) => {
    const me = mustBeSignedIn(request);
    const { picked, fields } = await receiveForm(request);
    const wanted = read(fields, { ...names, note: optional(text({ max: 1000 })) });
    if (!me.legal_name_locked)
      throw refuse(409, 'يمكنك تعديل اسمك مباشرة.', 'You can edit your name yourself.');
    if (latestOf(world, me)?.status === 'pending')
      throw refuse(409, 'طلبك السابق قيد المراجعة.', 'Your earlier request is being reviewed.');
    if (!picked && needsPhoto(me, wanted))
      throw refuseField('id_image', 'أرفق صورة هويتك.', 'Attach a photo of your ID.');
    if (picked && !PHOTO_TYPES.includes(picked.mime_type))
      throw refuseField('id_image', 'أرسل JPG أو PNG أو WebP.', 'Send JPG, PNG or WebP.');
    if (picked && picked.bytes.length > PHOTO_BYTES)
      throw refuse(413, 'حجم الصورة كبير جداً.', 'The photo is too large.');
    return view(fileNameRequest(world, me, wanted, picked?.bytes ?? null));
  });

  world.whenDue((now) => {
    for (const one of nameRequests(world).all())
      if (one.decided_at !== null && one.decided_at + PHOTO_KEPT_MS <= now) one.id_photo = null;
    return false;
  });
}

/** The team's decision on somebody's latest request. */
export function reviewName(world: World, body: unknown) {
  const { name_request, ...decision } = read(body, {
    name_request: email(),
    decision: oneOf('approve', 'reject'),
    reason_ar: nullable(text()),
    reason_en: nullable(text()),
    note: nullable(text()),
  });
  const person = accounts(world).named(name_request);
  if (!person) throw notFound();
  return decideNameRequest(world, person, decision);
}
