import { useNavStore } from './navigation';
import { returnToScreen } from './openScreen';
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

test('a screen gives way to another one also below what was opened since', () => {
  const browse = (kind: 'my_services' | 'create_service' | 'notifications') =>
    nav().pushScreen('browse', { kind });
  browse('my_services');
  browse('create_service');
  const form = nav().stacks.browse.at(-1)!;
  browse('notifications');
  nav().setActiveTab('home');
  expect(nav().replaceScreen(form, { kind: 'edit_service', id: 'a' })).toBe(true);
  expect(browsed()).toEqual(['my_services:', 'edit_service:a', 'notifications:']);
  expect(nav().replaceScreen(form, { kind: 'favorites' })).toBe(false);

  // What lies below already isn't put there twice.
  expect(nav().replaceScreen(nav().stacks.browse[1]!, { kind: 'my_services' })).toBe(true);
  expect(browsed()).toEqual(['my_services:', 'notifications:']);
});

test('an open screen is gone back to, wherever it lies', () => {
  const contract = { kind: 'contract_detail', id: 'c' } as const;
  expect(returnToScreen(contract)).toBe(false);
  nav().pushScreen('browse', { kind: 'contracts' });
  nav().pushScreen('browse', { ...contract });
  nav().pushScreen('browse', { kind: 'receipt', id: 'r' });
  nav().setActiveTab('home');
  expect(returnToScreen(contract)).toBe(true);
  expect([nav().activeTab, browsed()]).toEqual(['browse', ['contracts:', 'contract_detail:c']]);
});

test('back pops the tab, then goes home, then leaves the app', () => {
  nav().setActiveTab('browse');
  nav().pushScreen('browse', { kind: 'favorites' });
  expect([nav().hardwareBack(), nav().activeTab]).toEqual([true, 'browse']);
  expect([nav().hardwareBack(), nav().activeTab]).toEqual([true, 'home']);
  expect(nav().hardwareBack()).toBe(false);
});
