import { filesApi } from '@/core/api/filesApi';
import { forgetSession } from '@/core/personalMemory';
import { attachmentImageUrl, attachmentPreviewUri, isInlineImage } from './attachmentLinks';
import { pickedPhotoName } from './photoNames';

const ask = jest.spyOn(filesApi, 'getAttachmentLink');
const privateFile = (name: string) => `https://any.example/uploads/attachments/${name}?x=1`;
const NOW = 1_800_000_000_000;

beforeEach(() => {
  void forgetSession();
  ask.mockReset();
  let count = 0;
  ask.mockImplementation(async (name) => {
    count += 1;
    return { url: `https://files.example/${name}/${count}`, expires_in: 600 };
  });
});

test('a signed link is used again until a minute before it ends', async () => {
  const first = await attachmentImageUrl(privateFile('a.png'), NOW);
  expect(await attachmentImageUrl(privateFile('a.png'), NOW + 539_000)).toBe(first);
  expect(await attachmentImageUrl(privateFile('a.png'), NOW + 540_000)).not.toBe(first);
  expect(ask).toHaveBeenCalledTimes(2);
});

test('the link written longest ago makes room, and a failure is not kept', async () => {
  for (let i = 0; i <= 200; i++) await attachmentImageUrl(privateFile(`${i}.png`), NOW);
  ask.mockClear();
  await attachmentImageUrl(privateFile('1.png'), NOW);
  expect(ask).not.toHaveBeenCalled();
  ask.mockRejectedValueOnce(new Error('offline'));
  await expect(attachmentImageUrl(privateFile('0.png'), NOW)).rejects.toThrow('offline');
  expect(await attachmentImageUrl(privateFile('0.png'), NOW)).toContain('0.png');
});

test('a link that was asked for before a sign-out is not there for the next person', async () => {
  const asked = attachmentImageUrl(privateFile('a.png'), NOW);
  void forgetSession();
  await asked;
  await attachmentImageUrl(privateFile('a.png'), NOW);
  expect(ask).toHaveBeenCalledTimes(2);
});

test('only private files need a link, and have a smaller form', async () => {
  const open = await attachmentImageUrl('/uploads/services/x.jpg');
  expect(open).toMatch(/^https:\/\/.+\/uploads\/services\/x\.jpg$/);
  expect(ask).not.toHaveBeenCalled();
  expect(attachmentPreviewUri('/uploads/services/x.jpg', open)).toBe(open);
  expect(attachmentPreviewUri(privateFile('a'), 'https://f/a?s=1')).toBe('https://f/a?s=1&v=t');
});

test.each([
  ['image/heic', 'a.png', false],
  ['image/PNG; x=1', 'a.txt', true],
  ['', 'scan.PNG', true],
  ['', 'scan.HEIC', false],
])('type “%s”, name %s: shown as a picture %s', (mime_type, filename, expected) => {
  expect(isInlineImage({ mime_type, filename })).toBe(expected);
});

test.each([
  [{ type: 'image/PNG', fileName: 'x.jpg' }, 3, 'photo-2026-03-07-3.png'],
  [{ fileName: 'IMG.JPEG' }, 1.7, 'photo-2026-03-07-1.jpg'],
  [{}, 0, 'photo-2026-03-07-1.jpg'],
])('the photo %j is called by its day and place', (photo, index, expected) => {
  expect(pickedPhotoName(photo, index, new Date(2026, 2, 7, 23, 59))).toBe(expected);
});
