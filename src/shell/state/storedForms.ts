import { onOwnerGone, onSessionEnd } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { appState, onAppState } from '@/device/appState';
import { deviceValue } from '@/device/deviceValue';
import { keptForms, type StoredForms, storableForms } from './keptForms';

/**
 * What people have written in forms and not sent lies on the device, too: a small phone ends the app
 * while its gallery is open.
 */
const SAVE_DELAY_MS = 800;
/** It has a draft of its own, which comes back when its person says so. */
const NEW_LISTING = 'new-listing';

// Its name is from when only the edits of listings lay there.
const device = deviceValue<StoredForms>('listing-edits.v1', (stored) => {
  const forms: unknown = JSON.parse(stored);
  return Array.isArray(forms) ? forms : null;
});

let isRecalled = false;
const openForms = new Set<() => void>();

/** Tells a form that is open before the stored ones are there. */
export function onFormsRecalled(catchUp: () => void): (() => void) | undefined {
  if (isRecalled) return;
  openForms.add(catchUp);
  return () => {
    openForms.delete(catchUp);
  };
}

async function recall(): Promise<void> {
  const forms = keptForms();
  const stored = (await device.read()) ?? [];
  if (isRecalled) return;
  isRecalled = true;
  for (const [key, form] of stored) if (!forms.has(key)) forms.set(key, form);
  for (const catchUp of openForms) catchUp();
  openForms.clear();
}

// Only their owner's: whoever else comes has had them removed by then.
useAuthStore.subscribe(({ user }) => {
  if (user && !isRecalled) void recall();
});

let timer: ReturnType<typeof setTimeout> | undefined;
onOwnerGone(() => {
  stopTimer();
  return device.forget();
});

function stopTimer(): void {
  clearTimeout(timer);
  timer = undefined;
}

/** Once the person pauses, or leaves the app. */
export function storeFormsSoon(): void {
  stopTimer();
  // Behind others the phone stops the app's clock, and may end it there.
  if (appState() === 'active') timer = setTimeout(storeForms, SAVE_DELAY_MS);
  else storeForms();
}

/** At once where one was sent or given up: it must not come back to be sent again. */
export function storeForms(): void {
  stopTimer();
  // After a session that died, its owner's forms stay as they are; a guest has none there.
  if (!isRecalled || !useAuthStore.getState().user) return;
  const forms = storableForms()
    .filter(([key]) => key !== NEW_LISTING)
    .map(([key, form]): StoredForms[number] => [key, withoutPicked(form as object)]);
  void (forms.length > 0 ? device.write(forms) : device.forget());
}

/** A picture that was picked and not sent may be gone by the next start: it is chosen again. */
const withoutPicked = (form: object) =>
  Object.fromEntries(Object.entries(form).filter(([, { typed }]) => !typed?.uri));

function storeWaiting(): void {
  if (timer !== undefined) storeForms();
}
onAppState((state) => state !== 'active' && storeWaiting());
// Its person is still known then. Who signs out has them removed right after.
onSessionEnd(storeWaiting);
