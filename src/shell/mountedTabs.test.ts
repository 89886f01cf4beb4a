import { type MountedTabs, mountedTabsReducer as reduce } from './mountedTabs';

const start: MountedTabs = { active: 'home', session: 'guest', tabs: ['home'], crashed: [] };

test('a visited tab keeps its pane, a crashed one loses it once it is left', () => {
  const visited = reduce(start, { visit: 'orders', session: 'guest' });
  const crashed = reduce(visited, { crashed: 'orders' });
  expect(crashed.tabs).toEqual(['home', 'orders']);
  const left = reduce(crashed, { visit: 'browse', session: 'guest' });
  expect(left.tabs).toEqual(['home', 'browse']);
  expect(reduce(left, { visit: 'orders', session: 'guest' }).tabs).toContain('orders');
});

test('another person starts with the tab they see alone', () => {
  const visited = reduce(start, { visit: 'inbox', session: 'guest' });
  expect(reduce(visited, { visit: 'inbox', session: 'nour' }).tabs).toEqual(['inbox']);
});
