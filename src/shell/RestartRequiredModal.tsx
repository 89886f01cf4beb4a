import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { ModalSheet } from '@/ui/ModalSheet';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';

/** Asks for a restart by hand: the app could not restart itself in the new language. */
export function RestartRequiredModal({
  visible,
  onClose,
}: {
  visible: boolean;
  onClose: () => void;
}) {
  const styles = useThemedStyles(makeStyles);
  return (
    <ModalSheet visible={visible} onClose={onClose} sheetStyle={styles.sheet}>
      <View style={styles.handle} />
      <View style={styles.badge}>
        <Icon name="revision" size={28} tone="brand" />
      </View>
      <Text style={styles.title} role="heading">
        {t('إعادة التشغيل مطلوبة', 'Restart required')}
      </Text>
      <Text style={styles.text}>
        {t(
          'يرجى إغلاق التطبيق وإعادة فتحه لتطبيق اللغة الجديدة.',
          'Please close and reopen the app to apply the new language.',
        )}
      </Text>
      <View style={styles.action}>
        <Button label={t('حسناً', 'Got it')} testID="restart-required-confirm" onPress={onClose} />
      </View>
    </ModalSheet>
  );
}

const BADGE_SIZE = 64;

const makeStyles = (c: Palette) => ({
  sheet: {
    alignItems: 'center',
    gap: spacing[3],
    padding: spacing[5],
    paddingTop: spacing[3],
    backgroundColor: c.neutral[0],
    borderTopLeftRadius: radii['2xl'],
    borderTopRightRadius: radii['2xl'],
  },
  handle: { width: 40, height: 4, borderRadius: 2, backgroundColor: c.neutral[300] },
  badge: {
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    marginTop: spacing[3],
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.brand[50],
  },
  title: {
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 18,
    color: c.neutral[900],
    textAlign: 'center',
  },
  text: {
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 15,
    lineHeight: 24,
    color: c.neutral[600],
    textAlign: 'center',
  },
  action: { alignSelf: 'stretch', marginTop: spacing[3] },
});
