import { Text, View } from 'react-native';
import { contentAlign } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { SelectableText } from '@/ui/SelectableText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';

/** What a person wrote, on the side of its own script. */
export function WrittenWords({ label, words }: { label: string; words: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      <Text style={styles.label}>{label}</Text>
      <SelectableText style={[styles.words, { textAlign: contentAlign(words) }]}>
        {words}
      </SelectableText>
    </View>
  );
}

const makeStyles = (c: Palette) => ({ label: text.label(c), words: text.body(c) });
