import * as SecureStore from 'expo-secure-store';
import { getItem, setItem } from '@/device/keyValue';
import type { User } from '../records/account';
import { BOOT_USER_KEY, loadBootUser, saveBootUser } from './account';
import { getOrCreateDeviceId } from './deviceId';
import { accessTokenTtlSeconds } from './tokenStore';

const MAX_AGE_MS = 14 * 24 * 60 * 60 * 1000;
const CLOCK_SLACK_MS = 5 * 60 * 1000;

test('the device has one id, even while it can’t be stored', async () => {
  const store = jest.spyOn(SecureStore, 'setItemAsync');
  store.mockRejectedValueOnce(new Error('locked'));
  const [id, same] = await Promise.all([getOrCreateDeviceId(), getOrCreateDeviceId()]);
  expect(id).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
  expect(same).toBe(id);
  expect(await SecureStore.getItemAsync('nuvel.device_id')).toBeNull();

  expect(await getOrCreateDeviceId()).toBe(id);
  expect(await SecureStore.getItemAsync('nuvel.device_id')).toBe(id);
});

test('the last account is shown again for two weeks, whatever the clock did', async () => {
  const user = { id: 'u1', username: 'zainab' } as User;
  await saveBootUser(user);
  const { savedAt } = JSON.parse((await getItem(BOOT_USER_KEY)) ?? '');
  expect(await loadBootUser()).toEqual(user);
  expect(await loadBootUser(savedAt + MAX_AGE_MS)).toEqual(user);
  expect(await loadBootUser(savedAt + MAX_AGE_MS + 1)).toBeNull();
  expect(await loadBootUser(savedAt - CLOCK_SLACK_MS)).toEqual(user);
  expect(await loadBootUser(savedAt - CLOCK_SLACK_MS - 1)).toBeNull();
});

test.each([
  'not JSON',
  'null',
  '{"savedAt":1}',
  JSON.stringify({ savedAt: Date.now(), user: { id: 7, username: 'zainab' } }),
  JSON.stringify({ savedAt: Date.now(), user: { id: 'u1' } }),
])('a damaged record is no account: %s', async (record) => {
  await setItem(BOOT_USER_KEY, record);
  expect(await loadBootUser()).toBeNull();
});

test('a token tells how long it lives, when it can be read', () => {
  const token = (payload: string) => `a.${Buffer.from(payload).toString('base64url')}.c`;
  const now = 1_000_000;
  expect(accessTokenTtlSeconds(token('{"exp":1060.5,"name":"زينب؟"}'), now)).toBe(60.5);
  expect(accessTokenTtlSeconds(token('{"exp":940}'), now)).toBe(-60);
  const unreadable = [token('{"exp":"1060"}'), token('[]'), token('no JSON'), 'a.b', 'a.b.c.d', ''];
  expect(unreadable.map((text) => accessTokenTtlSeconds(text, now))).toEqual(
    unreadable.map(() => null),
  );
});
