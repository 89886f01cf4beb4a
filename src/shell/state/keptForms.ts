import { onOwnerGone } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { carryAcrossSwitch } from '@/ui/language/resumedInput';

type Forms = Map<string, unknown>;

let ofGuest: Forms = new Map();
const byPerson = new Map<string, Forms>();
onOwnerGone(() => byPerson.clear());

function formsOf(person: string | undefined): Forms {
  if (!person) return ofGuest;
  const forms: Forms = byPerson.get(person) ?? new Map();
  byPerson.set(person, forms);
  return forms;
}

/** What whoever holds the phone has typed and not sent. */
export const keptForms = () => formsOf(useAuthStore.getState().user?.id);

// A guest's text is theirs from the moment they sign in, and leaves with them.
useAuthStore.subscribe(({ user }, before) => {
  if (!user || before.user) return;
  const own = byPerson.get(user.id);
  if (own) for (const [key, form] of ofGuest) own.set(key, form);
  else byPerson.set(user.id, ofGuest);
  ofGuest = new Map();
});

/** Where money is to go never lies on the device, not even for a moment. */
const NEVER_STORED = /^(payout|refund)/;

export type StoredForms = [key: string, form: unknown][];

/** Those that may lie on the device. */
export const storableForms = (): StoredForms =>
  [...keptForms()].filter(([key, form]) => !NEVER_STORED.test(key) && isPlain(form));

// ---- When the app restarts in another language ----

type Taken = { person?: string; forms: StoredForms };

carryAcrossSwitch({
  take: (): Taken => ({ person: useAuthStore.getState().user?.id, forms: storableForms() }),
  giveBack(taken) {
    const { person, forms = [] } = (taken ?? {}) as Partial<Taken>;
    for (const [key, form] of forms) formsOf(person).set(key, form);
  },
});

/** Files that a browser has picked, for one, can't be stored. */
function isPlain(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return true;
  const isRecord = Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype;
  return isRecord && Object.values(value).every(isPlain);
}
