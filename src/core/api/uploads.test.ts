import { jobsApi } from './jobsApi';
import { messagesApi } from './messagesApi';
import { testSandbox } from './testSandbox';
import { uploadImageMultipart, uploadPercent } from './uploads';

// Node has no files of the phone's kind; the form and its way to the server are the real ones.
jest.mock('@/device/upload', () => ({
  ...jest.requireActual('@/device/upload'),
  appendFile: async (form: FormData, field: string, file: { type: string; name: string }) =>
    form.append(field, new Blob(['picture'.repeat(1000)], { type: file.type }), file.name),
}));

const sandbox = testSandbox();
beforeAll(() => sandbox.signIn('buyer@nuvel.test'));

test('a picture without a name gets one, its fields follow it, and progress ends at the whole', async () => {
  const onProgress = jest.fn();
  const { data } = await uploadImageMultipart(
    '/messages/attachments',
    { uri: 'file:///picked', type: 'image/png', fileName: undefined },
    'chat',
    onProgress,
    { purpose: 'chat' },
  );
  expect(data).toMatchObject({
    filename: 'chat.png',
    mime_type: 'image/png',
    size_bytes: 7000,
  });
  expect(onProgress).toHaveBeenLastCalledWith(100);
});

test.each([
  ['/messages/attachments', messagesApi.uploadAttachment],
  ['/jobs/attachments', jobsApi.uploadAttachment],
])('a file is not there while %s does not say where', async (path, upload) => {
  await sandbox.control('answer', { method: 'POST', path, status: 200, body: {}, times: 1 });
  const picked = { uri: 'file:///picked', type: 'image/png', fileName: 'a.png' };
  await expect(upload(picked)).rejects.toMatchObject({ code: 'ERR_BAD_RESPONSE' });
});

test('percents stay within what can be true', () => {
  const cases: [number, number | undefined][] = [
    [50, 0],
    [1, undefined],
    [150, 100],
    [1, 3],
  ];
  expect(cases.map(([loaded, total]) => uploadPercent(loaded, total))).toEqual([
    null,
    null,
    100,
    33,
  ]);
});
