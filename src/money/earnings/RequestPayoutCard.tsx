import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { useNow } from '@/core/useNow';
import { isAr, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { Input } from '@/ui/Input';
import {
  clearingDateLabel,
  clearingLine,
  formatIqd,
  minimumShortfallNote,
  wholeAmounts,
} from '@/ui/money';
import { NoteBox } from '@/ui/NoteBox';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { formatPayoutDate, isAccountReviewed } from '../payoutRules';
import type { Balances } from './earningsReads';
import type { Earnings } from './useEarnings';
import { useWithdrawal } from './useWithdrawal';
import { destinationLabel, withdrawalState } from './withdrawalRules';

type State = NonNullable<ReturnType<typeof withdrawalState>>;

type RequestPayoutCardProps = {
  earnings: Earnings;
  balances: Balances;
  minimum: number;
  onSetup: () => void;
};

const money = (amount: number) => formatIqd(amount, isAr);

/** Where a seller asks for their earnings, or reads why they can't yet. */
export function RequestPayoutCard({
  earnings,
  balances,
  minimum,
  onSetup,
}: RequestPayoutCardProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const { available_balance: available = 0, clearing_balance: clearing = 0 } = balances;
  const shortfall = minimumShortfallNote(available, clearing, minimum, isAr, money);
  if (Math.floor(available) <= 0) {
    if (clearing <= 0) return null;
    const line = clearingLine(clearingDateLabel(balances.next_clearance_at, isAr), isAr);
    return (
      <Card>
        <Text style={styles.text}>
          {t(`قيد التسوية: ${money(clearing)}`, `On hold: ${money(clearing)}`)} · {line}
        </Text>
        {shortfall && <Text style={styles.text}>{wholeAmounts(shortfall)}</Text>}
      </Card>
    );
  }
  const state = withdrawalState({
    draft: earnings.draft,
    available,
    accounts: balances.payment_accounts,
    minimum,
    now,
  });
  if (!state && isAccountReviewed(balances.payment_accounts)) {
    return (
      <Card>
        <Text style={styles.text}>
          {t(
            'حساب استلام أرباحك قيد المراجعة. يمكنك السحب بعد اعتماده.',
            'Your payout account is pending review. You can withdraw once it is approved.',
          )}
        </Text>
      </Card>
    );
  }
  if (!state) {
    return (
      <Card>
        <Text style={styles.text}>
          {t(
            'أضف حساب استلام (كي كارد أو زين كاش) لتتمكن من سحب أرباحك.',
            'Add a payout account (Qi Card or Zain Cash) to withdraw your earnings.',
          )}
        </Text>
        <Button
          label={t('إضافة حساب استلام', 'Add a payout account')}
          size="sm"
          onPress={onSetup}
        />
      </Card>
    );
  }
  return (
    <WithdrawalForm
      earnings={earnings}
      state={state}
      minimum={minimum}
      shortfall={shortfall}
      isBehind={balances.isBehind === true}
      onSetup={onSetup}
    />
  );
}

function Card({ children }: { children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {t('سحب الأرباح', 'Withdraw earnings')}
      </Text>
      {children}
    </View>
  );
}

type WithdrawalFormProps = {
  earnings: Earnings;
  state: State;
  minimum: number;
  shortfall: string | null;
  isBehind: boolean;
  onSetup: () => void;
};

function WithdrawalForm({
  earnings,
  state,
  minimum,
  shortfall,
  isBehind,
  onSetup,
}: WithdrawalFormProps) {
  const styles = useThemedStyles(makeStyles);
  const { sending, request } = useWithdrawal(earnings.refresh);
  const { changeDraft } = earnings;
  const { account, amount, balance, heldUntil } = state;
  const followBalance = () => changeDraft({ typed: null });
  return (
    <Card>
      <Destination
        state={state}
        disabled={sending}
        onPick={(accountId) => changeDraft({ accountId })}
      />
      <View>
        <Input
          label={t('المبلغ (د.ع)', 'Amount (IQD)')}
          value={state.text}
          onChangeText={(typed) => changeDraft({ typed })}
          keyboardType="number-pad"
          forceLtr
          editable={!sending}
          errorText={amountError(state, minimum)}
          helperText={t(
            `المتاح: ${money(balance)}\nالحد الأدنى: ${money(minimum)}`,
            `Available: ${money(balance)}\nMinimum: ${money(minimum)}`,
          )}
        />
        <View style={styles.start}>
          <TextLink role="button" disabled={sending} onPress={followBalance}>
            {t('سحب الكل', 'Withdraw all')}
          </TextLink>
        </View>
      </View>
      {shortfall && <Text style={styles.text}>{wholeAmounts(shortfall)}</Text>}
      {state.needsUpdate && <UpdateNotice onSetup={onSetup} />}
      {heldUntil !== null && <Text style={styles.text}>{holdNote(heldUntil)}</Text>}
      <Button
        label={t('سحب الأرباح', 'Withdraw earnings')}
        loading={sending}
        disabled={state.isBlocked || isBehind}
        onPress={() => {
          if (amount !== null) void request({ amount, account }, followBalance);
        }}
      />
      <Text style={styles.foot}>
        {t(
          'التحويل يدوي، ونحوّل المبلغ عادةً خلال ٥ أيام عمل من الطلب.',
          'Transfers are manual. We usually transfer within 5 working days of the request.',
        )}
      </Text>
    </Card>
  );
}

type DestinationProps = { state: State; disabled: boolean; onPick: (id: string) => void };

function Destination({ state: { payable, account }, disabled, onPick }: DestinationProps) {
  const styles = useThemedStyles(makeStyles);
  if (payable.length === 1) {
    return <Text style={styles.text}>{t('إلى: ', 'To: ') + destinationLabel(account, isAr)}</Text>;
  }
  return (
    <ChoiceGroup label={t('حساب استلام الأرباح', 'Payout account')} labelHidden>
      {payable.map((one) => (
        <ChoiceRow
          key={one.id}
          label={destinationLabel(one, isAr)}
          chosen={one.id === account.id}
          disabled={disabled}
          onPress={() => onPick(one.id)}
        />
      ))}
    </ChoiceGroup>
  );
}

function UpdateNotice({ onSetup }: { onSetup: () => void }) {
  return (
    <NoteBox
      tone="warning"
      icon="warning"
      texts={[
        t(
          'بيانات حساب استلام الأرباح هذا لا تطابق الصيغة الحالية. يمكنك السحب، لكن ننصح بتحديثها.',
          "This payout account's details don't match today's format. You can still withdraw, but please update them.",
        ),
      ]}
    >
      <Button
        label={t('تحديث حساب استلام الأرباح', 'Update payout account')}
        variant="secondary"
        size="sm"
        fullWidth={false}
        onPress={onSetup}
      />
    </NoteBox>
  );
}

function amountError({ fault, belowMinimum, balance }: State, minimum: number): string | undefined {
  if (belowMinimum) return undefined;
  switch (fault) {
    case 'invalid':
      return t('يرجى إدخال مبلغ صحيح.', 'Please enter a valid amount.');
    case 'above_available':
      return t(`المتاح للسحب ${money(balance)} فقط`, `Only ${money(balance)} is available`);
    case 'below_min':
      return t(`الحدّ الأدنى للسحب ${money(minimum)}`, `The minimum payout is ${money(minimum)}`);
    default:
      return undefined;
  }
}

function holdNote(until: number): string {
  const date = formatPayoutDate(until, isAr);
  return t(
    `تغيّرت بيانات الاستلام مؤخراً، لذا يُتاح السحب إليها بعد ${date}.`,
    `Your payout details changed recently, so withdrawals to them open ${date}.`,
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[3], padding: spacing[4] },
  title: text.heading(c),
  text: text.body(c),
  start: { alignItems: 'flex-start' },
  foot: text.caption(c),
});
