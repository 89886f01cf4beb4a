import { useState } from 'react';
import { Text, View } from 'react-native';
import { authApi } from '@/core/api/authApi';
import { useAuthStore } from '@/core/session/authStore';
import { useScreenReturn } from '@/core/tabPlace';
import { bidiIsolate, t } from '@/core/words';
import { announced } from '@/device/announced';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { mailMayBeSent, onceByKey } from '@/ui/unheardSends';
import { useAction, useSilentAction } from '@/ui/useAction';
import { writeLast } from './accountWrites';
import { FormScreen } from './FormScreen';
import { judgePasswords, type PasswordForm } from './passwordChange';
import { useFreshAccount } from './useOwnScreen';

export function ChangePasswordScreen() {
  // The first password is set in the browser.
  useFreshAccount();
  const hasPassword = useAuthStore(({ user }) => user?.has_password !== false);
  return hasPassword ? (
    <FormScreen title={t('تغيير كلمة المرور', 'Change password')}>
      <ChangeForm />
    </FormScreen>
  ) : (
    <FormScreen title={t('تعيين كلمة مرور', 'Set a password')}>
      <FirstPassword />
    </FormScreen>
  );
}

const EMPTY: PasswordForm = { current: '', next: '', again: '' };

function ChangeForm() {
  const styles = useThemedStyles(makeStyles);
  const [form, setForm] = useState(EMPTY);
  const { busy, error, setError, run } = useAction();
  useScreenReturn(() => setForm(EMPTY));
  const verdict = judgePasswords(form);
  const change = (typed: Partial<PasswordForm>) => {
    setError(null);
    setForm({ ...form, ...typed });
  };
  const submit = () =>
    run(() =>
      writeLast(() => authApi.changePassword(form.current, form.next), {
        farewell: {
          title: t('تم تغيير كلمة المرور', 'Password changed'),
          message: t(
            'تم تسجيل خروجك من كل الأجهزة. سجّل دخولك بكلمة المرور الجديدة.',
            'You have been signed out of all devices. Sign in with your new password.',
          ),
        },
      }),
    );
  const field = { secureTextEntry: true, editable: !busy };
  const newField = { ...field, autoComplete: 'new-password' } as const;

  return (
    <>
      <Text style={styles.text}>
        {t(
          'سيتم تسجيل خروجك من كل الأجهزة بعد التغيير.',
          'You will be signed out of all devices after changing.',
        )}
      </Text>
      <View>
        <Input
          {...field}
          label={t('كلمة المرور الحالية', 'Current password')}
          placeholder={t('كلمة المرور الحالية', 'Your current password')}
          value={form.current}
          onChangeText={(current) => change({ current })}
        />
        <Input
          {...newField}
          label={t('كلمة المرور الجديدة', 'New password')}
          placeholder={t('كلمة المرور الجديدة', 'New password')}
          value={form.next}
          onChangeText={(next) => change({ next })}
          helperText={verdict.nextHint}
          errorText={verdict.nextError}
        />
        <Input
          {...newField}
          label={t('تأكيد كلمة المرور', 'Confirm new password')}
          placeholder={t('أعد إدخالها', 'Re-enter the new password')}
          value={form.again}
          onChangeText={(again) => change({ again })}
          errorText={verdict.againError}
        />
      </View>
      {error && <ErrorNote message={error} />}
      <Button
        label={t('تغيير كلمة المرور', 'Change password')}
        accessibilityLabel={t('تأكيد تغيير كلمة المرور', 'Confirm password change')}
        disabled={!verdict.canSubmit}
        loading={busy}
        onPress={submit}
      />
    </>
  );
}

/** For accounts made with Google or Apple: a mailed link leads to where the password is set. */
function FirstPassword() {
  const styles = useThemedStyles(makeStyles);
  const email = useAuthStore(({ user }) => user?.email ?? '');
  const [sent, setSent] = useState(false);
  const { busy, error, run } = useSilentAction();
  const send = async () => {
    const once = onceByKey(`reset-link:${email}`, mailMayBeSent(email));
    const work = () => once.send(() => authApi.forgotPassword(email));
    if (await run(work, once.ask)) setSent(true);
  };
  return (
    <>
      <Text style={styles.text} {...(sent && announced)}>
        {sent
          ? t(
              `أرسلنا رابطاً إلى ${bidiIsolate(email)}. افتحه لتعيين كلمة المرور، ثم يمكنك الدخول بالبريد وكلمة المرور أيضاً.`,
              `We sent a link to ${email}. Open it to set your password; you can then also sign in with your email and password.`,
            )
          : t(
              'أنشأت حسابك عبر Google أو Apple، لذلك لا توجد كلمة مرور بعد. عيّن واحدة لتتمكن من الدخول بالبريد الإلكتروني أيضاً ولتغيير بريدك.',
              'Your account was created with Google or Apple, so it has no password yet. Set one to also sign in with your email, and to change your email.',
            )}
      </Text>
      {error && <ErrorNote message={error} />}
      <Button
        label={
          sent
            ? t('إرسال الرابط مرة أخرى', 'Send the link again')
            : t('أرسل لي رابطاً لتعيين كلمة المرور', 'Send me a link to set a password')
        }
        variant={sent ? 'outline' : 'primary'}
        disabled={!email}
        loading={busy}
        onPress={send}
      />
    </>
  );
}

const makeStyles = (c: Palette) => ({ text: text.body(c) });
