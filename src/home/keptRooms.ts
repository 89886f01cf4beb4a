import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { getItem, removeItem, setItem } from '@/device/keyValue';

/** The blocks of the home page that only the server can fill, and all that stands above the greeting. */
export type RoomName =
  | 'top'
  | 'announcement'
  | 'refund'
  | 'edits'
  | 'unpaid'
  | 'quiet'
  | 'first-steps'
  | 'deliver'
  | 'balance'
  | 'orders'
  | 'follow';

const KEY = 'nuvel.home-rooms.v1';
const SAVE_DELAY_MS = 200;

/** How high each block was last, in points. */
let rooms: Partial<Record<RoomName, number>> = {};
let saving: ReturnType<typeof setTimeout> | undefined;

/** While the code loads, so that the first drawing has them. */
export async function preloadRooms(): Promise<void> {
  const session = sessionNumber();
  try {
    const stored: unknown = JSON.parse((await getItem(KEY)) ?? '{}');
    if (session === sessionNumber()) rooms = { ...(stored as typeof rooms), ...rooms };
  } catch {
    // The page then makes room as it learns of it.
  }
}

onSessionEnd(() => {
  clearTimeout(saving);
  rooms = {};
  return removeItem(KEY);
});

export function roomOf(name: RoomName): number {
  const height = rooms[name];
  return typeof height === 'number' && height > 0 ? height : 0;
}

/** Whether the page has stood here before, so that it knows what to make room for. */
export const knowsRoom = (name: RoomName) => rooms[name] !== undefined;

export function keepRoom(name: RoomName, height: number): void {
  if (rooms[name] === height) return;
  rooms = { ...rooms, [name]: height };
  clearTimeout(saving);
  saving = setTimeout(() => {
    setItem(KEY, JSON.stringify(rooms)).catch(() => {});
  }, SAVE_DELAY_MS);
}
