import { requireOptionalNativeModule } from 'expo';

type Leftovers = { clear(): Promise<void> };

/**
 * Forgets what web pages know of a person, such as a card that a payment page has saved, deletes the
 * copies of photos and files that they picked, and takes their notifications off the phone.
 */
export async function clearLeftovers(): Promise<void> {
  await requireOptionalNativeModule<Leftovers>('NuvelLeftovers')?.clear();
}
