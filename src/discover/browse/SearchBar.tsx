import { useState } from 'react';
import { TextInput, View } from 'react-native';
import { inputStart, t } from '@/core/words';
import { moveReaderTo } from '@/device/readerPlace';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { useReadNext } from '@/ui/readingPlace';
import { useColors, useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';

type SearchBarProps = {
  value: string;
  onChangeText: (text: string) => void;
  placeholder?: string;
  /** The keyboard's search key. */
  onSubmit?: () => void;
  onFocus?: () => void;
  /** A screen reader goes on here. */
  isCalled?: boolean;
};

export function SearchBar({
  value,
  onChangeText,
  placeholder = t('ابحث عن خدمة…', 'Search services…'),
  onSubmit,
  onFocus,
  isCalled = false,
}: SearchBarProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const [focused, setFocused] = useState(false);
  const field = useReadNext<TextInput>(isCalled);
  const clear = () => {
    onChangeText('');
    if (field.current) moveReaderTo(field.current);
  };
  return (
    <View style={[styles.bar, focused && styles.focused]}>
      <View aria-hidden importantForAccessibility="no-hide-descendants">
        <Icon name="browse" size={20} tone="subtle" />
      </View>
      <TextInput
        ref={field}
        value={value}
        onChangeText={onChangeText}
        onSubmitEditing={onSubmit}
        onFocus={() => {
          setFocused(true);
          onFocus?.();
        }}
        onBlur={() => setFocused(false)}
        // With larger letters its hint would be cut.
        maxFontSizeMultiplier={1.2}
        placeholder={placeholder}
        placeholderTextColor={colors.neutral[500]}
        accessibilityLabel={placeholder}
        returnKeyType="search"
        enterKeyHint="search"
        autoCorrect={false}
        autoCapitalize="none"
        style={styles.field}
      />
      {value !== '' && (
        <PressLink accessibilityLabel={t('مسح', 'Clear')} onPress={clear} style={styles.clear}>
          <View style={styles.clearDisc}>
            <Icon name="close" size={12} tone="muted" strokeWidth={2.5} />
          </View>
        </PressLink>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  bar: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: spacing[3],
    borderRadius: radii.xl,
    borderWidth: 1.5,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  focused: { borderColor: c.brand[500] },
  field: {
    flex: 1,
    // A browser's field is never narrower than twenty letters by itself.
    minWidth: 0,
    minHeight: 44,
    paddingHorizontal: spacing[2],
    paddingVertical: 0,
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 15,
    color: c.neutral[900],
    textAlign: inputStart,
  },
  clear: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  clearDisc: {
    width: 20,
    height: 20,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.neutral[200],
  },
});
