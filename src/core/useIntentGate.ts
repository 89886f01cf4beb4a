import { type IntentGate, jobsApi } from './api/jobsApi';
import { useServerRead } from './reads/serverRead';
import { useAuthStore } from './session/authStore';

export const INTENT_GATE_READ = 'intent-gate/';

/** What the server knows of the signed-in person's wish to sell; null until it has said so. */
export function useIntentGate(): IntentGate | null {
  const userId = useAuthStore((state) => (state.isAuthenticated ? (state.user?.id ?? '') : ''));
  const { value } = useServerRead<IntentGate | null>(`${INTENT_GATE_READ}${userId}`, {
    ask: async () => (userId ? onlyPlainYes(await jobsApi.intentGate()) : null),
    keptMs: Number.POSITIVE_INFINITY,
  });
  return value ?? null;
}

function onlyPlainYes(answer: unknown): IntentGate {
  if (typeof answer !== 'object' || answer === null) throw new Error('No answer that can be read');
  const { has_services, signup_intent_sell, mandatory } = answer as Record<string, unknown>;
  return {
    has_services: has_services === true,
    signup_intent_sell: signup_intent_sell === true,
    mandatory: mandatory === true,
  };
}
