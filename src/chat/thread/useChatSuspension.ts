import { useEffect, useState } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { activeSuspension, type ChatSuspension, suspensionMsLeft } from './suspensionRules';

/** The longest that a timer can wait. */
const MAX_TIMER_MS = 2_147_483_647;

/** The viewer's suspension, from their account or from a refused message, until it is over. */
export function useChatSuspension() {
  const until = useAuthStore((state) => state.user?.chat_suspended_until);
  const [suspension, setSuspension] = useState(() => activeSuspension(until, Date.now()));

  useEffect(() => {
    // An account that knows of none may be older than the refusal.
    const known = activeSuspension(until, Date.now());
    if (known) setSuspension((held) => (held?.until === known.until ? held : known));
  }, [until]);

  useEffect(() => {
    const left = suspension && suspensionMsLeft(suspension, Date.now());
    if (!left) return;
    const timer = setTimeout(() => setSuspension(null), Math.min(left, MAX_TIMER_MS));
    return () => clearTimeout(timer);
  }, [suspension]);

  const suspend = (learned: ChatSuspension) => {
    setSuspension(learned);
    // The next conversation, and this one when it is opened again, are closed from the start.
    if (learned.until) useAuthStore.getState().noteUser({ chat_suspended_until: learned.until });
  };
  return [suspension, suspend] as const;
}
