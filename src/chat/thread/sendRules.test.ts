import type { Message, UploadedFile } from '@/core/records/messages';
import type { PersonRef } from '@/core/records/people';
import { newSend } from './newSend';
import {
  arrivedSends,
  isRetryableSendStatus,
  joinedDraft,
  refilledDraft,
  takesWhole,
  type UnsentSend,
} from './sendRules';

const me = { id: 'me', username: 'sara', first_name: 'Sara', last_name: '' } as PersonRef;
const file: UploadedFile = {
  url: '/uploads/attachments/a.pdf',
  filename: 'a.pdf',
  mime_type: 'application/pdf',
  size_bytes: 9,
};
const BEFORE = Date.parse('2026-05-01T10:00:00Z');

const said = (id: string, content: string, minute: number, more: Partial<Message> = {}) =>
  ({
    id,
    content,
    sender: me,
    attachments: [],
    message_type: 'text',
    created_at: new Date(BEFORE + minute * 60_000).toISOString(),
    ...more,
  }) as unknown as Message;

const known = [said('old', 'ok', 0)];
const failed = (content: string, at = 1, attachments: UploadedFile[] = []): UnsentSend => ({
  ...newSend({ conversationId: 'c', content, attachments }, me, BEFORE + at, known),
  state: 'failed',
});

test.each([
  [undefined, true],
  [0, true],
  [408, true],
  [429, true],
  [503, true],
  [400, false],
  [413, false],
  [423, false],
])('status %s: sending again can help: %s', (status, helps) => {
  expect(isRetryableSendStatus(status)).toBe(helps);
});

const other = { ...me, id: 'you' };
test.each<[what: string, sends: UnsentSend[], rows: Message[], arrived: string[]]>([
  ['only its answer was lost', [failed('ok')], [said('new', 'ok', 1)], ['new']],
  ['the same words from before', [failed('ok')], [], []],
  [
    'the same words from the other side',
    [failed('ok')],
    [said('x', 'ok', 1, { sender: other })],
    [],
  ],
  ['a message of its own', [{ ...failed('ok'), others: ['new'] }], [said('new', 'ok', 1)], []],
  ['other files', [failed('ok', 1, [file])], [said('new', 'ok', 1)], []],
  ['nobody can tell which of two', [failed('ok'), failed('ok', 2)], [said('new', 'ok', 1)], []],
  [
    'the row of one that is tried again',
    [{ ...failed('ok'), state: 'retrying', messageId: 'new' }, failed('ok', 2)],
    [said('new', 'ok', 1)],
    ['new'],
  ],
  ['still being sent', [{ ...failed('ok'), state: 'sending' }], [said('new', 'ok', 1)], []],
])('whether a failed message arrived: %s', (_what, sends, rows, arrived) => {
  expect(arrivedSends(sends, [...known, ...rows]).map((one) => one.messageId)).toEqual(arrived);
});

test('without a known message before it, none is taken for a failed one', () => {
  const blind = newSend({ conversationId: 'c', content: 'ok', attachments: [] }, me, 1, undefined);
  expect(arrivedSends([{ ...blind, state: 'failed' }], known)).toEqual([]);
});

describe('back in the composer', () => {
  const typed = { text: 'typed since', attachments: [] };

  it('refused words stand before those that came since, and never lose any', () => {
    expect(joinedDraft(failed('refused'), typed)?.text).toBe('refused\ntyped since');
    expect(joinedDraft(failed('x'.repeat(4995)), typed)).toBeNull();
    expect(
      joinedDraft(failed('', 1, Array(6).fill(file)), {
        text: '',
        attachments: Array(5).fill(file),
      }),
    ).toBeNull();
  });

  it('the placeholder of a message with files alone is no text', () => {
    const files = failed('(attachment)', 1, [file]);
    expect(joinedDraft(files, typed)).toEqual({ text: 'typed since', attachments: [file] });
    expect(takesWhole(files, typed)).toBe(true);
  });

  it('a given up message fills only what is empty', () => {
    expect(refilledDraft(failed('words', 1, [file]), typed)).toEqual({
      text: 'typed since',
      attachments: [file],
    });
    expect(takesWhole(failed('words'), typed)).toBe(false);
  });
});
