import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { isAr, readsAgainstUi } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { spacing } from './tokens';

type LineWithTitleProps = {
  words: string;
  /** What somebody wrote, at the end of the words. */
  title?: string | null;
  style: StyleProp<TextStyle>;
};

/** One line that ends with a title. One in the other script is cut at its own end, not in the middle of the line. */
export function LineWithTitle({ words, title, style }: LineWithTitleProps) {
  const start = title ? words.indexOf(title) : -1;
  if (start <= 0 || !readsAgainstUi(title, isAr)) {
    return (
      <Text style={style} numberOfLines={1}>
        {words}
      </Text>
    );
  }
  return (
    <View style={[row, fontScale() > LARGE_LETTERS && below]}>
      <Text style={[style, whole]} numberOfLines={1}>
        {words.slice(0, start).replace(ISOLATE, '').trim()}
      </Text>
      <Text style={[style, cut]} numberOfLines={1}>
        {title}
      </Text>
    </View>
  );
}

/** With larger ones little would be left of the title: it stands below. */
const LARGE_LETTERS = 1.5;

const ISOLATE = /[\u2066-\u2069]/g;

const row = { flexDirection: 'row', flexShrink: 1, columnGap: spacing[1] } as const;
const below = { flexDirection: 'column' } as const;
// The browser would shrink both.
const whole = { flexShrink: 0 };
const cut = { flexShrink: 1 };
