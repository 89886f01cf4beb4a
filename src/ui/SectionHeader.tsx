import { Text, View } from 'react-native';
import type { Palette } from './palettes';
import { TextLink } from './TextLink';
import { text } from './text';
import { useThemedStyles } from './theme';
import { spacing } from './tokens';
import { growingFrom } from './wrappingRow';

type SectionHeaderProps = { title: string; actionLabel?: string; onActionPress?: () => void };

/** The heading of a section, with an optional link at its end. */
export function SectionHeader({ title, actionLabel, onActionPress }: SectionHeaderProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row}>
      <Text style={[styles.title, growingFrom(TITLE_WIDTH)]} role="heading" aria-level={2}>
        {title}
      </Text>
      {actionLabel && onActionPress && (
        <TextLink role="button" onPress={onActionPress}>
          {actionLabel}
        </TextLink>
      )}
    </View>
  );
}

/** With less room words break in the middle: the link goes below. */
const TITLE_WIDTH = 110;

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[3],
  },
  title: text.heading(c),
});
