import { onSessionEnd } from '@/core/personalMemory';

/** Where a person was reading in a conversation. */
export type ReadingPosition = {
  offsetY: number;
  /** The list's first row then; the offset means nothing above another one. */
  topId: string;
};

const MAX_READING_POSITIONS = 20;

// The least recently saved comes first.
const positions = new Map<string, ReadingPosition>();
onSessionEnd(() => positions.clear());

export function getReadingPosition(conversationId: string): ReadingPosition | null {
  return positions.get(conversationId) ?? null;
}

export function saveReadingPosition(conversationId: string, position: ReadingPosition): void {
  positions.delete(conversationId);
  const { offsetY, topId } = position;
  if (!Number.isFinite(offsetY) || offsetY < 0 || !topId) return;
  positions.set(conversationId, { offsetY, topId });
  const [oldest] = positions.keys();
  if (positions.size > MAX_READING_POSITIONS && oldest) positions.delete(oldest);
}

/** The conversation will open at its newest message. */
export function clearReadingPosition(conversationId: string): void {
  positions.delete(conversationId);
}

type Reader = (conversationId: string) => void;
const readers = new Set<Reader>();

/** To be called before the conversation is opened for what is new in it: it may be open, and far up. */
export function showNewestIn(conversationId: string): void {
  clearReadingPosition(conversationId);
  for (const reader of readers) reader(conversationId);
}

export function onShowNewest(reader: Reader): () => void {
  readers.add(reader);
  return () => {
    readers.delete(reader);
  };
}
