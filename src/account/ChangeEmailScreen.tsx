import { useState } from 'react';
import { Text, View } from 'react-native';
import { usersApi } from '@/core/api/usersApi';
import { useOpenScreen } from '@/core/openScreen';
import { useAuthStore } from '@/core/session/authStore';
import { useBackNavigation, useScreenReturn } from '@/core/tabPlace';
import { bidiIsolate, t } from '@/core/words';
import { announced } from '@/device/announced';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { mailMayBeSent, onceByKey } from '@/ui/unheardSends';
import { useSilentAction } from '@/ui/useAction';
import { judgeAddress, tidyAddress } from './emailRules';
import { FormScreen } from './FormScreen';
import { useFreshAccount } from './useOwnScreen';

export function ChangeEmailScreen() {
  // A first password is set in the browser, and so is the new address confirmed.
  useFreshAccount();
  const hasPassword = useAuthStore(({ user }) => user?.has_password !== false);
  const email = useAuthStore(({ user }) => user?.email ?? '');
  const [sentTo, setSentTo] = useState<string | null>(null);
  return (
    <FormScreen title={t('تغيير البريد الإلكتروني', 'Change email')}>
      {!hasPassword ? (
        <PasswordFirst email={email} />
      ) : sentTo && sentTo !== email ? (
        <LinkSent address={sentTo} />
      ) : (
        <AddressForm email={email} onSent={setSentTo} />
      )}
    </FormScreen>
  );
}

function PasswordFirst({ email }: { email: string }) {
  const styles = useThemedStyles(makeStyles);
  const open = useOpenScreen();
  return (
    <>
      <Text style={styles.text}>
        {t(
          `البريد الحالي: ${bidiIsolate(email)}. لا توجد كلمة مرور لحسابك لأنك أنشأته عبر Google أو Apple، ونطلبها لتأكيد تغيير البريد. عيّن كلمة مرور أولاً.`,
          `Current email: ${email}. Your account has no password because it was created with Google or Apple, and changing the email needs one to confirm. Set a password first.`,
        )}
      </Text>
      <Button
        label={t('تعيين كلمة مرور', 'Set a password')}
        onPress={() => open({ kind: 'change_password' })}
      />
    </>
  );
}

function LinkSent({ address }: { address: string }) {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  return (
    <>
      <View style={styles.outcome}>
        <Text style={styles.title} {...announced} role="heading">
          {t('تحقّق من بريدك الجديد', 'Check your new inbox')}
        </Text>
        <Text style={[styles.text, styles.centred]}>
          {t(
            `أرسلنا رابط تأكيد إلى ${bidiIsolate(address)}. يبقى بريدك الحالي فعّالاً حتى تفتح الرابط.`,
            `We sent a confirmation link to ${address}. Your current email stays active until you open it.`,
          )}
        </Text>
      </View>
      <Button label={t('تم', 'Done')} onPress={goBack} />
    </>
  );
}

type AddressFormProps = { email: string; onSent: (address: string) => void };

function AddressForm({ email, onSent }: AddressFormProps) {
  const styles = useThemedStyles(makeStyles);
  const [typed, setTyped] = useState('');
  const [password, setPassword] = useState('');
  const { busy, error, run } = useSilentAction();
  useScreenReturn(() => setPassword(''));
  const { isCurrent, isUsable } = judgeAddress(typed, email);
  const sendLink = async () => {
    const address = tidyAddress(typed);
    const { ask, send } = onceByKey(`email-change:${address}`, mailMayBeSent(address));
    const work = () => send(() => usersApi.requestEmailChange(password, address));
    if (await run(work, ask)) onSent(address);
  };
  return (
    <>
      <Text style={styles.text}>
        {t(
          `البريد الحالي: ${bidiIsolate(email)}. سنرسل رابط تأكيد إلى البريد الجديد، ولن يتغيّر شيء قبل فتحه.`,
          `Current email: ${email}. We will send a confirmation link to the new address; nothing changes until you open it.`,
        )}
      </Text>
      <View>
        <Input
          label={t('البريد الإلكتروني الجديد', 'New email')}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="email"
          textContentType="emailAddress"
          forceLtr
          editable={!busy}
          value={typed}
          onChangeText={setTyped}
          errorText={
            isCurrent ? t('هذا هو بريدك الحالي.', 'That is already your current email.') : undefined
          }
        />
        <Input
          label={t('كلمة المرور الحالية', 'Current password')}
          secureTextEntry
          editable={!busy}
          value={password}
          onChangeText={setPassword}
        />
      </View>
      {error && <ErrorNote message={error} />}
      <Button
        label={
          busy ? t('جارٍ الإرسال…', 'Sending…') : t('إرسال رابط التأكيد', 'Send confirmation link')
        }
        disabled={!isUsable || password === ''}
        loading={busy}
        onPress={sendLink}
      />
    </>
  );
}

const makeStyles = (c: Palette) => ({
  // In the middle of what the button leaves, which lies at the thumb.
  outcome: { flexGrow: 1, justifyContent: 'center', gap: spacing[2] },
  title: { ...text.title(c), textAlign: 'center' },
  text: text.body(c),
  centred: { textAlign: 'center' },
});
