import { Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { useBackNavigation } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import { NoteBox } from '@/ui/NoteBox';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { DELETION_REASONS } from './deletionRules';
import { FormScreen } from './FormScreen';
import { useAccountDeletion } from './useAccountDeletion';
import { useFreshAccount } from './useOwnScreen';

export function DeleteAccountScreen() {
  // A password may have been set in the browser, and the last transfer may have gone out.
  useFreshAccount();
  const user = useAuthStore((state) => state.user);
  const deletion = useAccountDeletion();
  if (!user) return null;
  return (
    <FormScreen title={t('حذف الحساب', 'Delete account')}>
      {user.deletion_requested_at ? <HeldView {...deletion} /> : <RequestForm {...deletion} />}
    </FormScreen>
  );
}

type Deletion = ReturnType<typeof useAccountDeletion>;

/** Earnings are on their way out; until the last transfer the account can be kept. */
function HeldView({ busy, error, callOff }: Deletion) {
  return (
    <>
      <NoteBox
        tone="danger"
        icon="hourglass"
        isAlert
        title={t(
          'نحوّل أرباحك أولاً ثم يُحذف الحساب',
          'We transfer your earnings first, then the account is deleted',
        )}
        texts={[
          t(
            'تصل أرباحك المتاحة إلى حساب استلام الأرباح، وأرباح البطاقة تُحوَّل بعد انتهاء تسويتها. نحذف الحساب بعد آخر تحويل ونرسل لك رسالة. خدماتك متوقفة حتى ذلك الحين.',
            'Your available earnings go to your payout account; card earnings follow once they clear. We delete the account after the last transfer and email you. Your listings stay paused until then.',
          ),
        ]}
      />
      {error && <ErrorNote message={error} />}
      <Button
        label={t('إلغاء الحذف والاحتفاظ بحسابي', 'Cancel deletion and keep my account')}
        variant="secondary"
        loading={busy}
        onPress={callOff}
      />
    </>
  );
}

function RequestForm({ form, change, hasPassword, isReady, busy, error, confirm }: Deletion) {
  const goBack = useBackNavigation();
  return (
    <>
      <NoteBox
        tone="danger"
        icon="warning"
        isAlert
        title={t('قبل المتابعة', 'Before you continue')}
        texts={BEFORE}
      />
      <Reasons chosen={form.reason} disabled={busy} onChoose={(reason) => change({ reason })} />
      <View>
        {hasPassword && (
          <Input
            label={t('كلمة المرور الحالية', 'Current password')}
            secureTextEntry
            editable={!busy}
            value={form.password}
            onChangeText={(password) => change({ password })}
            helperText={t(
              'نطلبها لحماية حسابك من الحذف بواسطة جلسة مسروقة.',
              'Required to protect your account from deletion through a stolen session.',
            )}
          />
        )}
        <Input
          label={t('اكتب حذف أو DELETE للتأكيد', 'Type DELETE to confirm')}
          placeholder={t('حذف', 'DELETE')}
          autoCapitalize="characters"
          autoCorrect={false}
          forceLtr={!isAr}
          editable={!busy}
          value={form.confirmation}
          onChangeText={(confirmation) => change({ confirmation })}
        />
      </View>
      {error && <ErrorNote message={error} />}
      <Button
        label={t('حذف الحساب نهائياً', 'Delete account permanently')}
        variant="danger"
        disabled={!isReady}
        loading={busy}
        onPress={confirm}
      />
      <Button
        label={t('الاحتفاظ بحسابي', 'Keep my account')}
        variant="secondary"
        disabled={busy}
        onPress={goBack}
      />
    </>
  );
}

type ReasonsProps = {
  chosen: Deletion['form']['reason'];
  disabled: boolean;
  onChoose: (reason: Deletion['form']['reason']) => void;
};

function Reasons({ chosen, disabled, onChoose }: ReasonsProps) {
  const styles = useThemedStyles(makeStyles);
  const question = t(
    'ما السبب الرئيسي لمغادرتك؟ (اختياري)',
    "What is the main reason you're leaving? (optional)",
  );
  return (
    <View>
      <Text style={styles.question} role="heading">
        {question}
      </Text>
      <Text style={styles.note}>
        {t(
          'نحتفظ بإجابتك كملاحظة غير تعريفية، من دون بريدك أو اسم المستخدم أو عنوان IP.',
          'Your answer is retained only as non-identifying product feedback, without your email, username, or IP address.',
        )}
      </Text>
      <ChoiceGroup label={question} labelHidden>
        {DELETION_REASONS.map(({ value, ar, en }) => (
          <ChoiceRow
            key={value}
            label={t(ar, en)}
            chosen={value === chosen}
            disabled={disabled}
            onPress={() => onChoose(value)}
          />
        ))}
      </ChoiceGroup>
    </View>
  );
}

const BEFORE = [
  t(
    'سيُحذف ملفك، وتُؤرشف خدماتك، وتُسحب عروض أسعارك، وتُلغى مشاريعك المفتوحة. تبقى السجلات المالية وسجلات حماية الأطراف مجهّلة عند وجوب الاحتفاظ بها.',
    'Your profile will be erased, services archived, proposals withdrawn, and open projects cancelled. Required financial and user-protection records remain anonymized.',
  ),
  t(
    'إن كانت لديك أرباح متاحة، نحوّلها أولاً إلى حساب الاستلام ثم يُحذف الحساب.',
    'If you have available earnings, we transfer them to your payout account first, then the account is deleted.',
  ),
];

const makeStyles = (c: Palette) => ({
  question: text.heading(c),
  note: { ...text.note(c), marginBottom: spacing[3] },
});
