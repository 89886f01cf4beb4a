import { deviceValue } from '@/device/deviceValue';

/**
 * A new listing that went out to the server and got no answer yet. It is also kept on the device:
 * the app may end before there is one, and the listing must not be made a second time.
 */
export type SentDraft = {
  title: string;
  description: string;
  sentAt: number;
  /** Known once it has been found on the server. */
  id?: string;
};

const kept = deviceValue<SentDraft>('create-service-sent.v1', JSON.parse);

let held: SentDraft | null = null;

export const recallSentDraft = async () => held ?? (await kept.read());

export async function noteSentDraft(draft: SentDraft): Promise<void> {
  held = draft;
  await kept.write(draft);
}

/** It was answered, or its writer has given it up. */
export async function forgetSentDraft(): Promise<void> {
  held = null;
  await kept.forget();
}
