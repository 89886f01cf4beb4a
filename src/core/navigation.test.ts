import { useNavStore } from './navigation';

const nav = () => useNavStore.getState();
const kinds = (tab: 'home' | 'browse') => nav().stacks[tab].map((entry) => entry.slug);

beforeEach(() => nav().resetAll());

test('a screen equal to the one on top is not pushed again', () => {
  nav().pushScreen('browse', { kind: 'service_detail', slug: 'a' });
  nav().pushScreen('browse', { kind: 'service_detail', slug: 'a', source: 'share' });
  nav().pushScreen('browse', { kind: 'service_detail', slug: 'b' });
  nav().pushScreen('browse', { kind: 'service_detail', slug: 'a' });
  expect(kinds('browse')).toEqual(['a', 'b', 'a']);
  expect(nav().activeTab).toBe('home');
});

test('back pops the tab, then goes home, then leaves the app', () => {
  nav().setActiveTab('browse');
  nav().pushScreen('browse', { kind: 'favorites' });
  expect([nav().hardwareBack(), nav().activeTab]).toEqual([true, 'browse']);
  expect([nav().hardwareBack(), nav().activeTab]).toEqual([true, 'home']);
  expect(nav().hardwareBack()).toBe(false);
});
