import { renderHook } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import type { Message } from '@/core/records/messages';
import { useSpokenNews } from './useSpokenNews';

const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
const heard = () => announce.mock.calls.splice(0).map(([words]) => words);

const people = { me: 'Sara', other: 'Maryam', agent: 'Huda' };
const message = (id: string, from: keyof typeof people, content = id) =>
  ({
    id,
    content,
    sender: { id: from, username: from, first_name: people[from], last_name: '' },
    sender_role: from === 'agent' ? 'admin' : 'client',
  }) as Message;

test('a screen reader hears what others write, once, and who they are', async () => {
  const old = message('Hello', 'other');
  const view = await renderHook((rows: Message[]) => useSpokenNews(rows, 'me'), {
    initialProps: [old],
  });
  expect(heard()).toEqual([]);

  const news = [message('Are you there?', 'other'), message('file', 'agent', '(attachment)')];
  await view.rerender([old, ...news]);
  expect(heard()).toEqual(['Maryam: Are you there?', 'Nuvel Support: (attachment)']);

  // Earlier ones that are loaded, and one's own, whose id changes once it is sent.
  await view.rerender([message('First', 'other'), old, ...news]);
  await view.rerender([old, ...news, message('temp-1', 'me')]);
  await view.rerender([old, ...news, message('m9', 'me')]);
  expect(heard()).toEqual([]);
});
