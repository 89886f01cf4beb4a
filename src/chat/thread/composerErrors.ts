import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { onSessionEnd } from '@/core/personalMemory';

/** Who types on while a refusal comes in would otherwise wipe it unread. */
const READING_MS = 3000;

type ComposerError = { text: string; since: number };

/** By conversation: a refusal is told even when the screen was closed before it came. */
const errors = createStore<Readonly<Record<string, ComposerError | undefined>>>()(() => ({}));
onSessionEnd(() => errors.setState({}, true));

export function useComposerError(conversationId: string): string | null {
  return useStore(errors, (held) => held[conversationId]?.text ?? null);
}

export function setComposerError(conversationId: string, text: string): void {
  errors.setState({ [conversationId]: { text, since: Date.now() } });
}

/** The person goes on: the error leaves, once there was time to read it. */
export function leaveComposerError(conversationId: string): void {
  const error = errors.getState()[conversationId];
  if (!error) return;
  const leave = () => {
    if (errors.getState()[conversationId] === error) {
      errors.setState({ [conversationId]: undefined });
    }
  };
  const unread = error.since + READING_MS - Date.now();
  if (unread > 0) setTimeout(leave, unread);
  else leave();
}

export function clearComposerError(conversationId: string): void {
  errors.setState({ [conversationId]: undefined });
}

/** The person has left: what they had time to read is no news at the next visit. */
export function dropReadError(conversationId: string): void {
  const error = errors.getState()[conversationId];
  if (error && error.since + READING_MS < Date.now()) clearComposerError(conversationId);
}
