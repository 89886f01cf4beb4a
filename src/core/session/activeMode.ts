import { useEffect, useState } from 'react';
import { getItem, removeItem, setItem } from '@/device/keyValue';
import { onOwnerGone } from '../personalMemory';
import type { PrimaryRole, User } from '../records/account';

/** Buying or selling: what a person does on this device now. The server never learns of it. */
export type ActiveMode = 'client' | 'freelancer';

type MaybeUser = User | null | undefined;

const ACTIVE_MODE_KEY = 'nuvel.active_mode';

let cache: ActiveMode | null = null;
const listeners = new Set<(mode: ActiveMode | null) => void>();
onOwnerGone(clearActiveMode);

// ---- Role rules ----

export function isStaff(user: MaybeUser): boolean {
  return !!user && (user.is_superuser || user.is_support);
}

export function isSellerAccount(user: MaybeUser): boolean {
  return !!user && (user.is_seller || !!user.onboarding_completed_at);
}

export function defaultModeFor(user: MaybeUser): ActiveMode {
  const sells =
    user?.primary_role === 'freelancer' || user?.signup_intent === 'sell' || isSellerAccount(user);
  return sells ? 'freelancer' : 'client';
}

export function shouldShowStartSelling(user: MaybeUser, mode: ActiveMode): boolean {
  if (!user || isStaff(user)) return false;
  return mode !== 'freelancer' && !isSellerAccount(user);
}

// ---- Mode ----

export async function getActiveMode(): Promise<ActiveMode | null> {
  if (cache) return cache;
  const stored = await getItem(ACTIVE_MODE_KEY).catch(() => null);
  // A choice made while the device was read is the newer one.
  if (!cache && (stored === 'client' || stored === 'freelancer')) cache = stored;
  return cache;
}

/** Every mounted screen shows the new mode at once; the device hears of it afterwards. */
function choose(mode: ActiveMode | null): void {
  cache = mode;
  for (const listener of [...listeners]) listener(mode);
}

export async function setActiveMode(mode: ActiveMode): Promise<void> {
  choose(mode);
  await setItem(ACTIVE_MODE_KEY, mode).catch(() => undefined);
}

export async function clearActiveMode(): Promise<void> {
  choose(null);
  await removeItem(ACTIVE_MODE_KEY).catch(() => undefined);
}

/** The mode and its setter; until the person picks a side, the mode follows the default. */
export function useActiveMode(
  defaultMode: ActiveMode = 'client',
): [ActiveMode, (mode: ActiveMode) => Promise<void>] {
  const [chosen, setChosen] = useState(cache);

  useEffect(() => {
    listeners.add(setChosen);
    void getActiveMode().then(setChosen);
    return () => {
      listeners.delete(setChosen);
    };
  }, []);

  return [chosen ?? defaultMode, setActiveMode];
}

/** The role in which a screen acts; staff act as "admin" whatever the mode. */
export function useEffectiveRole(user: MaybeUser, followMode: boolean): PrimaryRole | undefined {
  const [mode] = useActiveMode(defaultModeFor(user));
  if (isStaff(user)) return 'admin';
  if (!followMode || !user?.primary_role) return user?.primary_role;
  return user.primary_role === 'admin' ? 'admin' : mode;
}
