import { useState } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { LongTextField } from '@/ui/LongTextField';
import { useToldAction } from '@/ui/useToldAction';
import { actOnOrder } from './orderRead';

/** Characters, without the blanks around. */
export const REVISION_NOTE_MIN = 10;
export const REVISION_NOTE_MAX = 1000;

type RevisionRequestModalProps = {
  order: ServiceOrder;
  /** What was asked for on this page about the same delivery. */
  sentNote: string;
  onSent: (note: string) => void;
  onClose: () => void;
};

/** The buyer tells what the seller should change. Each delivery has a note of its own. */
export function RevisionRequestModal(props: RevisionRequestModalProps) {
  const { order, sentNote, onSent, onClose } = props;
  const [delivery] = useState(order.delivered_at);
  const kept = useKeptForm(`revision:${order.id}:${delivery}`, { note: sentNote });
  const { form, change } = kept;
  const { busy, run } = useToldAction(t('تعذّر طلب التعديل', 'Could not request revision'), {
    ...kept,
    onSent() {
      onSent(form.note);
      onClose();
    },
  });
  const note = form.note.trim();

  const send = () =>
    run(() =>
      actOnOrder(order.id, () => servicesApi.requestRevision(order.id, note), {
        // The seller may have delivered anew by now.
        isDone: unlessRefused(
          ({ status, delivered_at }) =>
            status === 'revision_requested' || delivered_at !== delivery,
        ),
      }),
    );

  return (
    <ActionSheet
      title={t('طلب تعديل', 'Request a revision')}
      intro={
        order.revisions_remaining === 1
          ? t(
              'هذا آخر تعديل مشمول في الباقة، فاذكر كل ما تريد تعديله في هذه الرسالة.',
              'This is the last revision included in your package, so list everything you want changed.',
            )
          : t(
              'تصل ملاحظتك إلى البائع في إشعار وفي محادثة الطلب.',
              'The seller gets your note in a notification and in the order chat.',
            )
      }
      onClose={onClose}
      busy={busy}
      primary={{
        label: t('إرسال طلب التعديل', 'Send revision request'),
        disabled: note.length < REVISION_NOTE_MIN,
        onPress: () => void send(),
      }}
    >
      <LongTextField
        label={t('ما الذي تريد تعديله؟', 'What should the seller change?')}
        required
        placeholder={t(
          'مثال: اجعل الخط أعرض، وجرّب اللون الأخضر بدل الأزرق…',
          'E.g. make the type bolder and try green instead of blue…',
        )}
        value={form.note}
        onChange={(typed) => change({ note: typed })}
        min={REVISION_NOTE_MIN}
        max={REVISION_NOTE_MAX}
        editable={!busy}
      />
    </ActionSheet>
  );
}
