import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { t } from '@/core/words';
import { Input } from '@/ui/Input';
import { EmailSuggestion } from './EmailSuggestion';
import type { useLogin } from './useLogin';

export const EXAMPLE_EMAIL = 'name@example.com';

export function LoginFields({ login }: { login: ReturnType<typeof useLogin> }) {
  const passwordField = useRef<TextInput>(null);
  return (
    <>
      <Input
        label={t('البريد الإلكتروني', 'Email')}
        placeholder={EXAMPLE_EMAIL}
        value={login.typedEmail}
        onChangeText={login.setEmail}
        errorText={login.fieldErrors.email}
        editable={!login.submitting}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="username"
        textContentType="username"
        forceLtr
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
        testID="login-email"
      />
      {login.suggestion && (
        <EmailSuggestion suggestion={login.suggestion} onAccept={login.setEmail} />
      )}
      <Input
        inputRef={passwordField}
        label={t('كلمة المرور', 'Password')}
        placeholder={t('كلمة المرور', 'Your password')}
        value={login.password}
        onChangeText={login.setPassword}
        errorText={login.fieldErrors.password}
        editable={!login.submitting}
        secureTextEntry
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        textContentType="password"
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={login.submit}
        testID="login-password"
      />
    </>
  );
}
