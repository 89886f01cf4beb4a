import { useAuthStore } from '@/core/session/authStore';
import { onLink } from '@/device/links';
import { handleUrl, openInitialUrl } from './incomingLinks';

let mockArrived: string | null = null;
let mockTell = () => {};
jest.mock('@/device/arrivals', () => ({
  arrivals: () => ({
    takeLink: () => {
      const link = mockArrived;
      mockArrived = null;
      return link;
    },
  }),
}));
jest.mock('react-native/Libraries/Linking/Linking', () => ({
  __esModule: true,
  default: {
    addEventListener: (_name: string, listener: () => void) => {
      mockTell = listener;
      return { remove: () => {} };
    },
  },
}));

test('each link opens once, however often the screen is built anew', async () => {
  const opened: string[] = [];
  const open = (url: string) => opened.push(url);
  const build = async (restored = false) => {
    await openInitialUrl(Promise.resolve(restored), open);
    onLink(open);
  };

  mockArrived = 'nuvel://orders';
  await build();
  await build();
  expect(opened).toEqual(['nuvel://orders']);

  mockArrived = 'nuvel://inbox';
  mockTell();
  await build();
  expect(opened).toEqual(['nuvel://orders', 'nuvel://inbox']);

  // It came while there was no screen; the phone may tell of it once more.
  mockArrived = 'nuvel://home';
  await build();
  mockTell();
  expect(opened.slice(2)).toEqual(['nuvel://home']);

  mockArrived = 'nuvel://browse';
  await build(true);
  await build();
  expect(opened).toHaveLength(3);
});

test.each([
  ['https://nuvel.example/s/welcome1', 'web_fallback'],
  ['https://nuvel.example/services/logo', 'service_detail'],
  ['https://elsewhere.example/s/welcome1', undefined],
])('%s is followed as %s', (url, kind) => {
  useAuthStore.getState().clearPendingDeepLink();
  handleUrl(url);
  expect(useAuthStore.getState().pendingDeepLink?.kind).toBe(kind);
});
