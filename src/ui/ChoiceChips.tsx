import { Text, View } from 'react-native';
import { FieldError } from './FieldError';
import { Icon, type IconName } from './Icon';
import { PressSurface } from './Press';
import type { Palette } from './palettes';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { spacing } from './tokens';

type Choice<Value> = {
  value: Value;
  label: string;
  /** What the label leaves out, such as the question of a "Yes", for a screen reader. */
  hint?: string;
  icon?: IconName;
  testID?: string;
};

type GroupProps<Value> = {
  label: string;
  /** For choices that need no word before them. */
  labelHidden?: boolean;
  /** Marks the label with an asterisk. */
  required?: boolean;
  /** Why it must be chosen, for a screen reader. */
  hint?: string;
  /** Stands above the choices, which may be more than a screen shows. */
  errorText?: string | null;
  choices: readonly Choice<Value>[];
  disabled?: boolean;
};

type ChoiceChipsProps<Value> = GroupProps<Value> & {
  selected: Value | null;
  onSelect: (value: Value) => void;
};

/** One choice among many short ones, all of them in sight. */
export function ChoiceChips<Value extends string | number>({
  selected,
  onSelect,
  ...group
}: ChoiceChipsProps<Value>) {
  return (
    <ChipGroup {...group} kind="radio" isChosen={(one) => one === selected} onPress={onSelect} />
  );
}

type TickChipsProps<Value> = GroupProps<Value> & {
  ticked: readonly Value[];
  onToggle: (value: Value) => void;
};

/** Any number of choices among many short ones. */
export function TickChips<Value extends string | number>({
  ticked,
  onToggle,
  ...group
}: TickChipsProps<Value>) {
  return (
    <ChipGroup
      {...group}
      kind="checkbox"
      isChosen={(one) => ticked.includes(one)}
      onPress={onToggle}
    />
  );
}

type ChipGroupProps<Value> = GroupProps<Value> & {
  kind: 'radio' | 'checkbox';
  isChosen: (value: Value) => boolean;
  onPress: (value: Value) => void;
};

function ChipGroup<Value extends string | number>({
  label,
  labelHidden = false,
  required = false,
  hint,
  errorText,
  choices,
  disabled = false,
  kind,
  isChosen,
  onPress,
}: ChipGroupProps<Value>) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={!labelHidden && styles.labelled}>
      {!labelHidden && (
        <Text style={styles.label} accessibilityHint={hint}>
          {label}
          {required && <Text style={styles.required}> *</Text>}
        </Text>
      )}
      <FieldError message={errorText} style={styles.error} />
      <View
        style={styles.chips}
        role={kind === 'radio' ? 'radiogroup' : 'group'}
        accessibilityLabel={label}
        // A phone's reader has heard the words before it, or needs none.
        importantForAccessibility="no"
      >
        {choices.map((choice) => (
          <Chip
            key={choice.value}
            kind={kind}
            choice={choice}
            selected={isChosen(choice.value)}
            disabled={disabled}
            onPress={() => onPress(choice.value)}
          />
        ))}
      </View>
    </View>
  );
}

type ChipProps = {
  kind: 'radio' | 'checkbox';
  choice: Choice<unknown>;
  selected: boolean;
  disabled: boolean;
  onPress: () => void;
};

function Chip({ kind, choice, selected, disabled, onPress }: ChipProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <PressSurface
      testID={choice.testID}
      role={kind}
      accessibilityLabel={choice.label}
      accessibilityHint={choice.hint}
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[styles.chip, selected && styles.selected, disabled && styles.disabled]}
    >
      {choice.icon && (
        <Icon
          name={choice.icon}
          size={16}
          color={selected ? colors.brand[600] : colors.neutral[500]}
        />
      )}
      <Text
        style={[styles.chipLabel, selected && styles.selectedLabel]}
        maxFontSizeMultiplier={1.3}
      >
        {choice.label}
      </Text>
    </PressSurface>
  );
}

const CHIP_HEIGHT = 48;

const makeStyles = (c: Palette) => ({
  labelled: { marginTop: spacing[4] },
  label: { ...text.label(c), marginBottom: spacing[2] },
  required: { color: c.danger[600] },
  error: { marginTop: 0, marginBottom: spacing[2] },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  chip: {
    minHeight: CHIP_HEIGHT,
    minWidth: 56,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[2],
    // A long label takes more lines, which full rounding would cut.
    borderRadius: CHIP_HEIGHT / 2,
    borderWidth: 1,
    borderColor: c.neutral[300],
    backgroundColor: c.neutral[0],
  },
  selected: { borderColor: c.brand[500], backgroundColor: c.brand[50] },
  disabled: { opacity: 0.5 },
  chipLabel: { ...text.label(c), flexShrink: 1 },
  selectedLabel: { color: c.brand[700] },
});
