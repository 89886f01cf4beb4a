import { Text, View } from 'react-native';
import type { Service } from '@/core/records/services';
import { contentAlign, isAr, t } from '@/core/words';
import { deliverablesSummary } from '@/listing/deliverables';
import { IconText } from '@/ui/IconText';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { SectionHeader } from './SectionHeader';

/** What the buyer will hold in their hands; nothing when the seller did not say. */
export function DeliverablesBlock({ deliverables }: Pick<Service, 'deliverables'>) {
  const styles = useThemedStyles(makeStyles);
  const summary = deliverablesSummary(deliverables, isAr);
  if (!summary) return null;
  const { formats, sourceLine, note } = summary;
  return (
    <View style={styles.section}>
      <SectionHeader title={t('ما ستستلمه', 'What you receive')} />
      {formats.length > 0 && (
        <View style={styles.chips}>
          {formats.map((format, position) => (
            <View key={`${position} ${format}`} style={styles.chip}>
              <Text style={styles.chipText}>{format}</Text>
            </View>
          ))}
        </View>
      )}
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
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  chip: {
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
    borderRadius: radii.full,
    backgroundColor: c.neutral[100],
  },
  chipText: {
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 13,
    lineHeight: 21,
    color: c.neutral[800],
  },
  text: {
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 14,
    lineHeight: 23,
    color: c.neutral[700],
  },
});
