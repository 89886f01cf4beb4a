import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { createRoot } from 'react-dom/client';
import { onBack } from './back';
import { isRtl } from './direction';
import { focusInside, openLayer } from './layers';

/**
 * Browser only. Opens a dialog that belongs to no screen and stands above all of them; gives the
 * way to close it. `onBackPress` hears Back, Escape and a tap outside.
 */
export function openDialog(content: ReactNode, onBackPress: () => void): () => void {
  const layer = openLayer('dialog');
  const root = createRoot(layer.element);
  const stopBack = onBack('alert', () => {
    onBackPress();
    return true;
  });
  root.render(
    <Backdrop onPress={onBackPress} onShown={() => focusInside(layer.element)}>
      {content}
    </Backdrop>,
  );
  return () => {
    stopBack();
    layer.close();
    // A root can't be taken down while it draws, and a press may come in the middle of that.
    setTimeout(() => root.unmount(), 0);
  };
}

function Backdrop({
  onPress,
  onShown,
  children,
}: {
  onPress: () => void;
  onShown: () => void;
  children: ReactNode;
}) {
  const shown = useEffectEvent(onShown);
  useEffect(() => shown(), []);
  return (
    <div className="nuvel-dialog-backdrop">
      {/* biome-ignore lint/a11y/noStaticElementInteractions: Escape does the same from the keyboard */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: as above */}
      <div className="nuvel-dialog-outside" onClick={onPress} />
      {children}
    </div>
  );
}

export type Choice<T> = {
  label: string;
  detail?: string;
  value: T;
  style?: 'default' | 'destructive';
};

/**
 * Browser only. What another app or the system would ask on a phone: a title, some text and a list
 * of choices, with a way out that answers null.
 */
export function choose<T>(request: {
  title: string;
  text?: string;
  choices: Choice<T>[];
  /** The way out; "إلغاء" / "Cancel" when not named. */
  closeLabel?: string;
}): Promise<T | null> {
  return new Promise((resolve) => {
    const finish = (answer: T | null) => {
      close();
      resolve(answer);
    };
    const close = openDialog(
      <div className="nuvel-dialog" role="dialog" aria-modal="true" aria-labelledby="nuvel-choose">
        <h2 id="nuvel-choose">{request.title}</h2>
        {request.text ? <p>{request.text}</p> : null}
        <div className="nuvel-dialog-list">
          {request.choices.map((choice) => (
            <button
              key={choice.label}
              type="button"
              className={`nuvel-choice ${choice.style ?? 'default'}`}
              onClick={() => finish(choice.value)}
            >
              {choice.label}
              {choice.detail ? <small>{choice.detail}</small> : null}
            </button>
          ))}
        </div>
        <div className="nuvel-dialog-buttons">
          <button type="button" className="cancel" onClick={() => finish(null)}>
            {request.closeLabel ?? (isRtl ? 'إلغاء' : 'Cancel')}
          </button>
        </div>
      </div>,
      () => finish(null),
    );
  });
}
