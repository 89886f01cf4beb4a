import { useEffect, useState } from 'react';
import { type IntentGate, jobsApi } from '@/core/api/jobsApi';
import { useAuthStore } from '@/core/session/authStore';

type KnownGate = { userId: string; gate: IntentGate };

/** The latest answer; it counts only for the person whose id it carries. */
let latest: KnownGate | null = null;

/** What the server knows of the signed-in person's wish to sell; null until it has said so. */
export function useIntentGate(): IntentGate | null {
  const userId = useAuthStore((state) => (state.isAuthenticated ? (state.user?.id ?? null) : null));
  const [known, setKnown] = useState(latest);

  useEffect(() => {
    if (userId === null) return;
    let mounted = true;
    jobsApi.intentGate().then(
      (answer: unknown) => {
        if (typeof answer !== 'object' || answer === null) return;
        latest = { userId, gate: onlyPlainYes(answer) };
        if (mounted) setKnown(latest);
      },
      () => {},
    );
    return () => {
      mounted = false;
    };
  }, [userId]);

  return known && known.userId === userId ? known.gate : null;
}

function onlyPlainYes(answer: Partial<Record<keyof IntentGate, unknown>>): IntentGate {
  return {
    has_services: answer.has_services === true,
    signup_intent_sell: answer.signup_intent_sell === true,
    mandatory: answer.mandatory === true,
  };
}
