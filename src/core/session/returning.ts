import { getItem, removeItem, setItem } from '@/device/keyValue';
import { useNavStore } from '../navigation';
import { forgetSession, forgetUnsentWork, onOwnerGone } from '../personalMemory';
import { quietly } from './neighbours';

/** Whose unsent work lies on this device. */
const OWNER_KEY = 'nuvel.draft_owner';
onOwnerGone(() => removeItem(OWNER_KEY));

type Place = ReturnType<typeof useNavStore.getState>;

/** The screens of a person whose session died; `guest` is what stood in their place at first. */
let left: { owner: string; place: Place; guest: Place } | null = null;

/** Ends a session in such a way that its person finds their screens again, and nobody else does. */
export function endLeavingPlace(
  owner: string | undefined,
  end: () => Promise<void>,
): Promise<void> {
  const place = useNavStore.getState();
  const ended = end();
  left = owner ? { owner, place, guest: useNavStore.getState() } : null;
  return ended;
}

/** Ends a session that waited for its account: the screens are a guest's, who stays on them. */
export async function endUnseenSession(): Promise<void> {
  const place = useNavStore.getState();
  const forgotten = forgetSession();
  useNavStore.setState(place);
  await forgotten;
}

/**
 * Call it before a person's first signed-in screen. Unsent work outlives a session that died, but
 * only for its owner: when somebody else comes, it goes.
 */
export async function makeRoomFor(userId: string): Promise<void> {
  const owner = await getItem(OWNER_KEY).catch(() => 'unknown');
  if (owner === userId) return;
  if (owner !== null) await forgetUnsentWork();
  await quietly(() => setItem(OWNER_KEY, userId));
}

/** Whoever went on as a guest meanwhile stays where that led. */
export function returnToPlace(userId: string): void {
  if (left?.owner === userId && left.guest === useNavStore.getState()) {
    useNavStore.setState(left.place);
  }
  left = null;
}
