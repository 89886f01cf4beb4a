import AsyncStorage from '@react-native-async-storage/async-storage';
import {
  countsAskedNow,
  parseUnreadCount,
  seedBadgesFromDevice,
  useUnreadStore,
} from './unreadBadges';

const unread = () => useUnreadStore.getState();

beforeEach(async () => {
  unread().reset();
  await AsyncStorage.clear();
});

test.each([
  [3, 3],
  [-1, null],
  [2.5, null],
  [' 7 ', 7],
  ['0012', 12],
  ['1234567890', null],
  ['1e3', null],
  ['٣', null],
  [null, null],
])('push data %p counts %p', (value, count) => {
  expect(parseUnreadCount(value)).toBe(count);
});

test('a count that the running app has set wins over the stored one', async () => {
  await AsyncStorage.setItem('nuvel.unread_notifications', '9');
  await AsyncStorage.setItem('nuvel.unread_messages', '4');
  const seeding = seedBadgesFromDevice();
  unread().setNotifications(2);
  await seeding;
  expect(unread()).toMatchObject({ notifications: 2, messages: 4, ordersAction: 0 });
});

test('an answer never replaces what was asked for, or done, after its question', async () => {
  const first = countsAskedNow();
  const second = countsAskedNow();
  second({ messages: 2, notifications: 6 });
  first({ messages: 9, ordersAction: 1 });
  expect(unread()).toMatchObject({ messages: 2, notifications: 6, ordersAction: 1 });

  const beforeReading = countsAskedNow();
  unread().decrementNotifications();
  beforeReading({ messages: 3, notifications: 6 });
  expect(unread()).toMatchObject({ messages: 3, notifications: 5 });
  countsAskedNow()({ notifications: 0, messages: null });
  expect(unread()).toMatchObject({ messages: 3, notifications: 0 });
});
