import { Text, View } from 'react-native';
import type { QiCardTarget } from '@/core/records/money';
import { isAr, say, t } from '@/core/words';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { Input, type InputProps } from '@/ui/Input';
import { NoteBox } from '@/ui/NoteBox';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { accountNumberSpan } from './accountNumber';
import { HolderChoice } from './HolderChoice';
import { LegalNameHint } from './LegalNameHint';
import { PhoneReplacement } from './PhoneReplacement';
import { QICARD_TARGET_NOTE, QICARD_TARGET_OPTIONS, QICARD_TARGET_QUESTION } from './payoutChoices';
import { HOLDER_FIELD, PHONE_FIELD } from './payoutForm';
import { hoursText } from './payoutSetupTexts';
import { pendingFieldNote } from './pendingChangeTexts';
import type { PayoutActions, PayoutSetup } from './usePayoutSetup';

const MAX_NUMBER_LENGTH = 64;
const MAX_NAME_LENGTH = 128;

type SetupProps = { setup: PayoutSetup };

/** The form for the chosen provider. Its parts take only what they show, to stay as they are. */
export function AccountFields({ setup }: SetupProps) {
  const styles = useThemedStyles(makeStyles);
  const { editor, rules, replacingPhone, saving, actions, provider } = setup;
  const { change } = editor;
  return (
    <View style={styles.fields}>
      <PhoneReplacement
        state={replacingPhone ? 'replacing' : editor.savedPhoneInUse ? 'saved' : 'none'}
        holdHours={rules.destination_hold_hours}
        disabled={saving}
        actions={actions}
      />
      {provider === 'qi_card' ? <QiCardFields setup={setup} /> : <ZainCashFields setup={setup} />}
      <HolderChoice
        chosen={editor.form.holderRelationship || null}
        isRequired={editor.nameIsNew}
        isMissing={editor.relationshipMissing}
        changesHolderOnly={
          !!(change?.holder_name || change?.holder_relationship) &&
          !change.phone &&
          !change.account_number
        }
        holdHours={rules.destination_hold_hours}
        disabled={saving}
        actions={actions}
      />
    </View>
  );
}

function QiCardFields({ setup }: SetupProps) {
  const styles = useThemedStyles(makeStyles);
  const { editor, saving, rules, actions } = setup;
  const isWallet = editor.target === 'superqi_wallet';
  return (
    <>
      <TargetChoice chosen={editor.target} disabled={saving} actions={actions} />
      {editor.change?.payout_target && (
        <Text style={styles.warning}>{destinationNote(rules.destination_hold_hours)}</Text>
      )}
      {editor.target === 'card_account' && <AccountNumberField setup={setup} />}
      <PhoneField
        setup={setup}
        label={
          isWallet
            ? t('رقم هاتف محفظة سوبر كي', 'SuperQi wallet phone number')
            : t('رقم هاتف كي كارد', 'Qi Card phone number')
        }
        accessibilityLabel={t('رقم هاتف كي كارد', 'Qi Card phone number')}
      />
      <HolderField
        setup={setup}
        label={t('اسم صاحب الحساب (كما هو مسجّل)', 'Account holder name (as registered)')}
        accessibilityLabel={t('اسم صاحب الحساب', 'Account holder name')}
        placeholder={t('مثال: زينب كريم حسن', 'e.g. Zainab Kareem Hassan')}
      />
    </>
  );
}

type TargetChoiceProps = { chosen: QiCardTarget | ''; disabled: boolean; actions: PayoutActions };

function TargetChoice({ chosen, disabled, actions }: TargetChoiceProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <ChoiceGroup label={say(QICARD_TARGET_QUESTION)}>
        {QICARD_TARGET_OPTIONS.map(({ value, label, hint }) => (
          <ChoiceRow
            key={value}
            label={say(label)}
            detail={say(hint)}
            chosen={chosen === value}
            disabled={disabled}
            onPress={() => actions.type({ qiCardTarget: value })}
          />
        ))}
      </ChoiceGroup>
      <Text style={styles.note}>{say(QICARD_TARGET_NOTE)}</Text>
    </>
  );
}

function destinationNote(holdHours: number): string {
  const hours = hoursText(holdHours);
  return t(
    `تغيير وجهة الاستلام المحفوظة يحتاج تأكيداً عبر بريدك، وبعده يُتاح السحب بعد ${hours} ساعة.`,
    `Changing the saved destination needs confirmation by email; withdrawals then open after ${hours} hours.`,
  );
}

function AccountNumberField({ setup }: SetupProps) {
  const { editor, saving, rules, account, actions } = setup;
  const isChange = editor.change?.account_number !== undefined;
  const pending = pendingFieldNote(account?.pending_change, 'account_number');
  return (
    <>
      <Field
        label={t('رقم حساب كي كارد (فريد لكل بطاقة)', 'Qi Card account number (unique per card)')}
        accessibilityLabel={t('رقم حساب كي كارد', 'Qi Card account number')}
        value={editor.form.qiCardAccountNumber}
        onChangeText={(typed) => actions.type({ qiCardAccountNumber: typed })}
        keyboardType="number-pad"
        placeholder={t('مثال: 1234567890', 'e.g. 1234567890')}
        maxLength={MAX_NUMBER_LENGTH}
        forceLtr
        editable={!saving}
        errorText={editor.numberError ?? undefined}
        helperText={isChange ? NUMBER_CHANGES : undefined}
        pending={!editor.numberError && !isChange && pending ? say(pending) : null}
      />
      <NumberHint span={accountNumberSpan(rules, isAr)} />
    </>
  );
}

const NUMBER_CHANGES = t(
  'تغيير رقم الحساب المحفوظ يحتاج تأكيداً عبر بريدك.',
  'Changing the saved account number needs confirmation by email.',
);

function NumberHint({ span }: { span: string }) {
  return (
    <NoteBox
      tone="warning"
      icon="warning"
      texts={[
        t(
          `أدخل رقم حساب كي كارد (${span}، مطبوع على البطاقة (على وجهها أو ظهرها) وموجود في التطبيق)، وليس رقم الماستركارد المكوّن من ١٦ رقماً. بطاقة ماستركارد الرافدين المضافة في سوبر كي مقبولة برقم حسابها.`,
          `Enter the Qi Card account number (${span} digits, printed on the card (front or back) and shown in the app), not the 16-digit Mastercard number. A Rafidain Mastercard added in SuperQi works by its account number.`,
        ),
      ]}
    />
  );
}

function ZainCashFields({ setup }: SetupProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <Text style={styles.note}>
        {t(
          'زين كاش يستخدم رقم الهاتف وحده كمعرّف للمحفظة (أي مشغّل عراقي). الاسم اختياري للتحقّق.',
          'Zain Cash uses the phone alone as the wallet ID (any Iraqi carrier). Name is optional, for verification.',
        )}
      </Text>
      <PhoneField
        setup={setup}
        required
        label={t('رقم هاتف زين كاش', 'Zain Cash phone number')}
        accessibilityLabel={t('رقم هاتف زين كاش', 'Zain Cash phone number')}
      />
      <HolderField
        setup={setup}
        label={t('الاسم (اختياري، للتحقّق)', 'Name (optional, for verification)')}
        accessibilityLabel={t('الاسم', 'Name')}
        placeholder={t('كما هو مسجّل في زين كاش', 'As registered in Zain Cash')}
      />
    </>
  );
}

type NamedField = SetupProps &
  Pick<InputProps, 'label' | 'accessibilityLabel' | 'placeholder' | 'required'>;

function PhoneField({ setup, ...names }: NamedField) {
  const { editor, provider, saving, account, actions } = setup;
  const pending = pendingFieldNote(account?.pending_change, 'phone');
  return (
    <Field
      {...names}
      value={editor.form[PHONE_FIELD[provider]]}
      onChangeText={actions.typePhone}
      keyboardType="phone-pad"
      placeholder="07XX XXX XXXX"
      forceLtr
      editable={!saving && !editor.savedPhoneInUse}
      errorText={editor.phoneInvalid ? PHONE_FAULT : undefined}
      pending={pending && say(pending)}
    />
  );
}

const PHONE_FAULT = t(
  'رقم غير صحيح. أدخل رقم موبايل عراقياً من ١١ رقماً يبدأ بـ 07، مثل 07701234567. تأكّد منه جيداً: تغييره بعد الحفظ يحتاج رابط تأكيد نرسله إلى بريدك.',
  'Not a valid number. Enter an 11-digit Iraqi mobile number starting with 07, e.g. 07701234567. Check it carefully: changing it later needs a confirmation link sent to your email.',
);

function HolderField({ setup, ...names }: NamedField) {
  const { editor, provider, saving, account, actions } = setup;
  const pending = pendingFieldNote(account?.pending_change, 'holder_name');
  return (
    <>
      <Field
        {...names}
        value={editor.form[HOLDER_FIELD[provider]]}
        onChangeText={actions.typeHolder}
        maxLength={MAX_NAME_LENGTH}
        autoCapitalize="words"
        editable={!saving}
        pending={pending && say(pending)}
      />
      <LegalNameHint />
    </>
  );
}

/** With what waits to take the place of its value. */
function Field({ pending, ...input }: InputProps & { pending: string | null }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.field}>
      <Input {...input} />
      {pending && <Text style={styles.warning}>{pending}</Text>}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  fields: { gap: spacing[3] },
  field: { gap: spacing[2] },
  note: text.note(c),
  warning: { ...text.note(c), color: c.warning[700] },
});
