import { Text, View } from 'react-native';
import { openOn } from '@/core/openScreen';
import { t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import type { CancellationWords } from './cancellationWords';

type CancellationNoteProps = {
  note: CancellationWords;
  variant?: 'card' | 'inline';
  /** Of the service, for its buyer. */
  orderAgainSlug?: string | null;
};

/** Larger letters get more lines, so that they cost no words. */
const INLINE_LINES = 3;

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
      <Text
        style={inline ? styles.inlineText : styles.text}
        numberOfLines={inline ? Math.ceil(INLINE_LINES * fontScale()) : undefined}
      >
        {note.text}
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
  // Its first line is cut at the top, and the signs of "أُلغي" reach above it.
  inlineText: { ...text.note(c), paddingTop: 2 },
  again: { alignItems: 'flex-start' },
});
