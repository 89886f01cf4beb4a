import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { PanelSheet } from '@/ui/PanelSheet';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';

/** Asks for a restart by hand: the app could not restart itself in the new language. */
export function RestartRequiredModal({
  visible,
  onClose,
}: {
  visible: boolean;
  onClose: () => void;
}) {
  const styles = useThemedStyles(makeStyles);
  const title = t('إعادة التشغيل مطلوبة', 'Restart required');
  return (
    <PanelSheet visible={visible} onClose={onClose} label={title}>
      <View style={styles.content}>
        <View style={styles.badge}>
          <Icon name="revision" size={28} tone="brand" />
        </View>
        <Text style={styles.title} role="heading">
          {title}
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
      </View>
    </PanelSheet>
  );
}

const BADGE_SIZE = 64;

const makeStyles = (c: Palette) => ({
  content: { alignItems: 'center', gap: spacing[3], paddingHorizontal: PAGE_SIDE },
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
    ...text.title(c),
    textAlign: 'center',
  },
  text: {
    ...text.body(c),
    textAlign: 'center',
  },
  action: { alignSelf: 'stretch', marginTop: spacing[3] },
});
