import { act, renderHook, waitFor } from '@testing-library/react-native';
import { markOffline, markOnline } from '@/core/connectivity';
import { forgetSession } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import type { ServiceCard } from '@/core/records/services';
import { useAuthStore } from '@/core/session/authStore';
import { dropSellerFromLists } from '@/discover/moderation/blockedSellers';
import { markHomeDrawn } from '@/shell/state/homeDrawn';
import { clearSavedContent, peekSavedRail, saveRail } from './savedRails';
import { useRail } from './useRail';

const card = (id: string, sellerId = 'seller') =>
  ({ id, slug: id, title: id, freelancer: { id: sellerId } }) as ServiceCard;

/** A server whose answers the test gives when it wants. */
function slowServer() {
  const asked: { answer: (cards: ServiceCard[]) => void; fail: () => void }[] = [];
  const load = () =>
    new Promise<ServiceCard[]>((answer, reject) => {
      asked.push({ answer, fail: () => reject(new Error('no connection')) });
    });
  // What has failed rests for a second before it is asked for again.
  const isAsked = (times: number) =>
    waitFor(() => expect(asked).toHaveLength(times), { timeout: 5000 });
  return { asked, load, isAsked };
}
const showRail = (load: () => Promise<ServiceCard[]>) =>
  renderHook(() => useRail('home.featured', load));
const idsOf = (cards: ServiceCard[] | null | undefined) => cards?.map(({ id }) => id);

function endSession() {
  clearSavedContent();
  forgetSession();
  useAuthStore.setState({ user: null });
}
beforeAll(markHomeDrawn);
beforeEach(endSession);

test('the saved copy shows at once and stays when the server fails; a live answer replaces it', async () => {
  saveRail('home.featured', 'guest', [card('saved')]);
  const { asked, load, isAsked } = slowServer();
  const { result, unmount } = await showRail(load);
  expect(idsOf(result.current)).toEqual(['saved']);
  await isAsked(1);
  await act(async () => asked[0]?.fail());
  expect(idsOf(result.current)).toEqual(['saved']);

  // The connection is back: the rail asks again by itself.
  await act(async () => {
    markOffline();
    markOnline();
  });
  await isAsked(2);
  await act(async () => asked[1]?.answer([card('live')]));
  expect(idsOf(result.current)).toEqual(['live']);
  expect(idsOf(peekSavedRail('home.featured', 'guest'))).toEqual(['live']);

  // Shown again soon after, it needs no request.
  await unmount();
  const again = await showRail(load);
  expect(idsOf(again.result.current)).toEqual(['live']);
  expect(asked).toHaveLength(2);
});

test('without a copy the rail waits, and is empty after a failure', async () => {
  const { asked, load } = slowServer();
  const { result } = await showRail(load);
  expect(result.current).toBeNull();
  await act(async () => asked[0]?.fail());
  expect(result.current).toEqual([]);
});

test('an answer from before a change of account is neither shown nor saved', async () => {
  useAuthStore.setState({ user: { id: '1' } as User });
  const { asked, load } = slowServer();
  const { result } = await showRail(load);
  await act(async () => {
    endSession();
    useAuthStore.setState({ user: { id: '2' } as User });
  });
  await act(async () => asked[0]?.answer([card('of the first')]));
  expect(result.current).toBeNull();
  expect(peekSavedRail('home.featured', 'u:2')).toBeUndefined();

  await act(async () => asked[1]?.answer([card('of the second')]));
  expect(idsOf(result.current)).toEqual(['of the second']);
  expect(idsOf(peekSavedRail('home.featured', 'u:2'))).toEqual(['of the second']);
});

test('the cards of a seller who was blocked go, also from the saved copy', async () => {
  const { asked, load } = slowServer();
  const { result } = await showRail(load);
  await act(async () => asked[0]?.answer([card('a', 'rude'), card('b', 'kind')]));
  await act(async () => dropSellerFromLists('rude'));
  expect(idsOf(result.current)).toEqual(['b']);
  expect(idsOf(peekSavedRail('home.featured', 'guest'))).toEqual(['b']);
});
