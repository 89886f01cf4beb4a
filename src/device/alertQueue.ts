import { isRtl } from './direction';

export type AlertButton = {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

export type AlertRequest = {
  title: string;
  message?: string;
  /** Up to three, in the order shown; none or an empty list gives the default ones. */
  buttons?: AlertButton[];
  /** Whether a tap outside or going back closes it too; else only its buttons do. */
  dismissible?: boolean;
  /** Closed without a button. */
  onDismiss?: () => void;
};

export type ShownAlert = {
  title: string;
  message?: string;
  buttons: AlertButton[];
  dismissible: boolean;
  /** The button pressed, or null when it was dismissed; only the first answer counts. */
  answer: (button: AlertButton | null) => void;
};

/** Puts an alert on the screen and gives the way to take it off again unanswered. */
export type PresentAlert = (alert: ShownAlert) => () => void;

/**
 * One alert shows at a time and the others wait: a phone drops the one on screen when a second
 * comes. The queue outlives the screens that ask, and whoever presents it.
 */
export function createAlertQueue() {
  let waiting: AlertRequest[] = [];
  let present: PresentAlert | null = null;
  let hide: (() => void) | null = null;
  let defaultButtons = (): AlertButton[] => [{ text: isRtl ? 'حسناً' : 'OK' }];

  function showFirst(): void {
    const request = waiting[0];
    if (!request || !present || hide) return;
    const { title, message, buttons, dismissible = false, onDismiss } = request;
    let isOpen = true;
    const takeOff = present({
      title,
      message,
      buttons: buttons?.length ? buttons : defaultButtons(),
      dismissible,
      answer: (button) => {
        if (!isOpen) return;
        waiting = waiting.filter((other) => other !== request);
        hide?.();
        showFirst();
        if (button) button.onPress?.();
        else onDismiss?.();
      },
    });
    hide = () => {
      isOpen = false;
      hide = null;
      takeOff();
    };
  }

  return {
    alert: (request: AlertRequest): void => {
      waiting = [...waiting, request];
      showFirst();
    },
    setDefaultAlertButtons: (make: () => AlertButton[]): void => {
      defaultButtons = make;
    },
    /** Whoever was asked is gone: each open question counts as answered with no. */
    refuseQuestions: (): void => {
      const questions = waiting.filter(({ buttons = [] }) => buttons.length > 1);
      const [shown] = waiting;
      waiting = waiting.filter((request) => !questions.includes(request));
      if (shown && !waiting.includes(shown)) hide?.();
      for (const { buttons, onDismiss } of questions) {
        const no = buttons?.find(({ style }) => style === 'cancel');
        if (no) no.onPress?.();
        else onDismiss?.();
      }
      showFirst();
    },
    /** From now on alerts show; gives the way to stop. An alert still open then shows again later. */
    startPresenting: (how: PresentAlert): (() => void) => {
      present = how;
      showFirst();
      return () => {
        present = null;
        hide?.();
      };
    },
  };
}
