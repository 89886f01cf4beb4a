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
  const forms: Forms = new Map([...(byPerson.get(person) ?? []), ...ofGuest]);
  byPerson.set(person, forms);
  ofGuest.clear();
  return forms;
}
