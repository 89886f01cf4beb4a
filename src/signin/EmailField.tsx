import { t } from '@/core/words';
import { Input, type InputProps } from '@/ui/Input';

export function EmailField(props: InputProps) {
  return (
    <Input
      label={t('البريد الإلكتروني', 'Email')}
      placeholder="name@example.com"
      keyboardType="email-address"
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="email"
      forceLtr
      {...props}
    />
  );
}
