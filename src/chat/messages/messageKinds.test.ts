import type { Message } from '@/core/records/messages';
import { dayLabel, dayStartIds } from './dayRules';
import {
  bubbleText,
  conversationPreview,
  filesOfMessage,
  isCustomOfferMessage,
  typedText,
} from './messageKinds';

const FILE = { url: '/uploads/x', filename: 'x', mime_type: '', size_bytes: 1 };
const message = (message_type: string, attachments: unknown[], content = '') =>
  ({ message_type, attachments, content }) as Message;

test('only a first attachment that is an offer makes an offer of a message', () => {
  const offer = { type: 'offer' };
  const kinds = [[offer, FILE], [FILE, offer], [null], []].map((attachments) =>
    isCustomOfferMessage(message('custom_offer', attachments)),
  );
  expect(kinds).toEqual([true, false, false, false]);
  expect(isCustomOfferMessage(message('text', [offer]))).toBe(false);
});

test('files show in plain messages alone, whatever else lies beside them', () => {
  const { url: _missing, ...halfAFile } = FILE;
  const attachments = [null, 'x', halfAFile, FILE, { type: 'offer' }];
  expect(filesOfMessage(message('text', attachments))).toEqual([FILE]);
  expect(filesOfMessage(message('system', attachments))).toEqual([]);
});

test.each([
  ['(attachment)', true, ''],
  ['(مرفق)', true, ''],
  [' \u{1F4CE} ', true, ''],
  ['(attachment)', false, '(attachment)'],
  [' hello\n', true, ' hello\n'],
])('the text “%s” beside files (%s) reads “%s”', (content, hasFiles, expected) => {
  expect(bubbleText(content, hasFiles)).toBe(expected);
  expect(typedText(message('text', hasFiles ? [FILE] : [], content))).toBe(expected);
});

test.each([
  ['\u{1F4CE}', 1, '(attachment)'],
  ['', 3, '(attachment)'],
  [null, 0, null],
  [null, 1, 'Message deleted'],
  [' See you ', 2, 'See you'],
])('a newest text “%s” of %d messages previews as %s', (text, count, expected) => {
  expect(conversationPreview(text, count)).toBe(expected);
});

const local = (...parts: [number, number, number, number, number]) => new Date(...parts);

test.each([
  [local(2026, 2, 7, 23, 59), 'Yesterday'],
  [local(2026, 2, 8, 0, 0), 'Today'],
  [local(2026, 2, 9, 12, 0), 'Mon, Mar 9'],
  [local(2025, 11, 30, 12, 0), 'Tue, Dec 30, 2025'],
])('shown just after midnight, the day of %s is called %s', (date, expected) => {
  expect(dayLabel(date.toISOString(), local(2026, 2, 8, 0, 1).getTime())).toBe(expected);
});

test('a day begins at its first readable row', () => {
  const rows = [
    ['a', 'unreadable'],
    ['b', local(2026, 2, 7, 10, 0).toISOString()],
    ['c', 'unreadable'],
    ['d', local(2026, 2, 7, 23, 0).toISOString()],
    ['e', local(2026, 2, 8, 1, 0).toISOString()],
  ].map(([id = '', created_at = '']) => ({ id, created_at }));
  expect([...dayStartIds(rows)]).toEqual(['b', 'e']);
});
