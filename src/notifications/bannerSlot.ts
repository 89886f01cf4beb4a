import { useNavStore } from '@/core/navigation';

/** A push that arrived while the app is open, ready to be shown. */
export type ForegroundBannerPayload = {
  title: string;
  body: string;
  data: Record<string, string>;
  /** Goes where a tap on the phone's own notification would. */
  open: () => void;
};

type Listener = (payload: ForegroundBannerPayload) => void;

let slot: Listener | null = null;

/** There is one banner: whoever listens last gets the pushes. */
export function onForegroundBanner(listener: Listener): () => void {
  slot = listener;
  return () => {
    if (slot === listener) slot = null;
  };
}

export function showForegroundBanner(payload: ForegroundBannerPayload): void {
  slot?.(payload);
}

/** A message for the conversation that the person is looking at needs no banner. */
export function isOpenThread(data: Record<string, string>): boolean {
  if (data.type !== 'new_message' || !data.link_id) return false;
  const { activeTab, stacks } = useNavStore.getState();
  const top = stacks[activeTab].at(-1);
  return (
    (top?.kind === 'thread' || top?.kind === 'support_ticket') &&
    top.conversationId === data.link_id
  );
}
