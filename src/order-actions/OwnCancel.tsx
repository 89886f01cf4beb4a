import { useState } from 'react';
import type { OrderUpdate } from '@/core/records/orders';
import { t } from '@/core/words';
import { Input } from '@/ui/Input';
import { useToldAction } from '@/ui/useToldAction';
import { actOnOrder } from './orderRead';

const NOTE_MAX = 300;

type CancelNoteFieldProps = {
  value: string;
  onChange: (note: string) => void;
  editable: boolean;
  testID: string;
};

export function CancelNoteField({ onChange, ...field }: CancelNoteFieldProps) {
  const words = t('ملاحظة (اختياري)', 'Note (optional)');
  return (
    <Input
      {...field}
      accessibilityLabel={words}
      placeholder={words}
      onChangeText={onChange}
      maxLength={NOTE_MAX}
    />
  );
}

/** What both of the buyer's own cancellations share: a note, and one request that ends the order. */
export function useOwnCancel(orderId: string, onDone: () => void) {
  const [note, setNote] = useState('');
  const { busy, run } = useToldAction(t('تعذّر إلغاء الطلب', 'Could not cancel the order'));

  const cancel = async (send: (note: string) => Promise<OrderUpdate>) => {
    const done = await run(() =>
      actOnOrder(orderId, () => send(note.trim()), {
        isDone: ({ status }) => status === 'cancelled',
      }),
    );
    if (done) onDone();
  };
  return { note, setNote, busy, cancel };
}
