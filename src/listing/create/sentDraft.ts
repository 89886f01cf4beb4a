import { getItem, removeItem, setItem } from '@/device/keyValue';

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

const SENT_DRAFT_KEY = 'create-service-sent.v1';

let held: SentDraft | null = null;

export async function recallSentDraft(): Promise<SentDraft | null> {
  if (held) return held;
  try {
    return JSON.parse((await getItem(SENT_DRAFT_KEY)) ?? 'null');
  } catch {
    return null;
  }
}

export async function noteSentDraft(draft: SentDraft): Promise<void> {
  held = draft;
  await setItem(SENT_DRAFT_KEY, JSON.stringify(draft)).catch(() => {});
}

/** It was answered, or its writer has given it up. */
export async function forgetSentDraft(): Promise<void> {
  held = null;
  await removeItem(SENT_DRAFT_KEY).catch(() => {});
}
