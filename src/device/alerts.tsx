import { useEffect } from 'react';
import { Alert } from 'react-native';
import { createAlertQueue, type ShownAlert } from './alertQueue';

export type { AlertButton } from './alertQueue';

const queue = createAlertQueue();

export const { alert, setDefaultAlertButtons } = queue;

function present({ title, message, buttons, dismissible, answer }: ShownAlert): () => void {
  Alert.alert(
    title,
    message,
    buttons.map((button) => ({ ...button, onPress: () => answer(button) })),
    { cancelable: dismissible, onDismiss: () => answer(null) },
  );
  // Only the user, or the end of the app's window, takes a phone's own dialog off.
  return () => {};
}

/** Mounted once by the root: alerts show while it stands, as the phone needs a window for them. */
export function AlertHost() {
  useEffect(() => queue.startPresenting(present), []);
  return null;
}
