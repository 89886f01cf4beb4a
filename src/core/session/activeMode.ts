import { useEffect } from 'react';
import { create } from 'zustand';
import { deviceValue } from '@/device/deviceValue';
import { onOwnerGone } from '../personalMemory';
import type { PrimaryRole, User } from '../records/account';

/** Buying or selling: what a person does on this device now. The server never learns of it. */
export type ActiveMode = 'client' | 'freelancer';

type MaybeUser = User | null | undefined;

const kept = deviceValue('nuvel.active_mode', (stored) =>
  stored === 'client' || stored === 'freelancer' ? stored : null,
);
/** Undefined until the device was read; every mounted screen shows a new choice at once. */
const useChosenMode = create<{ mode?: ActiveMode | null }>()(() => ({}));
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
  if (useChosenMode.getState().mode === undefined) {
    const mode = await kept.read();
    // A choice made while the device was read is the newer one.
    if (useChosenMode.getState().mode === undefined) useChosenMode.setState({ mode });
  }
  return useChosenMode.getState().mode ?? null;
}

export async function setActiveMode(mode: ActiveMode): Promise<void> {
  useChosenMode.setState({ mode });
  await kept.write(mode);
}

export async function clearActiveMode(): Promise<void> {
  useChosenMode.setState({ mode: null });
  await kept.forget();
}

/** The mode and its setter; until the person picks a side, the mode follows the default. */
export function useActiveMode(
  defaultMode: ActiveMode = 'client',
): [ActiveMode, (mode: ActiveMode) => Promise<void>] {
  const chosen = useChosenMode(({ mode }) => mode);
  useEffect(() => void getActiveMode(), []);
  return [chosen ?? defaultMode, setActiveMode];
}

/** The role in which a screen acts; staff act as "admin" whatever the mode. */
export function useEffectiveRole(user: MaybeUser, followMode: boolean): PrimaryRole | undefined {
  const [mode] = useActiveMode(defaultModeFor(user));
  if (isStaff(user)) return 'admin';
  if (!followMode || !user?.primary_role) return user?.primary_role;
  return user.primary_role === 'admin' ? 'admin' : mode;
}
