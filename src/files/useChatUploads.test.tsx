import { act, renderHook } from '@testing-library/react-native';
import { testSandbox, until } from '@/core/api/testSandbox';
import type { UploadedFile } from '@/core/records/messages';
import { localCopy, pickDocuments } from '@/device/documents';
import { setItem } from '@/device/keyValue';
import type { UploadPurpose } from './uploadKinds';
import { useChatUploads } from './useChatUploads';

jest.mock('@/device/upload', () => ({
  ...jest.requireActual('@/device/upload'),
  appendFile: async (form: FormData, field: string, file: { type: string; name: string }) =>
    form.append(field, new Blob(['x'.repeat(2000)], { type: file.type }), file.name),
}));
jest.mock('@/device/documents', () => ({
  documentPickerAvailable: () => true,
  pickDocuments: jest.fn(),
  localCopy: jest.fn(async (document: { uri: string }) => `copy of ${document.uri}`),
}));
const mockPhoto = { uri: 'file:///taken.jpg', type: 'image/jpeg', fileName: 'taken.jpg' };
jest.mock('@/device/photos', () => ({
  photoOfLastRun: async () => ({ kind: 'photos', photos: [mockPhoto] }),
}));

const CHAT = 'POST /messages/attachments';

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn('buyer@nuvel.test');
  jest.mocked(localCopy).mockClear();
});

let forms = 0;

/** A form that holds what it was given, as screens do. */
async function openForm(
  purpose: UploadPurpose = 'chat',
  maxFiles?: number,
  held = 0,
  conversationId?: string,
) {
  const files: UploadedFile[] = [];
  const onProblem = jest.fn();
  forms += 1;
  const keptAs = conversationId ?? `form ${forms}`;
  const { result, unmount, rerender } = await renderHook(() =>
    useChatUploads({
      purpose,
      keptAs,
      maxFiles,
      conversationId,
      stagedCount: held + files.length,
      onUploaded: (file) => files.push(file),
      onProblem,
    }),
  );
  const names = (...list: string[]) =>
    list.map((name) => ({
      uri: `file:///${name}`,
      name,
      type: name.endsWith('.png') ? 'image/png' : null,
      size: 2000,
    }));
  return {
    files,
    onProblem,
    close: unmount,
    rerender,
    uploads: () => result.current,
    states: () => result.current.items.map((item) => `${item.name} ${item.status}`),
    add: (...list: string[]) => act(() => result.current.enqueue(names(...list))),
    settled: (holds: Parameters<typeof until>[0]) => act(() => until(holds)),
  };
}

test('two files upload at a time, the others wait, and each is handed over once', async () => {
  await sandbox.control('answer', { method: 'POST', path: '/messages/attachments', hold: true });
  const form = await openForm();
  await form.add('a.pdf', '\u202Eb.pdf', 'c.pdf');
  expect(form.states()).toEqual(['a.pdf uploading', 'b.pdf uploading', 'c.pdf queued']);
  expect(form.uploads()).toMatchObject({ busy: true, room: 7 });

  await sandbox.control('answer', { method: 'POST', path: '/messages/attachments', times: 0 });
  await act(() => until(async () => (await sandbox.calls()).length > 0));
  await act(() =>
    until(async () => {
      await sandbox.control('release', {});
      return form.files.length === 3;
    }),
  );
  expect(form.files.map((file) => file.filename).sort()).toEqual(['a.pdf', 'b.pdf', 'c.pdf']);
  expect(form.uploads()).toMatchObject({ busy: false, items: [] });
});

test('what breaks a rule or finds no room is left out, and the first reason is told', async () => {
  const form = await openForm('chat', 10, 9);
  await form.add('run.exe', 'a.pdf', 'b.pdf');
  expect(form.onProblem).toHaveBeenLastCalledWith(expect.stringMatching(/run\.exe.*: this file/));
  await form.settled(() => !form.uploads().busy);
  expect(form.files.map((file) => file.filename)).toEqual(['a.pdf']);
  await form.rerender(undefined);
  await form.add('c.pdf');
  expect(form.onProblem).toHaveBeenLastCalledWith('You can attach at most 10 files here.');
});

test('a failed document keeps its place, and is copied anew for the next try', async () => {
  jest
    .mocked(pickDocuments)
    .mockResolvedValueOnce([
      { uri: 'content://1', name: 'Terms', type: 'application/pdf', size: null },
    ]);
  await sandbox.control('answer', {
    method: 'POST',
    path: '/messages/attachments',
    status: 413,
    body: { detail: 'الملف كبير. / The file is too big.' },
    times: 1,
  });
  const form = await openForm('requirements', 1);
  await act(() => form.uploads().pickFiles());
  await form.settled(() => form.uploads().items[0]?.status === 'failed');
  expect(form.uploads()).toMatchObject({ busy: false, room: 0 });
  expect(form.uploads().items[0]?.error).toMatch(/Terms\.pdf.*: the file is too big\.$/);

  await act(() => form.uploads().retry(form.uploads().items[0]!.id));
  await form.settled(() => form.files.length === 1);
  expect(localCopy).toHaveBeenCalledTimes(2);
  const [, second] = await sandbox.calls(CHAT);
  expect(second?.body).toMatchObject({ purpose: 'requirements' });
});

test('a failed file waits in its field while another field gets its own', async () => {
  const path = '/messages/attachments';
  await sandbox.control('answer', { method: 'POST', path, status: 413, body: {}, times: 1 });
  const got: [field: number | undefined, name: string][] = [];
  const onProblem = jest.fn();
  const { result, rerender } = await renderHook(
    ({ field }: { field: number }) =>
      useChatUploads({
        purpose: 'requirements',
        keptAs: 'answers',
        field,
        stagedCount: 0,
        maxFiles: 1,
        onUploaded: ({ filename }, of) => got.push([of, filename]),
        onProblem,
      }),
    { initialProps: { field: 0 } },
  );
  const add = (name: string) =>
    act(() => result.current.enqueue([{ uri: `file:///${name}`, name, type: null, size: 9 }]));
  await add('a.pdf');
  await act(() => until(() => result.current.items[0]?.status === 'failed'));
  await act(() => result.current.pickFiles());
  expect(onProblem).toHaveBeenLastCalledWith('You can attach one file here.');
  await rerender({ field: 1 });
  await add('b.pdf');
  await act(() => until(() => got.length === 1));
  await act(() => result.current.retry(result.current.items[0]!.id));
  await act(() => until(() => got.length === 2));
  expect(got).toEqual([
    [1, 'b.pdf'],
    [0, 'a.pdf'],
  ]);
});

test('a cancelled upload is gone at once, and nothing of it shows later', async () => {
  await sandbox.control('answer', {
    method: 'POST',
    path: '/messages/attachments',
    hold: true,
    times: 1,
  });
  const form = await openForm();
  await form.add('a.pdf');
  await act(() => form.uploads().cancel(form.uploads().items[0]!.id));
  expect(form.uploads().items).toEqual([]);
  await sandbox.control('release', {});
  await form.add('b.pdf');
  await form.settled(() => form.files.length === 1);
  expect(form.files[0]?.filename).toBe('b.pdf');
  expect(form.uploads().items).toEqual([]);
});

test('a closed form hears nothing, and takes nothing from a picker that answers late', async () => {
  let answer: (files: []) => void = () => {};
  jest.mocked(pickDocuments).mockReturnValueOnce(
    new Promise((resolve) => {
      answer = () =>
        resolve([{ uri: 'content://1', name: 'a.pdf', type: 'application/pdf', size: 5 }]);
    }),
  );
  const form = await openForm();
  let picking: Promise<void> | undefined;
  await act(() => {
    picking = form.uploads().pickFiles();
  });
  await form.close();
  answer([]);
  await picking;
  expect(await sandbox.calls(CHAT)).toEqual([]);
  expect(form.onProblem).not.toHaveBeenCalled();
});

test('what was on its way when its place closed waits there, and goes up from its copy if need be', async () => {
  const terms = { uri: 'content://1', name: 'Terms.pdf', type: 'application/pdf', size: 5 };
  jest.mocked(pickDocuments).mockResolvedValueOnce([terms]);
  await sandbox.control('answer', { method: 'POST', path: '/messages/*', hold: true, times: 1 });
  const open = () => openForm('chat', undefined, 0, 'chat-3');
  const form = await open();
  await act(() => form.uploads().pickFiles());
  await form.settled(async () => (await sandbox.calls(CHAT)).length === 1);
  await form.close();
  const again = await open();
  await again.settled(() => again.uploads().items.length === 1);
  expect(again.states()).toEqual(['Terms.pdf failed']);
  jest.mocked(localCopy).mockRejectedValueOnce(new Error('Permission Denial'));
  await act(() => again.uploads().retry(again.uploads().items[0]!.id));
  await again.settled(() => again.files.length === 1);
  expect((await open()).states()).toEqual([]);
});

test.each([
  ['delivery', 'psd', '/messages/attachments/delivery'],
  ['project', 'png', '/jobs/attachments'],
] as const)('files of a %s go to their own place', async (purpose, ending, path) => {
  const form = await openForm(purpose);
  await form.add(`work.${ending}`);
  await form.settled(() => form.files.length === 1);
  expect(await sandbox.calls(`POST ${path}`)).toHaveLength(1);
  expect(Boolean(form.files[0]?.thumb_url)).toBe(purpose === 'project');
});

test('a photo from a camera behind which the app ended is there once, in its own conversation', async () => {
  await setItem('nuvel.camera_chat', '{"conversationId":"chat-1","openedAt":0}');
  const open = (chat: string) => openForm('chat', undefined, 0, chat);
  const other = await open('chat-2');
  const own = await open('chat-1');
  await own.settled(() => own.files.length === 1);
  await own.close();
  const again = await open('chat-1');
  await again.add('a.pdf');
  await again.settled(() => again.files.length === 1);
  expect([other.files, again.files.map((file) => file.filename)]).toEqual([[], ['a.pdf']]);
});
