// What the phone and other apps show above the app, as views that a journey can find and press.
import type { Alert, Phone } from '../phone';
import type { ViewNode, ViewProps } from '../tree';

/** A view of the app, or one of the system's own, which knows what a press does. */
export type Seen = ViewNode & { press?: () => unknown; isSystem?: true };

let tag = 0;

export const view = (viewName: string, props: ViewProps, children: ViewNode[] = []): Seen => {
  tag -= 1;
  return { tag, viewName, props, children, isSystem: true };
};
export const text = (words: string, props: ViewProps = {}) =>
  view('RCTText', props, [view('RCTRawText', { text: words })]);
export function button(
  label: string,
  words: string[],
  press: () => unknown,
  role = 'button',
): Seen {
  const children = words.map((word) => ({ ...text(word), press }));
  return { ...view('RCTView', { role, accessibilityLabel: label }, children), press };
}

export const dialogWindow = ({ title, message, buttons, press, role }: Alert) =>
  view('Alert', { role: role ?? 'alertdialog', accessibilityLabel: title || message }, [
    text(title, { role: 'heading' }),
    text(message),
    ...buttons.map((label) => button(label, [label], () => press(label))),
  ]);

/** The notifications that wait outside of the app. */
export const shadeWindow = ({ shade, pressNotification }: Phone) =>
  view(
    'Shade',
    { role: 'region', accessibilityLabel: 'Phone notifications' },
    shade.map((message) => {
      const { title = '', body = '' } = message.notification ?? {};
      return button(title, [title, body].filter(Boolean), () => pressNotification(message));
    }),
  );
