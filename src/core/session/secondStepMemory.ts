import { deviceValue } from '@/device/deviceValue';
import type { User } from '../records/account';
import { wasRecoveryCodeUsed } from './lostSignIn';
import { quietly, sessionNeighbours } from './neighbours';

/**
 * The accounts that this phone knows to be protected by a second step: by id, or by address while
 * somebody has only begun to sign in. A recovery code turns the protection off, also when its answer
 * never arrives.
 */
const guarded = deviceValue<string[]>('nuvel.second_step_accounts', JSON.parse);
const MOST = 10;

const addressOf = (email: string | null = '') => (email ?? '').trim().toLowerCase();

async function change(names: string[], name?: string): Promise<boolean> {
  const held = (await guarded.read()) ?? [];
  const others = held.filter((one) => !names.includes(one));
  const next = name ? [...others, name].slice(-MOST) : others;
  if (next.join() !== held.join()) await guarded.write(next);
  return others.length < held.length;
}

/** The server asks for the second step of a sign-in. */
export async function noteSecondStep(email: string): Promise<void> {
  await change([addressOf(email)], addressOf(email));
}

/** Follows the account; true when the protection was there before, and is gone. */
export async function followSecondStep({ id, email, is_totp_enabled }: User): Promise<boolean> {
  const wasOn = await change([id, addressOf(email)], is_totp_enabled ? id : undefined);
  return wasOn && !is_totp_enabled;
}

/** Whoever signs in without the step that their account had is told, unless they know. */
export async function tellIfSecondStepGone(user: User): Promise<void> {
  const isGone = await followSecondStep(user);
  if (isGone && !wasRecoveryCodeUsed())
    await quietly(() => sessionNeighbours().tellSecondStepGone());
}
