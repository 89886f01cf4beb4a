import { onOwnerGone } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';

type Forms = Map<string, unknown>;

let ofGuest: Forms = new Map();
const byPerson = new Map<string, Forms>();
onOwnerGone(() => byPerson.clear());

/** What whoever holds the phone has typed and not sent. */
export function keptForms(): Forms {
  const person = useAuthStore.getState().user?.id;
  if (!person) return ofGuest;
  const forms: Forms = byPerson.get(person) ?? new Map();
  byPerson.set(person, forms);
  return forms;
}

// A guest's text is theirs from the moment they sign in, and leaves with them.
useAuthStore.subscribe(({ user }, before) => {
  if (!user || before.user) return;
  const own = byPerson.get(user.id);
  if (own) for (const [key, form] of ofGuest) own.set(key, form);
  else byPerson.set(user.id, ofGuest);
  ofGuest = new Map();
});
