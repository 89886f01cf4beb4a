import { Text, View } from 'react-native';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { Topic } from './supportTopics';

interface TopicChipsProps<Value extends string> {
  label: string;
  topics: Topic<Value>[];
  selected: Value;
  onSelect: (value: Value) => void;
  disabled?: boolean;
}

/** One choice among many short ones, all of them in sight. */
export function TopicChips<Value extends string>(props: TopicChipsProps<Value>) {
  const { label, topics, selected, onSelect, disabled = false } = props;
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.block}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.chips} role="radiogroup" accessibilityLabel={label}>
        {topics.map((topic) => (
          <Chip
            key={topic.value}
            topic={topic}
            selected={topic.value === selected}
            disabled={disabled}
            onPress={() => onSelect(topic.value)}
          />
        ))}
      </View>
    </View>
  );
}

interface ChipProps {
  topic: Topic<string>;
  selected: boolean;
  disabled: boolean;
  onPress: () => void;
}

function Chip({ topic, selected, disabled, onPress }: ChipProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <PressSurface
      role="radio"
      accessibilityLabel={topic.label}
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[styles.chip, selected && styles.selected]}
    >
      {topic.icon && (
        <Icon
          name={topic.icon}
          size={16}
          color={selected ? colors.brand[600] : colors.neutral[500]}
        />
      )}
      <Text style={[styles.chipLabel, selected && styles.selectedLabel]}>{topic.label}</Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  block: { marginTop: spacing[4] },
  label: { ...text.label(c), marginBottom: spacing[2] },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  chip: {
    minHeight: 44,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing[3],
    borderRadius: radii.full,
    borderWidth: 1,
    borderColor: c.neutral[300],
    backgroundColor: c.neutral[0],
  },
  selected: { borderColor: c.brand[500], backgroundColor: c.brand[50] },
  chipLabel: { ...text.label(c), flexShrink: 1 },
  selectedLabel: { color: c.brand[700] },
});
