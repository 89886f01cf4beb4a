import { Text, View } from 'react-native';
import type { Service } from '@/core/records/services';
import { contentAlign, isAr, t } from '@/core/words';
import { IconText } from '@/ui/IconText';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { Tags } from '@/ui/Tags';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { deliverablesSummary } from './deliverables';

/** What the buyer will hold in their hands; nothing when the seller did not say. */
export function DeliverablesBlock({ deliverables }: Pick<Service, 'deliverables'>) {
  const styles = useThemedStyles(makeStyles);
  const summary = deliverablesSummary(deliverables, isAr);
  if (!summary) return null;
  const { formats, sourceLine, note } = summary;
  return (
    <View style={styles.section}>
      <SectionHeader title={t('ما ستستلمه', 'What you receive')} />
      {formats.length > 0 && <Tags labels={formats} />}
      {sourceLine && (
        <IconText icon={deliverables?.source_files ? 'check' : 'info'} gap={6} style={styles.text}>
          {sourceLine}
        </IconText>
      )}
      {note && <Text style={[styles.text, { textAlign: contentAlign(note) }]}>{note}</Text>}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  section: { gap: spacing[2] },
  text: text.body(c),
});
