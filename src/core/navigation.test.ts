import { useNavStore } from './navigation';
import { screenIdentity } from './pushedScreens';

const nav = () => useNavStore.getState();
const browsed = () => nav().stacks.browse.map(screenIdentity);

beforeEach(() => nav().resetAll());

test('a screen equal to the one on top is not pushed again', () => {
  nav().pushScreen('browse', { kind: 'service_detail', slug: 'a' });
  nav().pushScreen('browse', { kind: 'service_detail', slug: 'a', source: 'share' });
  nav().pushScreen('browse', { kind: 'service_detail', slug: 'b' });
  nav().pushScreen('browse', { kind: 'service_detail', slug: 'a' });
  const [a, b] = ['service_detail:a', 'service_detail:b'];
  expect(browsed()).toEqual([a, b, a]);
  expect(nav().activeTab).toBe('home');
});

test('back pops the tab, then goes home, then leaves the app', () => {
  nav().setActiveTab('browse');
  nav().pushScreen('browse', { kind: 'favorites' });
  expect([nav().hardwareBack(), nav().activeTab]).toEqual([true, 'browse']);
  expect([nav().hardwareBack(), nav().activeTab]).toEqual([true, 'home']);
  expect(nav().hardwareBack()).toBe(false);
});
