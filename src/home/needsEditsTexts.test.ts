import type { ListingNeedingEdits } from '@/core/records/account';
import { type EditsAsked, editsTitle, needsEditsMeta, nextListingStep } from './needsEditsTexts';

const item = (id: string): ListingNeedingEdits => ({
  id,
  title: id,
  first_reason: '',
  due_at: null,
  live_edit: false,
  final: false,
});

const asked = (more: Partial<EditsAsked>): EditsAsked => ({
  services_needing_edits: 0,
  needing_edits: [],
  needs_revision_service: null,
  stale_draft_service: null,
  ...more,
});
const logo = { id: 's1', title: 'Logo' };

test.each([
  [{ needing_edits: [item('a')] }, 'A service needs your edits', 'خدمة تحتاج إلى تعديلك'],
  [{ services_needing_edits: 2 }, '2 services need your edits', 'خدمات تحتاج إلى تعديلك: ٢'],
  [
    { services_needing_edits: 3, needing_edits: [item('a'), item('b')] },
    '3 services need your edits',
    'خدمات تحتاج إلى تعديلك: ٣',
  ],
  [
    { services_needing_edits: 1, needs_revision_service: logo },
    'Your service “Logo” is waiting for your edits: make the changes, then resubmit',
    'خدمتك «Logo» بانتظار تعديلاتك. نفّذ الملاحظات ثم أعد الإرسال',
  ],
  // One service's name would say nothing of the others.
  [
    { services_needing_edits: 2, needs_revision_service: logo },
    '2 services need your edits',
    'خدمات تحتاج إلى تعديلك: ٢',
  ],
])('%j is headed "%s"', (given, english, arabic) => {
  expect(editsTitle(asked(given), false)).toBe(english);
  expect(editsTitle(asked(given), true)).toBe(arabic);
});

test('edits that were asked for come before a draft', () => {
  const draft = { id: 's2', title: 'Draft' };
  expect(nextListingStep(asked({ stale_draft_service: draft }))?.id).toBe('s2');
  const both = asked({ stale_draft_service: draft, needs_revision_service: logo });
  expect(nextListingStep(both)?.id).toBe('s1');
  expect(nextListingStep(asked({}))).toBeNull();
});

test('a draft without a title is spoken of without one', () => {
  const step = nextListingStep(asked({ stale_draft_service: { id: 's2', title: '' } }), false);
  expect(step?.line).toBe("Your draft hasn't been sent for review yet");
});

const NOW = Date.UTC(2027, 0, 1, 12);
const noon = (year: number, month: number, day: number) =>
  new Date(Date.UTC(year, month, day, 12)).toISOString();

test.each([
  [{ due_at: noon(2027, 0, 5) }, "Due by 5 January, then it's archived for now"],
  [
    { due_at: noon(2028, 0, 5), live_edit: true },
    'Due by 5 January 2028, then the proposed changes are withdrawn',
  ],
  [{ final: true }, 'Last edit request'],
  [
    { final: true, due_at: noon(2027, 0, 5) },
    "Last edit request · Due by 5 January, then it's archived for now",
  ],
  [{ due_at: 'soon' }, ''],
])('%j: "%s"', (more, meta) => {
  expect(needsEditsMeta({ ...item('a'), ...more }, NOW, false)).toBe(meta);
});
