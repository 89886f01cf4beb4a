const mockStored = new Map<string, string>();
let mockStartLink = '';
jest.mock('react-native/Libraries/Linking/Linking', () => ({
  __esModule: true,
  default: { getInitialURL: async () => mockStartLink },
}));
jest.mock('./keyValue', () => ({
  getItem: async (key: string) => mockStored.get(key) ?? null,
  setItem: async (key: string, value: string) => void mockStored.set(key, value),
  removeItem: async (key: string) => void mockStored.delete(key),
}));

const ORDER = 'nuvel://orders/0b8e3c86-2f6e-4f0a-9d7e-0a1b2c3d4e5f';

/** Each call is a new run of the app's code. */
function startApp(): typeof import('./links') {
  let links: typeof import('./links') | undefined;
  jest.isolateModules(() => {
    links = require('./links');
  });
  return links!;
}

beforeEach(() => {
  mockStored.clear();
  mockStartLink = ORDER;
});
afterEach(() => jest.useRealTimers());

test('a restart repeats the start link unless it was forgotten, and forgetting holds for one start', async () => {
  expect(await startApp().startLink()).toBe(ORDER);
  const restarted = startApp();
  expect(await restarted.startLink()).toBe(ORDER);
  await restarted.forgetStartLink();
  expect(await startApp().startLink()).toBeNull();
  expect(await startApp().startLink()).toBe(ORDER);
});

test('another link after a forgotten one opens', async () => {
  await startApp().forgetStartLink();
  mockStartLink = 'nuvel://inbox';
  expect(await startApp().startLink()).toBe('nuvel://inbox');
});

test('a restart that never happened does not cost a later start its link', async () => {
  jest.useFakeTimers({ now: 0 });
  await startApp().forgetStartLink();
  jest.setSystemTime(120000);
  expect(await startApp().startLink()).toBe(ORDER);
});
