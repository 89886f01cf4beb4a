import { getItem, removeItem, setItem } from '@/device/keyValue';

const KEY = 'chat-drafts.v1';
const WRITTEN_AFTER_MS = 600;

type Drafts = typeof import('./chatDrafts') & { signOut(): Promise<void> };

/** The app starts anew: memory is empty, the device remembers. */
function startApp(): Drafts {
  let drafts: Drafts | undefined;
  jest.isolateModules(() => {
    drafts = {
      ...require('./chatDrafts'),
      signOut: require('@/core/personalMemory').forgetUnsentWork,
    };
  });
  return drafts!;
}

const words = (text: string) => ({ text, attachments: [] });
const file = (name: string) => ({ url: name, filename: name, mime_type: '', size_bytes: 1 });

async function untilWritten() {
  await jest.advanceTimersByTimeAsync(WRITTEN_AFTER_MS);
}

beforeEach(async () => {
  jest.useFakeTimers();
  await removeItem(KEY);
});
afterEach(() => jest.useRealTimers());

test('a draft comes back after a restart, with all that a composer holds', async () => {
  const drafts = startApp();
  await drafts.chatDraftsRead;
  const files = Array.from({ length: 11 }, (_, i) => file(`${i}.pdf`));
  drafts.saveChatDraft('one', { text: 'x'.repeat(5001), attachments: files });
  drafts.saveChatDraft('two', words('  '));
  drafts.saveChatDraft('three', words('gone'));
  drafts.saveChatDraft('three', words(''));
  await untilWritten();

  const next = startApp();
  await next.chatDraftsRead;
  expect(next.getChatDraft('one')?.text).toHaveLength(5000);
  expect(next.getChatDraft('one')?.attachments).toEqual(files.slice(0, 10));
  expect(next.getChatDraft('two')?.text).toBe('  ');
  expect(next.getChatDraft('three')).toBeNull();
});

test('the twenty written last are kept', async () => {
  const drafts = startApp();
  await drafts.chatDraftsRead;
  for (let i = 1; i <= 20; i++) drafts.saveChatDraft(`${i}`, words('a'));
  drafts.saveChatDraft('1', words('again'));
  drafts.saveChatDraft('21', words('a'));
  expect(drafts.getChatDraft('2')).toBeNull();
  expect(drafts.getChatDraft('1')).toEqual(words('again'));
});

test('what changes before the stored drafts are there neither loses them nor loses to them', async () => {
  const stored = [
    ['typed', words('old')],
    ['emptied', words('old')],
    ['untouched', words('kept')],
    'nonsense',
  ];
  await setItem(KEY, JSON.stringify(stored));
  const drafts = startApp();
  const heard = jest.fn();
  drafts.onChatDrafts(heard);
  drafts.saveChatDraft('typed', words('new'));
  drafts.saveChatDraft('emptied', words(''));
  heard.mockClear();
  await drafts.chatDraftsRead;
  expect(heard).toHaveBeenCalled();
  await untilWritten();

  const texts = JSON.parse((await getItem(KEY)) ?? '').map(
    ([id, draft]: [string, { text: string }]) => `${id} ${draft.text}`,
  );
  expect(texts.sort()).toEqual(['typed new', 'untouched kept']);
});

test('a sign-out leaves nothing, neither of a load nor of a write under way', async () => {
  await setItem(KEY, JSON.stringify([['one', words('theirs')]]));
  const drafts = startApp();
  const loading = drafts.chatDraftsRead;
  void drafts.signOut();
  await loading;
  drafts.saveChatDraft('two', words('theirs'));
  void drafts.signOut();
  await untilWritten();
  expect([drafts.getChatDraft('one'), drafts.getChatDraft('two')]).toEqual([null, null]);
  expect(await getItem(KEY)).toBeNull();
});

test('a stored value that cannot be read is replaced by the next write', async () => {
  await setItem(KEY, '{"not": "a list"');
  const drafts = startApp();
  await drafts.chatDraftsRead;
  drafts.saveChatDraft('one', words('new'));
  await untilWritten();
  expect(JSON.parse((await getItem(KEY)) ?? '')).toEqual([['one', words('new')]]);
});
