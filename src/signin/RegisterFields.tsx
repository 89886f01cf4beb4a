import { type RefObject, useRef } from 'react';
import { Text, type TextInput, type TextInputProps, View } from 'react-native';
import { SITE_HOST } from '@/core/config';
import { t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { EmailField } from './EmailField';
import { EmailSuggestion, tellSuggestion } from './EmailSuggestion';
import type { RegisterForm } from './registerRules';
import type { useRegistration } from './useRegistration';

interface RegisterFieldsProps {
  registration: ReturnType<typeof useRegistration>;
  passwordField: RefObject<TextInput | null>;
}

export function RegisterFields({ registration, passwordField }: RegisterFieldsProps) {
  const styles = useThemedStyles(makeStyles);
  const firstName = useRef<TextInput>(null);
  const lastName = useRef<TextInput>(null);
  const { form, setField, track, errors, breached, submitting, submit } = registration;

  const field = (name: keyof RegisterForm) => ({
    value: form[name],
    onChangeText: (text: string) => setField(name, text),
    errorText: errors[name],
    editable: !submitting,
  });

  return (
    <>
      <View ref={track('email')}>
        <EmailField
          {...field('email')}
          {...LEADS_ON}
          onSubmitEditing={() => firstName.current?.focus()}
          onBlur={() => tellSuggestion(form.email)}
        />
      </View>
      <EmailSuggestion
        email={form.email}
        onAccept={(email) => setField('email', email)}
        declinable
        testIDPrefix="register"
      />
      <View style={styles.names}>
        <View ref={track('firstName')} style={styles.name}>
          <Input
            {...field('firstName')}
            {...LEADS_ON}
            onSubmitEditing={() => lastName.current?.focus()}
            inputRef={firstName}
            label={t('الاسم الأول', 'First name')}
            autoComplete="given-name"
          />
        </View>
        <View ref={track('lastName')} style={styles.name}>
          <Input
            {...field('lastName')}
            {...LEADS_ON}
            onSubmitEditing={() => passwordField.current?.focus()}
            inputRef={lastName}
            label={t('اسم العائلة', 'Last name')}
            autoComplete="family-name"
          />
        </View>
      </View>
      <Text style={styles.hint}>
        {t(
          'إن لم يكن في هويتك اسم عائلة، اكتب اسم أبيك واسم جدّك.',
          "If your ID has no family name, write your father's and grandfather's names.",
        )}
      </Text>
      <SafetyNote />
      <View ref={track('password')}>
        <Input
          {...field('password')}
          errorText={errors.password ?? (breached ? breachText() : undefined)}
          inputRef={passwordField}
          label={t('كلمة المرور', 'Password')}
          helperText={t(
            '١٠ أحرف كحد أدنى، حرف ورقم على الأقل',
            'At least 10 characters, with one letter and one digit',
          )}
          secureTextEntry
          autoComplete="new-password"
          returnKeyType="go"
          onSubmitEditing={submit}
        />
      </View>
    </>
  );
}

/** The keyboard's next key goes on to another field, and the keyboard stays. */
const LEADS_ON: TextInputProps = { returnKeyType: 'next', submitBehavior: 'submit' };

const breachText = () =>
  t(
    'ظهرت كلمة المرور هذه في تسريبات بيانات معروفة، فلا يمكن استخدامها. اختر كلمة مرور أخرى.',
    "This password has appeared in known data leaks, so it can't be used. Choose another.",
  );

/** Against copies of the app that collect phone numbers and fees. */
function SafetyNote() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.note} testID="register-no-referral-note">
      <View aria-hidden>
        <Icon name="two-factor" size={18} tone="muted" />
      </View>
      <Text style={styles.noteText}>
        {t(
          `التسجيل في نوفيل لا يطلب رمز إحالة ولا رقم هاتف. حمّل نوفيل من ${SITE_HOST} أو من صفحتنا الرسمية في المتجر فقط.`,
          `Nuvel sign-up never asks for a referral code or a phone number. Get Nuvel only from ${SITE_HOST} or our official store listing.`,
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  names: { flexDirection: 'row', gap: spacing[3] },
  name: { flex: 1 },
  hint: { ...text.note(c), marginTop: spacing[2] },
  note: {
    flexDirection: 'row',
    gap: spacing[2],
    marginTop: spacing[4],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  noteText: { ...text.note(c), flex: 1 },
});
