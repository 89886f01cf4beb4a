import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { BackChevron } from '../BackChevron';
import { ICON_NAMES, ICON_TONES, Icon } from '../Icon';
import type { Palette } from '../palettes';
import { useThemedStyles } from '../theme';
import { radii, spacing, typeface } from '../tokens';
import { Sample, SampleGroup } from './Sample';

export function IconSamples() {
  const styles = useThemedStyles(makeStyles);
  return (
    <SampleGroup title="Icon">
      <View style={styles.grid}>
        {ICON_NAMES.map((name) => (
          <View key={name} style={styles.cell}>
            <Icon name={name} />
            <Text style={styles.name}>{name}</Text>
          </View>
        ))}
      </View>
      <Sample note={t('الدرجات', 'tones')}>
        <View style={styles.tones}>
          {ICON_TONES.map((tone) => (
            <View key={tone} style={tone.startsWith('inverse') ? styles.filled : styles.plain}>
              <Icon name="bell" tone={tone} />
            </View>
          ))}
        </View>
      </Sample>
      <Sample note={t('ممتلئ، وسهم الرجوع', 'filled, and the back chevron')}>
        <View style={styles.tones}>
          <Icon name="star" filled tone="warning" />
          <Icon name="play" filled tone="brand" />
          <BackChevron />
          <BackChevron tone="neutral" />
        </View>
      </Sample>
    </SampleGroup>
  );
}

const makeStyles = (c: Palette) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '25%', alignItems: 'center', gap: spacing[1], paddingVertical: spacing[2] },
  name: { ...typeface.regular(9), color: c.neutral[600], textAlign: 'center' },
  tones: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  plain: { padding: spacing[1] },
  filled: { padding: spacing[1], borderRadius: radii.md, backgroundColor: c.fill.brand },
});
