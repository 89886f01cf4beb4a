import { useEffect } from 'react';
import { Alert } from 'react-native';
import { type AlertButton, createAlertQueue, type ShownAlert } from './alertQueue';
import { appState, onAppState } from './appState';
import { noteScreenChange } from './doubleTap';

export type { AlertButton } from './alertQueue';

const queue = createAlertQueue();

export const { alert, refuseQuestions, setDefaultAlertButtons } = queue;

/** An alert asked for this shortly before the app leaves the screen may have come too late to show. */
const LEAVING_MS = 1000;

/**
 * Android drops a dialog that is asked for while the app is not in front, and never answers for it:
 * the queue behind it would wait for ever. So such an alert is put up when the user is back.
 */
function present({ title, message, buttons, dismissible, answer }: ShownAlert): () => void {
  let round = 0;
  let askedAt = 0;
  const show = () => {
    const thisRound = ++round;
    askedAt = Date.now();
    // On a slow phone the second half of a double tap comes before the dialog, and would ask again.
    noteScreenChange();
    const answerOnce = (button: AlertButton | null) => {
      if (thisRound === round) answer(button);
    };
    Alert.alert(
      title,
      message,
      buttons.map((button) => ({ ...button, onPress: () => answerOnce(button) })),
      { cancelable: dismissible, onDismiss: () => answerOnce(null) },
    );
  };

  let lost = appState() !== 'active';
  if (!lost) show();
  // Only the user, or the end of the app's window, takes a phone's own dialog off.
  return onAppState((state) => {
    if (state !== 'active') lost ||= Date.now() - askedAt < LEAVING_MS;
    else if (lost) {
      lost = false;
      show();
    }
  });
}

/** Mounted once by the root: alerts show while it stands, as the phone needs a window for them. */
export function AlertHost() {
  useEffect(() => queue.startPresenting(present), []);
  return null;
}
