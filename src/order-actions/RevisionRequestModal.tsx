import { servicesApi } from '@/core/api/servicesApi';
import { recallLastKnown, rememberLastKnown } from '@/core/live/lastKnown';
import type { ServiceOrder } from '@/core/records/orders';
import { t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { LongTextField } from '@/ui/LongTextField';
import { actOnOrder } from './orderRead';
import { useToldAction } from './useToldAction';

/** Characters, without the blanks around. */
export const REVISION_NOTE_MIN = 10;
export const REVISION_NOTE_MAX = 1000;

type RevisionRequestModalProps = { order: ServiceOrder; onClose: () => void };

/**
 * The buyer tells what the seller should change. A note that was sent can be seen again, but doesn't
 * wait for the next delivery.
 */
export function RevisionRequestModal({ order, onClose }: RevisionRequestModalProps) {
  const key = `revision:${order.id}:${order.delivered_at}`;
  const sent = recallLastKnown<string>(key) ?? '';
  const { form, change, discard } = useKeptForm(key, { note: sent });
  const { busy, run } = useToldAction(t('تعذّر طلب التعديل', 'Could not request revision'));
  const note = form.note.trim();

  const send = async () => {
    const done = await run(() =>
      actOnOrder(order.id, () => servicesApi.requestRevision(order.id, note), {
        isDone: ({ status }) => status === 'revision_requested',
      }),
    );
    if (!done) return;
    rememberLastKnown(key, form.note);
    discard();
    onClose();
  };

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
