import { Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

/** For a person who is signed in on this phone, but whose account could not be loaded. */
export function ReconnectBanner() {
  const styles = useThemedStyles(makeStyles);
  const bootstrapFailed = useAuthStore((state) => state.bootstrapFailed);
  const initialize = useAuthStore((state) => state.initialize);
  if (!bootstrapFailed) return null;
  return (
    <View style={styles.banner} {...announcedAlert}>
      <Text style={styles.text}>
        {t(
          'تعذّر الاتصال بنوفيل. تحقّق من الإنترنت ثم أعد المحاولة. لا تحتاج إلى تسجيل الدخول مجدداً.',
          "Couldn't reach Nuvel. Check your connection and retry. You don't need to sign in again.",
        )}
      </Text>
      <Button
        size="sm"
        variant="secondary"
        fullWidth={false}
        label={t('إعادة المحاولة', 'Retry')}
        onPress={() => void initialize()}
        testID="login-retry"
      />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  banner: {
    alignItems: 'flex-start',
    gap: spacing[3],
    marginBottom: spacing[6],
    padding: spacing[4],
    borderWidth: 1,
    borderColor: c.warning[200],
    borderRadius: radii.xl,
    backgroundColor: c.warning[50],
  },
  text: { ...text.body(c), color: c.warning[700] },
});
