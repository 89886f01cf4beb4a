import deviceLibrary from '@react-native-async-storage/async-storage';
import type { Category, ServiceCard } from '@/core/records/services';
import * as deviceStorage from '@/device/keyValue';
import type * as SavedRails from './savedRails';

const { getItem, removeItems, setItem } = deviceStorage;
const FEATURED_KEY = 'nuvel.saved.v1.home.featured';
const DAY_MS = 86_400_000;
const NOW = 1_800_000_000_000;

const logo = {
  id: 's1',
  slug: 'logo',
  title: 'شعار',
  freelancer: { id: 'u1', is_online: true },
} as ServiceCard;
const design = { id: 'c1', slug: 'design', name_ar: 'تصميم', name_en: 'Design' } as Category;

/** The module as a newly started app has it; the device's storage stays. */
function startApp(): typeof SavedRails {
  jest.resetModules();
  jest.doMock('@react-native-async-storage/async-storage', () => ({ default: deviceLibrary }));
  jest.doMock('@/device/keyValue', () => deviceStorage);
  return require('./savedRails');
}
const store = (entry: object) => setItem(FEATURED_KEY, JSON.stringify(entry));

beforeEach(() => removeItems([FEATURED_KEY]));

test('what a rail showed is there at the next start, with every seller offline', async () => {
  startApp().saveRail('home.featured', 'guest', [logo], undefined, NOW);
  const app = startApp();
  expect(app.peekSavedRail('home.featured', 'guest', NOW)).toBeUndefined();
  await app.preloadSavedContent();
  expect(app.peekSavedRail('home.featured', 'guest', NOW)).toEqual([
    { ...logo, freelancer: { id: 'u1', is_online: false } },
  ]);
});

test.each<[string, string | null, boolean]>([
  ['whole', JSON.stringify({ savedAt: 1, viewer: 'guest', data: [design] }), true],
  ['empty', JSON.stringify({ savedAt: 1, viewer: 'guest', data: [] }), true],
  ['nothing', null, false],
  ['no JSON', '{"savedAt":1', false],
  ['a list', '[]', false],
  ['no time', JSON.stringify({ savedAt: null, viewer: 'guest', data: [] }), false],
  ['no viewer', JSON.stringify({ savedAt: 1, data: [] }), false],
  ['no items', JSON.stringify({ savedAt: 1, viewer: 'guest', data: {} }), false],
  ['null as an item', JSON.stringify({ savedAt: 1, viewer: 'guest', data: [design, null] }), false],
  [
    'an item without its English name',
    JSON.stringify({ savedAt: 1, viewer: 'guest', data: [{ ...design, name_en: undefined }] }),
    false,
  ],
])('an entry is taken whole or not at all: %s', (_name, text, accepted) => {
  expect(startApp().parseSavedEntry('home.categories', text) !== null).toBe(accepted);
});

test.each([
  ['a day old', -DAY_MS, true],
  ['older than a day', -DAY_MS - 1, false],
  ['five minutes ahead', 300_000, true],
  ['further ahead', 300_001, false],
])('an entry %s', async (_name, offset, shown) => {
  await store({ savedAt: NOW + offset, viewer: 'guest', data: [logo] });
  const app = startApp();
  await app.preloadSavedContent();
  expect(app.peekSavedRail('home.featured', 'guest', NOW) !== undefined).toBe(shown);
  expect((await getItem(FEATURED_KEY)) !== null).toBe(shown);
});

test("one person's copy is not shown to another, and stays for its owner", async () => {
  await store({ savedAt: NOW, viewer: 'u:1', data: [logo] });
  const app = startApp();
  await app.preloadSavedContent();
  expect(app.peekSavedRail('home.featured', 'u:2', NOW)).toBeUndefined();
  expect(app.peekSavedRail('home.featured', 'guest', NOW)).toBeUndefined();
  expect(app.peekSavedRail('home.featured', 'u:1', NOW)).toEqual([logo]);
});

test('a live answer that comes during the start-up read wins over the older copy', async () => {
  await store({ savedAt: NOW, viewer: 'guest', data: [logo] });
  const app = startApp();
  const read = app.preloadSavedContent();
  app.saveRail('home.featured', 'guest', [], undefined, NOW);
  await read;
  expect(app.peekSavedRail('home.featured', 'guest', NOW)).toEqual([]);
});

test('a sign-out drops what is being read, and what was asked for before it', async () => {
  await store({ savedAt: NOW, viewer: 'u:1', data: [logo] });
  const app = startApp();
  const read = app.preloadSavedContent();
  const askedIn = app.savedContentGeneration();
  app.clearSavedContent();
  await read;
  app.saveRail('home.featured', 'u:1', [logo], askedIn, NOW);
  expect(app.peekSavedRail('home.featured', 'u:1', NOW)).toBeUndefined();
  expect(await getItem(FEATURED_KEY)).toBeNull();
});
