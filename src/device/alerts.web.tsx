import { useEffect, useId } from 'react';
import { createAlertQueue, type ShownAlert } from './alertQueue';
import { openDialog } from './browserDialog';

export type { AlertButton } from './alertQueue';

const queue = createAlertQueue();

export const { alert, refuseQuestions, setDefaultAlertButtons } = queue;

function present(shown: ShownAlert): () => void {
  return openDialog(<AlertDialog alert={shown} />, () => {
    if (shown.dismissible) shown.answer(null);
  });
}

function AlertDialog({ alert: { title, message, buttons, answer } }: { alert: ShownAlert }) {
  const id = useId();
  return (
    <div
      className="nuvel-dialog"
      role="alertdialog"
      aria-modal="true"
      aria-labelledby={`${id}title`}
      aria-describedby={message ? `${id}message` : undefined}
    >
      <h2 id={`${id}title`}>{title}</h2>
      {message ? <p id={`${id}message`}>{message}</p> : null}
      <div className="nuvel-dialog-buttons">
        {buttons.map((button, index) => (
          <button
            key={index}
            type="button"
            className={button.style ?? 'default'}
            onClick={() => answer(button)}
          >
            {button.text}
          </button>
        ))}
      </div>
    </div>
  );
}

/** Mounted once by the root: alerts show while it stands. */
export function AlertHost() {
  useEffect(() => queue.startPresenting(present), []);
  return null;
}
