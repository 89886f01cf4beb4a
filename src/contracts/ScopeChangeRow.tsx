import { Text, View } from 'react-native';
import type { OrderParty } from '@/core/records/orders';
import type { ScopeChange } from '@/core/records/projects';
import { bidiIsolate, contentAlign, formatPercent, isAr, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { scopeStatusLabel } from './scopeRules';

type ScopeChangeRowProps = {
  change: ScopeChange;
  /** Of the contract, as it is now. */
  total: number;
  /** Who may still decide about it here; null when it is settled, or the contract is over. */
  answeredBy: OrderParty | null;
  busy: boolean;
  onAccept: () => void;
  onDecline: () => void;
  onWithdraw: () => void;
};

export function ScopeChangeRow({ change, total, answeredBy, ...answers }: ScopeChangeRowProps) {
  const styles = useThemedStyles(makeStyles);
  const { title, amount, description, decline_reason: reason } = change;
  return (
    <View style={styles.row}>
      <View style={styles.head}>
        <Text style={[styles.title, { textAlign: contentAlign(title) }, growingFrom(TITLE_WIDTH)]}>
          {title}
        </Text>
        <Text style={styles.amount}>{formatIqd(amount, isAr)}</Text>
      </View>
      <Text style={styles.status}>{scopeStatusLabel(change, isAr)}</Text>
      {description ? (
        <Text style={[styles.words, { textAlign: contentAlign(description) }]}>{description}</Text>
      ) : null}
      <Text style={styles.note}>{shareLine(change)}</Text>
      <TotalLine change={change} total={total} isOpen={answeredBy !== null} />
      {change.status === 'declined' && reason && (
        <Text style={[styles.note, { textAlign: contentAlign(reason) }]}>
          {`${t('السبب', 'Reason')}: ${bidiIsolate(reason)}`}
        </Text>
      )}
      {answeredBy && <Answers by={answeredBy} about={title} {...answers} />}
    </View>
  );
}

function shareLine({ seller_receives: share, platform_fee_percent: fee }: ScopeChange): string {
  return t(
    `يستلم البائع ${formatIqd(share, true)} بعد عمولة المنصة (${formatPercent(fee)})`,
    `Seller receives ${formatIqd(share, false)} after the ${formatPercent(fee)} platform fee`,
  );
}

type TotalLineProps = { change: ScopeChange; total: number; isOpen: boolean };

function TotalLine({ change, total, isOpen }: TotalLineProps) {
  const styles = useThemedStyles(makeStyles);
  const { status, total_before: before, total_after: after } = change;
  if (isOpen) {
    const next = formatIqd(total + change.amount, isAr);
    const now = formatIqd(total, isAr);
    return (
      <Text style={styles.note}>
        {t(
          `إجمالي العقد عند القبول: ${next} (الآن ${now}). لا يُخصم أي مبلغ حتى يموّل المشتري المرحلة.`,
          `Contract total if accepted: ${next} (now ${now}). Nothing is charged until the buyer funds it.`,
        )}
      </Text>
    );
  }
  if (status !== 'accepted' || before == null || after == null) return null;
  return (
    <Text style={styles.note}>
      {t(
        `الإجمالي: ${formatIqd(before, true)} ← ${formatIqd(after, true)}`,
        `Total: ${formatIqd(before, false)} → ${formatIqd(after, false)}`,
      )}
    </Text>
  );
}

type AnswersProps = Pick<ScopeChangeRowProps, 'busy' | 'onAccept' | 'onDecline' | 'onWithdraw'> & {
  by: OrderParty;
  /** For a screen reader, as there may be several. */
  about: string;
};

function Answers({ by, about, busy, onAccept, onDecline, onWithdraw }: AnswersProps) {
  const styles = useThemedStyles(makeStyles);
  if (by === 'freelancer') {
    return (
      <View style={styles.buttons}>
        <Button
          label={t('سحب عرض السعر', 'Withdraw proposal')}
          accessibilityHint={about}
          variant="secondary"
          size="sm"
          fullWidth={false}
          loading={busy}
          onPress={onWithdraw}
        />
      </View>
    );
  }
  return (
    <View style={styles.buttons}>
      <Button
        label={t('قبول وإضافة المرحلة', 'Accept and add milestone')}
        accessibilityHint={about}
        size="sm"
        fullWidth={false}
        loading={busy}
        onPress={onAccept}
      />
      <Button
        label={t('رفض', 'Decline')}
        accessibilityHint={about}
        variant="secondary"
        size="sm"
        fullWidth={false}
        disabled={busy}
        onPress={onDecline}
      />
    </View>
  );
}

/** With less room beside its amount, a title stands above it. */
const TITLE_WIDTH = 150;

const makeStyles = (c: Palette) => ({
  row: {
    gap: spacing[1],
    paddingTop: spacing[3],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
  head: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing[3] },
  title: text.item(c),
  amount: text.item(c),
  status: text.label(c),
  words: text.body(c),
  note: text.note(c),
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2], marginTop: spacing[2] },
});
