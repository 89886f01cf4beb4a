import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { contentAlign, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { Icon } from './Icon';
import { PressSurface } from './Press';
import type { Palette } from './palettes';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { radii, spacing } from './tokens';
import { growingFrom } from './wrappingRow';

type ChoiceRowProps = {
  /** A radio choice is one of several; a checkbox stands for itself. */
  kind?: 'radio' | 'checkbox';
  label: string;
  /** A person wrote the label: it stands on the side of its own script, in two lines at most. */
  isContent?: boolean;
  detail?: ReactNode;
  /** A picture before the label; the label says it all. */
  logo?: ReactNode;
  /** What a screen reader says where that is more than the label and the price. */
  spoken?: string;
  /** At the end of the row: a price, or anything else. */
  end?: ReactNode;
  chosen: boolean;
  onPress: () => void;
  disabled?: boolean;
  /** Why it can't be chosen, in place of `detail`; it disables the row. */
  reason?: string;
  /** In the colour of a grave step. */
  danger?: boolean;
  testID?: string;
};

/** One choice among several, or one to make or leave. */
export function ChoiceRow({
  kind = 'radio',
  label,
  isContent = false,
  detail,
  logo,
  spoken,
  end,
  chosen,
  onPress,
  disabled = false,
  reason,
  danger = false,
  testID,
}: ChoiceRowProps) {
  const styles = useThemedStyles(makeStyles);
  const inactive = disabled || reason !== undefined;
  const note = reason ?? detail;
  const price = typeof end === 'string' ? end : undefined;
  return (
    <PressSurface
      testID={testID}
      role={kind}
      aria-checked={chosen}
      aria-disabled={inactive}
      disabled={inactive}
      accessibilityLabel={spoken ?? (price ? label + t('، ', ', ') + price : label)}
      accessibilityHint={typeof note === 'string' && !spoken ? note : undefined}
      onPress={onPress}
      style={[styles.row, chosen && (danger ? styles.chosenDanger : styles.chosen)]}
    >
      <ChoiceMark kind={kind} chosen={chosen} danger={danger} inactive={inactive} />
      {logo}
      <View style={growingFrom(WORDS_WIDTH)}>
        <Text
          style={[
            styles.label,
            inactive && styles.inactive,
            isContent && [styles.content, { textAlign: contentAlign(label) }],
          ]}
          numberOfLines={isContent ? Math.ceil(CONTENT_LINES * fontScale()) : undefined}
          // At twice the size "Communication" is wider than a small phone.
          maxFontSizeMultiplier={1.8}
        >
          {label}
        </Text>
        {typeof note === 'string' ? note !== '' && <Text style={styles.note}>{note}</Text> : note}
      </View>
      {price ? <Text style={[styles.price, inactive && styles.inactive]}>{price}</Text> : end}
    </PressSurface>
  );
}

type ChoiceMarkProps = {
  kind: 'radio' | 'checkbox';
  chosen: boolean;
  danger?: boolean;
  inactive?: boolean;
};

/** The circle or box that shows whether something is chosen. */
export function ChoiceMark({ kind, chosen, danger = false, inactive = false }: ChoiceMarkProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const ink = (danger ? colors.danger : colors.brand)[500];
  const fill = danger ? colors.fill.danger : colors.fill.brand;
  const box = kind === 'checkbox';
  return (
    <View
      aria-hidden
      style={[
        styles.mark,
        box && styles.box,
        chosen && { borderColor: box ? fill : ink },
        chosen && box && { backgroundColor: fill },
        inactive && styles.inactiveMark,
      ]}
    >
      {chosen &&
        (box ? (
          <Icon name="check" size={14} strokeWidth={3} color={colors.onFill.text} />
        ) : (
          <View style={[styles.dot, { backgroundColor: ink }]} />
        ))}
    </View>
  );
}

type ChoiceGroupProps = {
  kind?: 'radio' | 'checkbox';
  /** What is chosen here. */
  label: string;
  /** For a sheet whose title says it already. */
  labelHidden?: boolean;
  /** Marks the label with an asterisk. */
  required?: boolean;
  children: ReactNode;
};

/** The rows that belong together. */
export function ChoiceGroup({
  kind = 'radio',
  label,
  labelHidden = false,
  required = false,
  children,
}: ChoiceGroupProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      {!labelHidden && (
        <Text style={styles.legend} role="heading" aria-level={2}>
          {label}
          {required && <Text style={styles.required}> *</Text>}
        </Text>
      )}
      <View
        role={kind === 'radio' ? 'radiogroup' : 'group'}
        aria-label={label}
        // A phone's reader has heard the words before it.
        importantForAccessibility="no"
        style={styles.group}
      >
        {children}
      </View>
    </View>
  );
}

/** Of a row with one line of usual letters. */
export const CHOICE_ROW_HEIGHT = 56;
const MARK = 20;
/** Where a price leaves the words less than this, it stands below them. */
const WORDS_WIDTH = 100;
/** Larger letters get more lines, so that they cost no words. */
const CONTENT_LINES = 2;

const makeStyles = (c: Palette) => ({
  legend: { ...text.label(c), marginBottom: spacing[2] },
  required: { color: c.danger[600] },
  group: { gap: spacing[2] },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    columnGap: spacing[3],
    minHeight: CHOICE_ROW_HEIGHT,
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderWidth: 1,
    borderColor: c.neutral[200],
    borderRadius: radii.xl,
    backgroundColor: c.neutral[0],
  },
  chosen: { borderColor: c.brand[500], backgroundColor: c.brand[50] },
  chosenDanger: { borderColor: c.danger[500], backgroundColor: c.danger[50] },
  // The words that say why stay readable.
  inactive: { color: c.neutral[500] },
  inactiveMark: { opacity: 0.5 },
  mark: {
    width: MARK,
    height: MARK,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: c.neutral[400],
    borderRadius: MARK / 2,
  },
  box: { borderRadius: radii.md },
  dot: { width: 10, height: 10, borderRadius: 5 },
  label: text.item(c),
  // As wide as its words: a short name in the other script still begins where the row does.
  content: { alignSelf: 'flex-start' },
  note: text.note(c),
  price: { ...text.item(c), marginStart: 'auto' },
});
