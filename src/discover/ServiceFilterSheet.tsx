/*
 * Shows a bottom sheet in which sort order, price range and presence are edited as a draft. The
 * outer component handles the window, the backdrop and the height limit; the form inside copies
 * the filters in force into its own state when it mounts. Edits stay in that state until Apply
 * hands over a complete set of filters, and closing the sheet by its backdrop reports none of
 * them. Neither button closes the sheet itself, so the owner of visible does that in onApply.
 */
import { useState } from 'react';
import { Pressable, ScrollView, Text, useWindowDimensions, View } from 'react-native';
import { t, textStart } from '@/core/words';
import { useInsets } from '@/device/insets';
import { SheetWindow } from '@/device/SheetWindow';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import { parseIqdAmount } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { NO_FILTERS, type ServiceFilters, SORT_OPTIONS } from './serviceFilters';

/**
 * Greatest share of the window height the sheet may take: on a window 800 high it stops at 704,
 * which leaves part of the backdrop free to press.
 */
const SHEET_SHARE = 0.88;

type ServiceFilterSheetProps = {
  visible: boolean;
  value: ServiceFilters;
  onApply: (filters: ServiceFilters) => void;
  onClose: () => void;
};

/** Order, price range and presence, chosen together and applied in one step. */
export function ServiceFilterSheet({ visible, value, onApply, onClose }: ServiceFilterSheetProps) {
  const styles = useThemedStyles(makeStyles);
  const { height } = useWindowDimensions();
  // The bottom padding is the larger of this inset and the normal spacing, not their sum. With an
  // inset of 0 the buttons still keep their distance from the edge.
  const { bottom } = useInsets();
  // The backdrop comes before the sheet, so the sheet lies over it and presses on the sheet don't
  // close it. The form's key is built from the content of the filters, not from the object: a
  // redraw with an equal copy keeps what the user has typed, while a real change of the filters
  // mounts a fresh form.
  return (
    <SheetWindow
      visible={visible}
      onClose={onClose}
      animation="fade"
      label={t('تصفية النتائج', 'Filter results')}
    >
      <KeyboardAvoidingBody style={styles.window}>
        <Pressable
          role="button"
          accessibilityLabel={t('إغلاق', 'Close')}
          onPress={onClose}
          style={styles.backdrop}
        />
        <View
          style={[
            styles.sheet,
            { maxHeight: height * SHEET_SHARE, paddingBottom: Math.max(spacing[4], bottom) },
          ]}
        >
          {visible && (
            // Opened anew, or over other filters, the sheet starts from those in force.
            <FilterForm key={JSON.stringify(value)} value={value} onApply={onApply} />
          )}
        </View>
      </KeyboardAvoidingBody>
    </SheetWindow>
  );
}

/**
 * Holds the draft. The initial values are read only at mount, so a later change of value reaches
 * these fields only through the new key set by the parent.
 */
function FilterForm({ value, onApply }: Pick<ServiceFilterSheetProps, 'value' | 'onApply'>) {
  const styles = useThemedStyles(makeStyles);
  const [sortBy, setSortBy] = useState(value.sortBy);
  // Prices are kept as text while they are edited. A missing price becomes an empty field, while 0
  // stays "0" because ?? replaces only null and undefined.
  const [minimum, setMinimum] = useState(value.minPrice?.toString() ?? '');
  const [maximum, setMaximum] = useState(value.maxPrice?.toString() ?? '');
  const [onlineOnly, setOnlineOnly] = useState(value.onlineOnly);
  // The buttons stand outside the scroll view, so they stay in reach however long the options are.
  // Clear applies NO_FILTERS at once instead of just emptying the fields. Apply sends all four
  // values together, with the price texts parsed only at that moment. Taps are handled while the
  // keyboard is up, so choosing a sort order after typing a price takes one tap, not two.
  return (
    <>
      <ScrollView style={styles.scroll} keyboardShouldPersistTaps="handled">
        <Text style={styles.heading} role="heading">
          {t('الترتيب', 'Sort')}
        </Text>
        <View role="radiogroup" aria-label={t('الترتيب', 'Sort')}>
          {SORT_OPTIONS.map((option) => (
            <ChoiceRow
              key={option.key}
              role="radio"
              label={option.label}
              chosen={option.key === sortBy}
              onPress={() => setSortBy(option.key)}
            />
          ))}
        </View>
        <Text style={styles.heading} role="heading">
          {t('نطاق السعر (د.ع)', 'Price range (IQD)')}
        </Text>
        <View style={styles.pair}>
          <View style={styles.half}>
            <Input
              label={t('الأدنى', 'Min')}
              accessibilityLabel={t('السعر الأدنى', 'Minimum price')}
              placeholder="0"
              value={minimum}
              onChangeText={setMinimum}
              keyboardType="number-pad"
            />
          </View>
          <View style={styles.half}>
            <Input
              label={t('الأعلى', 'Max')}
              accessibilityLabel={t('السعر الأعلى', 'Maximum price')}
              placeholder={t('بلا حد', 'No limit')}
              value={maximum}
              onChangeText={setMaximum}
              keyboardType="number-pad"
            />
          </View>
        </View>
        <View style={styles.online}>
          <ChoiceRow
            role="checkbox"
            label={t('المتصلون الآن فقط', 'Online now only')}
            dot
            chosen={onlineOnly}
            onPress={() => setOnlineOnly(!onlineOnly)}
          />
        </View>
      </ScrollView>
      <View style={styles.pair}>
        <View style={styles.half}>
          <Button
            label={t('مسح', 'Clear')}
            variant="secondary"
            onPress={() => onApply(NO_FILTERS)}
          />
        </View>
        <View style={styles.half}>
          <Button
            label={t('تطبيق', 'Apply')}
            onPress={() =>
              onApply({
                sortBy,
                minPrice: parseIqdAmount(minimum),
                maxPrice: parseIqdAmount(maximum),
                onlineOnly,
              })
            }
          />
        </View>
      </View>
    </>
  );
}

/**
 * One row serves both kinds of choice. The role only tells assistive technology which kind it is;
 * whether one or several rows can be chosen is decided by the caller's state.
 */
type ChoiceRowProps = {
  role: 'radio' | 'checkbox';
  label: string;
  /** A presence dot before the label, green while chosen. */
  dot?: boolean;
  chosen: boolean;
  onPress: () => void;
};

/**
 * The row has no state of its own. A sort row sets its own key, so pressing it twice leaves it
 * chosen, while the online row is passed a handler that toggles.
 */
function ChoiceRow({ role, label, dot = false, chosen, onPress }: ChoiceRowProps) {
  const styles = useThemedStyles(makeStyles);
  // Later styles win: while a chosen row is pressed, the grey of the press covers its brand tint.
  return (
    <Pressable
      role={role}
      aria-checked={chosen}
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        styles.choice,
        chosen && styles.chosen,
        pressed && styles.choicePressed,
      ]}
    >
      {dot && <View style={[styles.dot, chosen && styles.greenDot]} />}
      <Text style={[styles.choiceLabel, chosen && styles.chosenLabel]}>{label}</Text>
      {chosen && <Icon name="check" size={18} tone="brand" />}
    </Pressable>
  );
}

/**
 * The scroll area may shrink but not grow. A short form therefore keeps the sheet low, and when
 * the height limit is reached the options scroll while the buttons keep their full size.
 */
const makeStyles = (c: Palette) => ({
  window: { flex: 1, justifyContent: 'flex-end', backgroundColor: c.overlay.scrim },
  backdrop: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  sheet: {
    flexShrink: 1,
    paddingHorizontal: spacing[4],
    paddingTop: spacing[2],
    borderTopLeftRadius: radii.xl,
    borderTopRightRadius: radii.xl,
    backgroundColor: c.neutral[0],
  },
  scroll: { flexGrow: 0, flexShrink: 1, marginBottom: spacing[4] },
  heading: {
    marginTop: spacing[4],
    marginBottom: spacing[1],
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 16,
    lineHeight: 26,
    color: c.neutral[900],
    textAlign: textStart,
  },
  pair: { flexDirection: 'row', gap: spacing[3] },
  half: { flex: 1 },
  online: { marginTop: spacing[4] },
  choice: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
  },
  chosen: { backgroundColor: c.brand[50] },
  choicePressed: { backgroundColor: c.neutral[100] },
  choiceLabel: {
    flex: 1,
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 15,
    lineHeight: 24,
    color: c.neutral[800],
    textAlign: textStart,
  },
  chosenLabel: { fontFamily: fonts.arabicMobileMedium, color: c.brand[700] },
  dot: { width: 10, height: 10, borderRadius: radii.full, backgroundColor: c.neutral[300] },
  greenDot: { backgroundColor: c.success[500] },
});
