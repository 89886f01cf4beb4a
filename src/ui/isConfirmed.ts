import { alert } from '@/device/alerts';

export type Question = {
  title: string;
  message: string;
  /** Leaves everything as it is. */
  no: string;
  yes: string;
  danger?: boolean;
  /** A tap beside it means no. */
  dismissible?: boolean;
};

/** Asks before a step that can't be taken back; false when the person thinks better of it. */
export function isConfirmed({ title, message, no, yes, ...how }: Question): Promise<boolean> {
  return new Promise((answer) =>
    alert({
      title,
      message,
      dismissible: how.dismissible,
      onDismiss: () => answer(false),
      buttons: [
        { text: no, style: 'cancel', onPress: () => answer(false) },
        {
          text: yes,
          style: how.danger ? 'destructive' : 'default',
          onPress: () => answer(true),
        },
      ],
    }),
  );
}
