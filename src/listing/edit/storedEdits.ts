import { useEffect, useState } from 'react';
import { onOwnerGone } from '@/core/personalMemory';
import { onAppState } from '@/device/appState';
import { deviceValue } from '@/device/deviceValue';
import { keptForms } from '@/shell/state/keptForms';

/**
 * What sellers have changed in saved listings and not sent lies on the device, too: a small phone
 * ends the app while its gallery is open.
 */
const FORM_KEY_START = 'edit-service:';
const SAVE_DELAY_MS = 800;

type StoredForms = [key: string, edits: unknown][];

const device = deviceValue<StoredForms>(
  'listing-edits.v1',
  (stored) => {
    const forms: unknown = JSON.parse(stored);
    return Array.isArray(forms) ? forms : null;
  },
  onOwnerGone,
);

/** Under which an editor keeps its form. */
export const editsKey = (serviceId: string) => FORM_KEY_START + serviceId;

let isRecalled = false;

/** False until the editors' forms hold what was written before the app ended. */
export function useStoredEdits(): boolean {
  const [isReady, setReady] = useState(isRecalled);
  useEffect(() => {
    if (!isReady) void recall().then(() => setReady(true));
  }, [isReady]);
  return isReady;
}

async function recall(): Promise<void> {
  const stored = (await device.read()) ?? [];
  if (isRecalled) return;
  isRecalled = true;
  const forms = keptForms();
  for (const [key, edits] of stored) if (!forms.has(key)) forms.set(key, edits);
}

let timer: ReturnType<typeof setTimeout> | undefined;

/** Once the seller pauses, or leaves the app. */
export function storeEditsSoon(): void {
  clearTimeout(timer);
  timer = setTimeout(storeNow, SAVE_DELAY_MS);
}

function storeNow(): void {
  clearTimeout(timer);
  timer = undefined;
  const forms = [...keptForms()].filter(([key]) => key.startsWith(FORM_KEY_START));
  void (forms.length > 0 ? device.write(forms) : device.forget());
}

onAppState((state) => {
  if (state !== 'active' && timer !== undefined) storeNow();
});
