import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { deviceValue } from '@/device/deviceValue';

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

const SAVE_DELAY_MS = 200;

/** How high each block was last, in points. */
let rooms: Partial<Record<RoomName, number>> = {};
const kept = deviceValue<typeof rooms>('nuvel.home-rooms.v1', JSON.parse);
let saving: ReturnType<typeof setTimeout> | undefined;

/** While the code loads, so that the first drawing has them. */
export async function preloadRooms(): Promise<void> {
  const session = sessionNumber();
  const stored = await kept.read();
  if (session === sessionNumber()) rooms = { ...stored, ...rooms };
}

onSessionEnd(() => {
  clearTimeout(saving);
  rooms = {};
  return kept.forget();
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
  saving = setTimeout(() => void kept.write(rooms), SAVE_DELAY_MS);
}
