import { act, renderHook, waitFor } from '@testing-library/react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { testSandbox } from '@/core/api/testSandbox';
import type { Service } from '@/core/records/services';
import { useOwnService } from '../ownService';
import { addPicture, movePicture, removePicture } from './pictureWrites';
import { moveImage, screenPickedAssets, uploadServiceImages } from './serviceImages';

// Node has no files of the phone's kind; the form and its way to the server are the real ones.
jest.mock('@/device/upload', () => ({
  ...jest.requireActual('@/device/upload'),
  appendFile: async (form: FormData, field: string, file: { type: string; name: string }) =>
    form.append(field, new Blob(['picture'], { type: file.type }), file.name),
}));

const sandbox = testSandbox();
let shown: Service;
beforeEach(async () => {
  await sandbox.reset();
  await sandbox.signIn('seller@nuvel.test');
  shown = await load();
});

const load = async () =>
  (await servicesApi.listMyServices()).find(({ slug }) => slug === 'restaurant-booking-page')!;
const photo = { uri: 'file:///picked', type: 'image/jpeg', fileName: 'a.jpg' };
const nothing = () => {};

/** The server does its work, and nobody hears of it. */
const lose = (method: string, path = `/services/${shown.id}/images*`) =>
  sandbox.control('answer', { method, path, drop: true, after: true, times: 1 });
/** Nobody can tell how the service stands. */
const keepSilent = (silent: boolean) =>
  sandbox.control('answer', {
    method: 'GET',
    path: '/services/my',
    status: 403,
    times: silent ? undefined : 0,
  });

test('of a new listing no picture is sent twice after a lost answer', async () => {
  await lose('POST');
  const all = await uploadServiceImages(shown.id, [photo, photo], nothing);
  expect(all).toMatchObject({ uploaded: 2, firstError: null });
});

test('an answer that tells nothing is taken for no service', async () => {
  const path = `/services/${shown.id}/images`;
  await sandbox.control('answer', { method: 'POST', path, after: true, body: {}, times: 1 });
  const { service } = await uploadServiceImages(shown.id, [photo], nothing);
  expect(service).toMatchObject({ title: shown.title, images: [expect.any(String)] });
});

test('nor is the next one taken for it while nobody can tell', async () => {
  await lose('POST');
  await keepSilent(true);
  const all = await uploadServiceImages(shown.id, [photo, photo, photo], (index) => {
    if (index === 1) void keepSilent(false);
  });
  expect(all.uploaded).toBe(3);
});

test('nor is one overlooked after another that never arrived', async () => {
  const path = `/services/${shown.id}/images`;
  await sandbox.control('answer', { method: 'POST', path, drop: true, times: 1 });
  await lose('POST');
  const all = await uploadServiceImages(shown.id, [photo, photo], nothing);
  expect(all.uploaded).toBe(1);
});

test('one that is refused holds up no other', async () => {
  await sandbox.control('answer', {
    method: 'POST',
    path: `/services/${shown.id}/images`,
    status: 413,
    times: 1,
  });
  const some = await uploadServiceImages(shown.id, [photo, photo, photo], nothing);
  expect(some).toMatchObject({ uploaded: 2, firstError: expect.stringMatching(/حجم|bigger/) });
  expect((await load()).images).toEqual(some.service?.images);
});

test('after a removal that nobody answered, the next press does not hit the neighbour', async () => {
  const { service } = await uploadServiceImages(shown.id, [photo, photo, photo], nothing);
  const [first, second, third] = service!.images;
  await lose('DELETE');
  await keepSilent(true);
  await expect(removePicture(service!, first!)).rejects.toThrow();
  await expect(removePicture(service!, first!)).rejects.toThrow();
  await keepSilent(false);
  await removePicture(service!, first!);
  const left = await load();
  expect(left.images).toEqual([second, third]);
  await removePicture(left, third!);
  expect((await load()).images).toEqual([second]);
});

test('a move that got through unheard is not made again', async () => {
  const { service } = await uploadServiceImages(shown.id, [photo, photo, photo], nothing);
  const [first, second, third] = service!.images;
  await lose('PUT');
  await keepSilent(true);
  await expect(movePicture(service!, third!, -1)).rejects.toThrow();
  await keepSilent(false);
  await movePicture(service!, third!, -1);
  expect((await load()).images).toEqual([first, third, second]);
});

test('a refusal because pictures were changed elsewhere brings those that are there', async () => {
  const { service } = await uploadServiceImages(shown.id, [photo, photo, photo], nothing);
  const [, second, third] = service!.images;
  const { result } = await renderHook(() => useOwnService(shown.id));
  await waitFor(() => expect(result.current.value?.images).toHaveLength(3));
  await servicesApi.removeServiceImage(shown.id, 0);
  await act(() => expect(movePicture(service!, third!, -1)).rejects.toThrow());
  expect(result.current.value?.images).toEqual([second, third]);
});

test('a new picture whose answer was lost is found once the line is back', async () => {
  await lose('POST');
  await sandbox.control('answer', { method: 'GET', path: '/services/my', drop: true, times: 1 });
  const after = await addPicture(shown, photo, nothing);
  expect(after.images).toHaveLength(1);
});

test('pictures that are too small are left out, and the first of them is named', () => {
  const sized = (width?: number, height?: number) => ({ ...photo, width, height });
  const [wide, small, square, unknown] = [
    sized(1600, 900),
    sized(600, 400),
    sized(800, 800),
    sized(),
  ];
  const pick = screenPickedAssets([wide, small, sized(500, 300), square, unknown], 2);
  expect(pick.images).toEqual([wide, square]);
  expect(pick.tooSmall).toMatch(/600|٦٠٠/);
  expect(screenPickedAssets([unknown], 5)).toEqual({ images: [unknown], tooSmall: null });
});

test.each([
  [2, 0, 'cab'],
  [0, 9, 'bca'],
  [3, 0, 'abc'],
])('from %d to %d', (from, to, moved) => {
  expect(moveImage([...'abc'], from, to).join('')).toBe(moved);
});
