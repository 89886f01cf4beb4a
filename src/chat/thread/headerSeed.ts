import { onSessionEnd } from '@/core/personalMemory';
import type { Conversation } from '@/core/records/messages';

const SEED_MAX_AGE_MS = 60_000;

let seed: { summary: Conversation; at: number } | null = null;
onSessionEnd(() => {
  seed = null;
});

/** A row that is pressed: its conversation shows the header from it at once. */
export function primeHeaderSeed(summary: Conversation): void {
  seed = { summary, at: Date.now() };
}

export function takeHeaderSeed(conversationId: string): Conversation | null {
  const fits = seed?.summary.id === conversationId && Date.now() - seed.at <= SEED_MAX_AGE_MS;
  return fits ? (seed?.summary ?? null) : null;
}
