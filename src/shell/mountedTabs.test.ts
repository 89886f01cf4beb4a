import { renderHook } from '@testing-library/react-native';
import type { TabId } from '@/core/navigation';
import { useMountedTabs } from './mountedTabs';

test('a visited tab keeps its pane, but another person starts with the one they see alone', async () => {
  const hook = ([active, session]: [TabId, string]) => useMountedTabs(active, session);
  const { result, rerender } = await renderHook(hook, { initialProps: ['home', 'guest'] });
  await rerender(['orders', 'guest']);
  await rerender(['home', 'guest']);
  expect(result.current).toEqual(['home', 'orders']);
  await rerender(['home', 'nour']);
  expect(result.current).toEqual(['home']);
});
