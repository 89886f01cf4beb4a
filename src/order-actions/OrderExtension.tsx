import { useState } from 'react';
import { Text, View } from 'react-native';
import type { ExtensionState } from '@/core/api/servicesApi';
import { extensionBlockedNote, extensionDays, formatDueDate } from '@/core/orders/extensionRules';
import type { ExtensionRequest, ServiceOrder } from '@/core/records/orders';
import { useClosedUnseen } from '@/core/tabPlace';
import { contentAlign, isAr, t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { useToldAction } from '@/ui/useToldAction';
import { ExtensionRequestSheet } from './ExtensionRequestSheet';
import { type Extension, useExtension } from './extensionRead';

type OrderExtensionProps = {
  order: ServiceOrder;
  isSeller: boolean;
  /** The buyer has answered, and the question is gone. */
  onAnswered: () => void;
};

/** More time for an order: the seller asks, the buyer decides. Nothing while there is no talk of it. */
export function OrderExtension({ order, isSeller, onAnswered }: OrderExtensionProps) {
  const extension = useExtension(order);
  const { state } = extension;
  if (isSeller) return <SellersPart orderId={order.id} extension={extension} />;
  return state?.open ? (
    <BuyersAnswer
      request={state.open}
      dueDate={state.due_date}
      extension={extension}
      onAnswered={onAnswered}
    />
  ) : null;
}

type SellersPartProps = { orderId: string; extension: Extension };

function SellersPart({ orderId, extension }: SellersPartProps) {
  const { state } = extension;
  /** The sheet stays when the order is cancelled meanwhile, with what was known when it opened. */
  const [asked, setAsked] = useState<ExtensionState | null>(null);
  const close = () => setAsked(null);
  useClosedUnseen(asked !== null && !state?.can_request, close);
  return (
    <>
      {state && <SellersRequest state={state} onAsk={() => setAsked(state)} />}
      {asked && (
        <ExtensionRequestSheet
          orderId={orderId}
          state={state ?? asked}
          extension={extension}
          onClose={close}
        />
      )}
    </>
  );
}

type SellersRequestProps = { state: ExtensionState; onAsk: () => void };

function SellersRequest({ state, onAsk }: SellersRequestProps) {
  const styles = useThemedStyles(makeStyles);
  const { open, can_request, block_reason } = state;
  if (open) {
    const days = extensionDays(open.extra_days, isAr);
    const expires = formatDueDate(open.expires_at, isAr);
    return (
      <View style={styles.card}>
        <Text style={styles.body}>
          {t(
            `طلبت وقتاً إضافياً مدته ${days}، بانتظار رد المشتري حتى ${expires}. موعد التسليم لا يتغير قبل موافقته.`,
            `You asked for ${days} more, waiting for the buyer until ${expires}. The due date does not change until they accept.`,
          )}
        </Text>
      </View>
    );
  }
  const blocked = extensionBlockedNote(block_reason, isAr);
  if (!can_request && !blocked) return null;
  return (
    <View style={styles.ask}>
      {can_request && (
        <Button
          label={t('طلب وقت إضافي', 'Request more time')}
          icon="timer"
          variant="secondary"
          onPress={onAsk}
        />
      )}
      {blocked && <Text style={styles.note}>{blocked}</Text>}
    </View>
  );
}

type BuyersAnswerProps = {
  request: ExtensionRequest;
  dueDate: string | null;
  extension: Extension;
  onAnswered: () => void;
};

function BuyersAnswer({ request, dueDate, extension, onAnswered }: BuyersAnswerProps) {
  const styles = useThemedStyles(makeStyles);
  const { busy, run } = useToldAction(t('تعذّر إرسال ردك', 'Could not send your answer'));
  const [accepting, setAccepting] = useState(false);
  const days = extensionDays(request.extra_days, isAr);
  const expires = formatDueDate(request.expires_at, isAr);
  const answer = async (accept: boolean) => {
    setAccepting(accept);
    if (await run(() => extension.answer(request, accept))) onAnswered();
  };
  return (
    <View style={styles.card}>
      <Text style={styles.title}>
        {t(`يطلب البائع وقتاً إضافياً مدته ${days}`, `The seller is asking for ${days} more`)}
      </Text>
      <Text style={[styles.body, { textAlign: contentAlign(request.reason) }]}>
        {request.reason}
      </Text>
      <Text style={styles.body}>
        {t('موعد التسليم الحالي: ', 'Current due date: ') +
          (formatDueDate(dueDate ?? '', isAr) || '—')}
      </Text>
      <Text style={styles.newDate}>
        {t('الموعد الجديد إن وافقت: ', 'New due date if you accept: ') +
          formatDueDate(request.new_due_date, isAr)}
      </Text>
      <Text style={styles.note}>
        {t(
          `إن وافقت انتقل الموعد إلى التاريخ الجديد، وإن لم يُسلَّم شيء خلال ٢٤ ساعة بعده يمكنك إلغاء الطلب من دون موافقة البائع واسترداد المبلغ. إن رفضت بقي الموعد كما هو. وإن لم ترد لا يتغير شيء، وتنتهي مهلة الرد يوم ${expires}.`,
          `If you accept, the due date moves to the new one; if nothing is delivered within 24 hours after it, you can cancel the order yourself and get a refund. If you decline, the date stays. If you don't answer, nothing changes and the request expires on ${expires}.`,
        )}
      </Text>
      <View style={styles.answers}>
        <View style={styles.answer}>
          <Button
            label={t('رفض', 'Decline')}
            variant="secondary"
            disabled={busy}
            loading={busy && !accepting}
            onPress={() => answer(false)}
          />
        </View>
        <View style={styles.answer}>
          <Button
            label={t('موافقة', 'Accept')}
            disabled={busy}
            loading={busy && accepting}
            onPress={() => answer(true)}
          />
        </View>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  ask: { gap: spacing[2] },
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  title: text.heading(c),
  body: text.body(c),
  newDate: text.label(c),
  note: text.note(c),
  answers: { flexDirection: 'row', gap: spacing[3], marginTop: spacing[2] },
  answer: { flex: 1 },
});
