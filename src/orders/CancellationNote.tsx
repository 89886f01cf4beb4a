import { Text, View } from 'react-native';
import { openOn } from '@/core/openScreen';
import { t } from '@/core/words';
import { wholeAmounts } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { type CancellationWords, inBrief } from './cancellationWords';

type CancellationNoteProps = {
  note: CancellationWords;
  variant?: 'card' | 'inline';
  /** Of the service, for its buyer. */
  orderAgainSlug?: string | null;
};

/** Why an order was called off; who was charged nothing may order again. */
export function CancellationNote({
  note,
  variant = 'card',
  orderAgainSlug = null,
}: CancellationNoteProps) {
  const styles = useThemedStyles(makeStyles);
  const inline = variant === 'inline';
  return (
    <View>
      <Text style={inline ? styles.inlineText : styles.text}>
        {wholeAmounts(inline ? inBrief(note.text) : note.text)}
      </Text>
      {note.unpaid && orderAgainSlug && (
        <View style={styles.again}>
          <TextLink
            role="button"
            onPress={() => openOn('browse', { kind: 'service_detail', slug: orderAgainSlug })}
          >
            {t('اطلب مرة أخرى', 'Order again')}
          </TextLink>
        </View>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  text: text.body(c),
  inlineText: text.note(c),
  again: { alignItems: 'flex-start' },
});
