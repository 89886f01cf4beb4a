import { useState } from 'react';
import { openDialog } from './browserDialog';
import { isRtl } from './direction';
import type { ShareContent } from './share';

/** Browser only. Shows what is shared, to copy; resolves when closed. */
export function showShareSheet({ message, title }: ShareContent): Promise<void> {
  return new Promise((resolve) => {
    const finish = () => {
      close();
      resolve();
    };
    const close = openDialog(
      <ShareSheet
        title={title ?? (isRtl ? 'مشاركة' : 'Share')}
        message={message}
        onClose={finish}
      />,
      finish,
    );
  });
}

function ShareSheet({
  title,
  message,
  onClose,
}: {
  title: string;
  message: string;
  onClose: () => void;
}) {
  const [copied, setCopied] = useState(false);
  const copy = () => {
    navigator.clipboard.writeText(message).then(
      () => setCopied(true),
      () => {},
    );
  };
  return (
    <div className="nuvel-dialog" role="dialog" aria-modal="true" aria-labelledby="nuvel-share">
      <h2 id="nuvel-share">{title}</h2>
      <p className="nuvel-shared-text">{message}</p>
      <div className="nuvel-dialog-buttons">
        <button type="button" className="cancel" onClick={onClose}>
          {isRtl ? 'إغلاق' : 'Close'}
        </button>
        <button type="button" className="default" onClick={copy}>
          {copied ? (isRtl ? 'تم النسخ' : 'Copied') : isRtl ? 'نسخ' : 'Copy'}
        </button>
      </div>
    </div>
  );
}
