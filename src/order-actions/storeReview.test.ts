import type { DistributionInfo } from '@/device/distribution';
import { maybeAskForReview, shouldAskForReview } from './storeReview';

const mockStored = new Map<string, string>();
const mockPrompt = jest.fn(async () => true);
let mockAvailable = true;
let mockInstall: DistributionInfo = {};
jest.mock('@/device/keyValue', () => ({
  getItem: async (key: string) => mockStored.get(key) ?? null,
  setItem: async (key: string, value: string) => void mockStored.set(key, value),
}));
jest.mock('@/device/storeReview', () => ({
  storeReviewAvailable: async () => mockAvailable,
  requestStoreReview: () => mockPrompt(),
}));
jest.mock('@/device/distribution', () => ({ distributionInfo: () => mockInstall }));

const COUNT = 'nuvel.in_app_review.count';
const LAST = 'nuvel.in_app_review.last_ask';
const DAY_MS = 86_400_000;

beforeEach(() => {
  mockStored.clear();
  mockPrompt.mockReset().mockResolvedValue(true);
  mockAvailable = true;
  mockInstall = { installer: 'com.android.vending' };
});

test('the store asks at most three times, ninety days apart', async () => {
  expect(await maybeAskForReview()).toBe(true);
  expect(await maybeAskForReview()).toBe(false);
  const first = Number(mockStored.get(LAST));
  expect(await shouldAskForReview(first + 90 * DAY_MS - 1)).toBe(false);
  expect(await shouldAskForReview(first + 90 * DAY_MS)).toBe(true);
  mockStored.set(COUNT, '3');
  expect(await shouldAskForReview(first + 900 * DAY_MS)).toBe(false);
  expect(mockPrompt).toHaveBeenCalledTimes(1);
});

test.each<[what: string, install: DistributionInfo, available: boolean]>([
  ['another store', { installer: 'com.huawei.appmarket' }, true],
  ['no store', { installer: null }, true],
  ['a phone without the prompt', { installer: 'com.android.vending' }, false],
])('%s is never asked, and nothing is counted', async (_what, install, available) => {
  mockInstall = install;
  mockAvailable = available;
  expect(await maybeAskForReview()).toBe(false);
  expect(mockStored.size).toBe(0);
});

test('a prompt that fails counts as well', async () => {
  mockPrompt.mockRejectedValue(new Error('no store'));
  expect(await maybeAskForReview()).toBe(false);
  expect(mockStored.get(COUNT)).toBe('1');
});
