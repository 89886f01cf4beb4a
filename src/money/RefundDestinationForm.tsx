import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';
import { contentAlign, t, toAsciiDigits } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { useSilentAction } from '@/ui/useAction';
import {
  isLatest,
  noteRefundAnswered,
  type RefundStage,
  refundStage,
  sendDestination,
} from './pendingRefunds';

const MAX_NUMBER_LENGTH = 40;
const MAX_HOLDER_LENGTH = 200;

/** A fault in the input, in the words that the person reads. */
function missingField(number: string, holder: string): string | null {
  if (!number) return t('اكتب رقم المحفظة أو الحساب.', 'Enter the wallet or account number.');
  if (holder) return null;
  return t(
    'اكتب اسم صاحب الحساب كما يظهر في التطبيق.',
    'Enter the account holder name as the app shows it.',
  );
}

function useRefundDestination(refundId: string) {
  const { key, form, change, settle } = useKeptForm(`refund:${refundId}`, {
    number: '',
    holder: '',
  });
  const [stage, setStage] = useState<RefundStage>('asked');
  const onSent = () => setStage('done');
  const { busy: sending, error, setError, run } = useSilentAction({ key, form, settle, onSent });
  const body = {
    destination: toAsciiDigits(form.number.trim()),
    holder_name: form.holder.trim(),
  };

  const hearStage = useEffectEvent((known: RefundStage) => {
    // A number that was corrected after a lost answer is still to be sent.
    const isSettled = known === 'closed' || (known === 'done' && isLatest(refundId, body));
    if (isSettled) setStage(known);
  });
  useEffect(() => {
    let current = true;
    refundStage(refundId).then(
      (known) => current && hearStage(known),
      // The form stays: the server judges what is sent.
      () => {},
    );
    return () => {
      current = false;
    };
  }, [refundId]);

  const send = () => {
    const fault = missingField(body.destination, body.holder_name);
    if (fault) return setError(fault);
    void run(
      async () => {
        await sendDestination(refundId, body);
        noteRefundAnswered(refundId);
      },
      undefined,
      t('تعذّر إرسال الرقم. حاول مرة أخرى.', 'Could not send the number. Try again.'),
    );
  };
  return { form, change, stage, error, sending, send };
}

/** Asks where to send money that can't go back the way it came. */
export function RefundDestinationForm({ refundId }: { refundId: string }) {
  const styles = useThemedStyles(makeStyles);
  const { form, change, stage, error, sending, send } = useRefundDestination(refundId);
  const { number, holder } = form;

  if (stage === 'closed') {
    return (
      <Settled
        text={t(
          'تم إغلاق هذا الاسترداد، ولا نحتاج رقماً.',
          'This refund is closed, and we need no number.',
        )}
      />
    );
  }
  if (stage === 'done') {
    return (
      <Settled
        text={t(
          'وصلنا رقمك. سنحوّل المبلغ يدوياً ونرسل لك إشعاراً عند إتمامه.',
          "We have your number. We'll send the money by hand and notify you when it's done.",
        )}
      />
    );
  }
  return (
    <View style={styles.form}>
      <Input
        label={t('رقم محفظة سوبر كي أو حساب كي كارد', 'SuperQi wallet or Qi Card account number')}
        value={number}
        onChangeText={(text) => change({ number: text })}
        keyboardType="number-pad"
        placeholder={t('مثال: 07701234567', 'e.g. 07701234567')}
        maxLength={MAX_NUMBER_LENGTH}
        forceLtr
        editable={!sending}
      />
      {number.trim() !== '' && (
        <Input
          label={t(
            'اسم صاحب الحساب كما يظهر في التطبيق',
            'Account holder name as the app shows it',
          )}
          value={holder}
          onChangeText={(text) => change({ holder: text })}
          maxLength={MAX_HOLDER_LENGTH}
          editable={!sending}
        />
      )}
      {error !== null && <ErrorNote message={error} />}
      <Button label={t('إرسال الرقم', 'Send number')} loading={sending} onPress={send} />
      <Text style={styles.note}>
        {t(
          'لا نطلب أبداً رقم البطاقة أو الرمز السري أو كلمة المرور.',
          'We never ask for a card number, PIN or password.',
        )}
      </Text>
    </View>
  );
}

function Settled({ text }: { text: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.settled} {...announcedAlert}>
      <Text style={[styles.settledText, { textAlign: contentAlign(text) }]}>{text}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  form: { gap: spacing[4] },
  note: text.note(c),
  settled: {
    paddingVertical: spacing[3],
    paddingHorizontal: spacing[4],
    borderRadius: radii.xl,
    backgroundColor: c.success[50],
  },
  settledText: { ...text.label(c), color: c.success[700] },
});
