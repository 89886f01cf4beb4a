import type { Conversation } from '@/core/records/messages';
import { deriveHeaderInfo, threadRules } from './headerRules';

jest.mock('@/device/direction', () => ({ isRtl: false }));

const other_user = { id: 'u', username: 'ali', first_name: 'Ali', last_name: 'Saadi' };
const order = { id: 'abcdef1234', status: 'in_progress' };
const service = { slug: 'logo', title: 'A logo' };
const summary = (more: Partial<Conversation>) =>
  ({ id: 'c', conversation_type: 'user', other_user, ...more }) as Conversation;

test.each<[Partial<Conversation>, subtitle: string | null, opens: string | undefined]>([
  [{ order: { ...order, public_ref: 'NVL-1' }, service }, 'Order NVL-1', 'order_detail'],
  [{ order }, 'Order #abcdef12', 'order_detail'],
  [{ contract: { id: '1234567890', title: 'A shop' } }, 'Project A shop', 'contract_detail'],
  [{ service }, 'About: A logo', 'service_detail'],
  [{ job: { id: 'j', title: 'Need a logo' } }, 'Need a logo', 'job_detail'],
  [{}, null, undefined],
])('what a conversation is about: %j', (more, subtitle, opens) => {
  const header = deriveHeaderInfo(summary(more));
  expect(header).toMatchObject({ title: 'Ali Saadi', subtitle });
  expect(header.contextLink?.kind).toBe(opens);
});

test('support has a name and no other side; an unknown category shows as it is', () => {
  const header = deriveHeaderInfo(summary({ conversation_type: 'support', support_category: 'x' }));
  expect(header).toMatchObject({
    title: 'Nuvel Support',
    subtitle: 'Category: x',
    otherUserId: null,
  });
});

const locked_at = '2026-05-01T10:00:00Z';
const disputed = { order: { ...order, status: 'disputed' } };
const suspension = { until: null };
const SUSPENDED = /temporarily suspended/;

type Case = [Partial<Conversation>, suspended: boolean, banner: RegExp | null, offers: boolean];
test.each<Case>([
  [{}, false, null, true],
  [{}, true, SUSPENDED, false],
  [{ locked_at }, false, /archived/, false],
  [{ locked_at }, true, SUSPENDED, false],
  [{ conversation_type: undefined, locked_at }, false, /archived/, false],
  [{ conversation_type: undefined }, false, null, false],
  [{ conversation_type: 'order', order, locked_at }, true, null, true],
  [{ conversation_type: 'order', ...disputed }, false, /dispute is open/, false],
  [{ conversation_type: 'contract', locked_at }, true, null, false],
  [{ conversation_type: 'support', ...disputed }, true, null, false],
])('%j, suspended: %s', (more, suspended, banner, offers) => {
  const rules = threadRules(deriveHeaderInfo(summary(more)), suspended ? suspension : null);
  if (banner) expect(rules.banner).toMatch(banner);
  else expect(rules.banner).toBeNull();
  expect(rules.offers).toBe(offers);
});

test('nothing is closed before it is known whose conversation it is', () => {
  expect(threadRules(null, suspension)).toMatchObject({ banner: null, offers: false });
});
