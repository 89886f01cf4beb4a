import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { t } from '@/core/words';
import { Input } from '@/ui/Input';
import { EmailField } from './EmailField';
import { EmailSuggestion, tellSuggestion } from './EmailSuggestion';
import type { useLogin } from './useLogin';

export function LoginFields({ login }: { login: ReturnType<typeof useLogin> }) {
  const passwordField = useRef<TextInput>(null);
  return (
    <>
      <EmailField
        value={login.typedEmail}
        onChangeText={login.setEmail}
        errorText={login.fieldErrors.email}
        editable={!login.submitting}
        autoComplete="username"
        textContentType="username"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
        onBlur={() => tellSuggestion(login.typedEmail)}
        testID="login-email"
      />
      <EmailSuggestion email={login.typedEmail} onAccept={login.setEmail} testIDPrefix="login" />
      <Input
        inputRef={passwordField}
        label={t('كلمة المرور', 'Password')}
        placeholder={t('كلمة المرور', 'Your password')}
        value={login.password}
        onChangeText={login.setPassword}
        errorText={login.fieldErrors.password}
        editable={!login.submitting}
        secureTextEntry
        returnKeyType="go"
        submitBehavior="submit"
        onSubmitEditing={login.submit}
        testID="login-password"
      />
    </>
  );
}
