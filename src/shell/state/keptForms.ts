import { onOwnerGone } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';

type Forms = Map<string, unknown>;

const ofGuest: Forms = new Map();
const byPerson = new Map<string, Forms>();
onOwnerGone(() => byPerson.clear());

/** What whoever holds the phone has typed and not sent; a guest's goes with them when they sign in. */
export function keptForms(): Forms {
  const person = useAuthStore.getState().user?.id;
  if (!person) return ofGuest;
  const forms: Forms = byPerson.get(person) ?? new Map();
  byPerson.set(person, forms);
  for (const [key, form] of ofGuest) forms.set(key, form);
  ofGuest.clear();
  return forms;
}
