import { View } from 'react-native';
import { bidiIsolate, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { spacing } from '@/ui/tokens';
import { useUsernameChange } from './useUsernameChange';

type UsernameChangeFieldProps = { typed: string; onType: (typed: string) => void };

/** The one change of the username that each account may make, apart from the form around it. */
export function UsernameChangeField({ typed, onType }: UsernameChangeFieldProps) {
  const change = useUsernameChange(typed);
  if (!change) return null;
  const { username, isOpen, saving, preview, isEmail, available, error } = change;
  const hint = () => {
    if (!isOpen)
      return t(
        'سبق أن غيّرت اسم المستخدم، والتغيير متاح مرة واحدة فقط.',
        'You have already used your one username change.',
      );
    if (isEmail)
      return t(
        'اسم المستخدم يظهر للجميع، فلا تكتب بريدك الإلكتروني هنا.',
        "Your username is public, so don't use your email here.",
      );
    if (available) return t(`${bidiIsolate(available)} متاح`, `${available} is available`);
    if (preview) return t(`سيُحفظ باسم: ${bidiIsolate(preview)}`, `Will be saved as: ${preview}`);
    return t(
      'يمكنك تغييره مرة واحدة، وتبقى الروابط القديمة تفتح ملفك.',
      'You can change it once, and old links keep opening your profile.',
    );
  };
  const publicNote = t('يظهر في رابط ملفك العام.', 'It appears in your public profile link.');
  return (
    <View style={styles.block}>
      <Input
        label={t('اسم المستخدم', 'Username')}
        value={isOpen ? typed : username}
        onChangeText={(text) => {
          change.clearError();
          onType(text);
        }}
        editable={isOpen && !saving}
        autoCapitalize="none"
        autoCorrect={false}
        textContentType="nickname"
        helperText={isOpen ? `${hint()}\n${publicNote}` : hint()}
        errorText={error ?? undefined}
      />
      {change.isOffered && (
        <Button
          label={t('تغيير اسم المستخدم', 'Change username')}
          variant="secondary"
          size="sm"
          fullWidth={false}
          disabled={!change.canSave}
          loading={saving}
          onPress={change.confirm}
        />
      )}
    </View>
  );
}

const styles = { block: { gap: spacing[2], alignItems: 'stretch' } } as const;
