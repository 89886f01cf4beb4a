import { useEffect } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';
import { announced, ledTo } from '@/device/announced';
import { SheetWindow } from '@/device/SheetWindow';
import { SWITCH_STALL_MS, switchingCopy, useLocaleSwitchStore } from '@/ui/language/localeSwitch';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { RestartRequiredModal } from './RestartRequiredModal';

/** Covers the app while it restarts in the other language. */
export function LanguageSwitchOverlay() {
  const { target, stalled, stall, dismissStall } = useLocaleSwitchStore();
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();

  useEffect(() => {
    if (!target) return;
    const timer = setTimeout(stall, SWITCH_STALL_MS);
    return () => clearTimeout(timer);
  }, [target, stall]);

  if (!target) return stalled && <RestartRequiredModal visible onClose={dismissStall} />;
  const copy = switchingCopy(target);
  return (
    <SheetWindow visible onClose={() => {}} animation="none" label={copy}>
      <View
        testID="language-switch-overlay"
        accessibilityLabel={copy}
        {...announced}
        {...ledTo}
        style={styles.cover}
      >
        <ActivityIndicator size="large" color={colors.brand[600]} />
        <Text style={styles.copy}>{copy}</Text>
      </View>
    </SheetWindow>
  );
}

const makeStyles = (c: Palette) => ({
  cover: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing[4],
    backgroundColor: c.neutral[0],
  },
  copy: {
    ...text.item(c),
    textAlign: 'center',
  },
});
