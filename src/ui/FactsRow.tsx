import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { wholeAmounts } from './money';
import type { Palette } from './palettes';
import { useThemedStyles } from './theme';
import { radii } from './tokens';

export type Facts = readonly (string | false | null | undefined)[];

type FactsRowProps = {
  facts: Facts;
  style: StyleProp<TextStyle>;
  /** Of the first fact, where it counts most. */
  firstStyle?: StyleProp<TextStyle>;
};

/** Short facts with a dot between them; where they need a second line, neither ends in a dot. */
export function FactsRow({ facts, style, firstStyle = style }: FactsRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.window}>
      <View style={styles.row}>
        {facts
          .flatMap((fact) => fact || [])
          .map((fact, index) => (
            <View key={fact} style={styles.fact}>
              <View style={styles.dot} />
              <Text
                style={[index === 0 ? firstStyle : style, styles.words]}
                maxFontSizeMultiplier={MAX_FONT_SCALE}
              >
                {wholeAmounts(fact)}
              </Text>
            </View>
          ))}
      </View>
    </View>
  );
}

const DOT = 3;
/** Larger names and amounts would break in the middle. */
const MAX_FONT_SCALE = 1.6;
const DOT_GAP = 6;
/** Deep Arabic letters hang below the last line. */
const TAILS = 6;

const makeStyles = (c: Palette) => ({
  // Each fact has its dot before it; those at the start of a line lie outside, out of sight.
  window: { overflow: 'hidden', paddingBottom: TAILS, marginBottom: -TAILS },
  row: { flexDirection: 'row', flexWrap: 'wrap', marginStart: -(DOT + 2 * DOT_GAP) },
  fact: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  dot: {
    width: DOT,
    height: DOT,
    marginHorizontal: DOT_GAP,
    borderRadius: radii.full,
    backgroundColor: c.neutral[400],
  },
  words: { flexShrink: 1 },
});
