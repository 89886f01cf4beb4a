import { allKeys, getItem, removeItems, setItem } from '@/device/keyValue';
import { syncLocaleToServer } from './accountLocale';

const mockUpdateLocale = jest.fn();
const mockSetNextDirection = jest.fn();
jest.mock('@/core/api/usersApi', () => ({
  usersApi: { updateLocale: (locale: string) => mockUpdateLocale(locale) },
}));
jest.mock('@/device/direction', () => ({
  isRtl: true,
  setNextDirection: (rtl: boolean) => mockSetNextDirection(rtl),
}));

beforeEach(async () => {
  await removeItems(await allKeys());
  mockUpdateLocale.mockReset().mockResolvedValue(undefined);
  mockSetNextDirection.mockReset();
});

const CHOSE_ARABIC = { 'nuvel.locale': 'ar', 'nuvel.locale_chosen': '1' };
const SYNCED = 'nuvel.locale_synced:u1';

test.each([
  ['a choice on this device goes to the account', CHOSE_ARABIC, 'en', ['ar'], 'ar', 'ar', []],
  [
    'an account that knows it hears nothing',
    { ...CHOSE_ARABIC, [SYNCED]: 'ar' },
    'en',
    [],
    'ar',
    'ar',
    [],
  ],
  [
    'without a choice the account’s language is next',
    { 'nuvel.locale': 'ar' },
    'en',
    [],
    'en',
    'en',
    [false],
  ],
  ['the same language turns nothing', { 'nuvel.locale': 'ar' }, 'ar', [], 'ar', 'ar', []],
  ['an unknown language changes nothing', {}, 'ku', [], null, null, []],
])('%s', async (_rule, stored, accountLocale, sent, preference, synced, turned) => {
  for (const [key, value] of Object.entries(stored)) await setItem(key, value);
  await syncLocaleToServer('u1', accountLocale);
  expect(mockUpdateLocale.mock.calls.flat()).toEqual(sent);
  expect(mockSetNextDirection.mock.calls.flat()).toEqual(turned);
  expect(await getItem('nuvel.locale')).toBe(preference);
  expect(await getItem(SYNCED)).toBe(synced);
});

test('a failed update is sent again at the next sign-in', async () => {
  await setItem('nuvel.locale_chosen', '1');
  mockUpdateLocale.mockRejectedValueOnce(new Error('offline'));
  await syncLocaleToServer('u1', 'en');
  expect(await getItem(SYNCED)).toBeNull();
  await syncLocaleToServer('u1', 'en');
  expect(await getItem(SYNCED)).toBe('ar');
  expect(mockUpdateLocale).toHaveBeenCalledTimes(2);
});
