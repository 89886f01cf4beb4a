import { Pressable, Text } from 'react-native';
import { ltrIsolate, t, textStart } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT, PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { fonts } from '@/ui/tokens';

interface EmailSuggestionProps {
  suggestion: string;
  onAccept: (email: string) => void;
  testID?: string;
}

/** Below an e-mail field whose domain looks mistyped; a tap corrects it. */
export function EmailSuggestion({ suggestion, onAccept, testID }: EmailSuggestionProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Pressable
      role="button"
      accessibilityLabel={t(`هل تقصد ${suggestion}؟`, `Did you mean ${suggestion}?`)}
      hitSlop={6}
      onPress={() => onAccept(suggestion)}
      testID={testID}
      style={({ pressed }) => [LINK_HIT, pressed && PRESSED_FX]}
    >
      <Text style={styles.text}>
        {t('هل تقصد ', 'Did you mean ')}
        <Text style={styles.address}>{ltrIsolate(suggestion)}</Text>
        {t('؟', '?')}
      </Text>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  text: {
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 14,
    lineHeight: 22,
    color: c.warning[700],
    textAlign: textStart,
  },
  address: { fontFamily: fonts.arabicMobileSemiBold },
});
