import { onOwnerGone, onSessionEnd } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { deviceList } from '@/device/deviceList';
import { keptForms, type StoredForms, storableForms } from './keptForms';

/** It has a draft of its own, which comes back when its person says so. */
const NEW_LISTING = 'new-listing';

/**
 * What people have written in forms and not sent lies on the device, too: a small phone ends the app
 * while its gallery is open. Its name is from when only the edits of listings lay there.
 */
const device = deviceList('listing-edits.v1', readForm, { pauseMs: 800, forgetOn: onOwnerGone });
// Who signs out has them removed right after.
onSessionEnd(device.writeWaiting);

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
  await device.read;
  if (isRecalled) return;
  isRecalled = true;
  for (const [key, form] of device.store.getState()) if (!forms.has(key)) forms.set(key, form);
  for (const catchUp of openForms) catchUp();
  openForms.clear();
}

// Only their owner's: whoever else comes has had them removed by then.
useAuthStore.subscribe(({ user }) => {
  if (user && !isRecalled) void recall();
});

/** Once the person pauses, or leaves the app. */
export function storeFormsSoon(): void {
  // After a session that died, its owner's forms stay as they are; a guest has none there.
  if (!isRecalled || !useAuthStore.getState().user) return;
  const forms = storableForms()
    .filter(([key]) => key !== NEW_LISTING)
    .map(([key, form]): StoredForms[number] => [key, withoutPicked(form as object)]);
  device.change(() => forms);
}

/** At once where one was sent or given up: it must not come back to be sent again. */
export function storeForms(): void {
  storeFormsSoon();
  device.writeWaiting();
}

/** A picture that was picked and not sent may be gone by the next start: it is chosen again. */
const withoutPicked = (form: object) =>
  Object.fromEntries(Object.entries(form).filter(([, { typed }]) => !typed?.uri));

function readForm(stored: unknown): StoredForms[number] | null {
  return Array.isArray(stored) && typeof stored[0] === 'string'
    ? (stored as StoredForms[number])
    : null;
}
