import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { ServiceCard } from '@/core/records/services';
import { t } from '@/core/words';
import { CardThumb } from '@/ui/CardThumb';
import { Icon } from '@/ui/Icon';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { useServiceCardImages } from './useServiceCardImages';

type ServiceCardCoverProps = {
  service: Pick<ServiceCard, 'thumbnail_url' | 'is_promoted'>;
  /** In points; picks the size of the file. */
  width: number;
  aspectRatio?: number;
  glyphSize?: number;
  style?: StyleProp<ViewStyle>;
};

/** Width by height. */
const COVER_SHAPE = 4 / 3;

/** The picture at the top of a service card, with the badge of a promoted service. */
export function ServiceCardCover({
  service,
  width,
  aspectRatio = COVER_SHAPE,
  glyphSize = 34,
  style,
}: ServiceCardCoverProps) {
  const styles = useThemedStyles(makeStyles);
  const { sources, backdropSources } = useServiceCardImages(service.thumbnail_url, width);
  return (
    <View style={[styles.cover, { aspectRatio }, style]}>
      <CardThumb
        sources={sources}
        backdropSources={backdropSources}
        boxShape={aspectRatio}
        style={fill}
        placeholder={<Icon name="sparkles" size={glyphSize} tone="faint" />}
      />
      {service.is_promoted && (
        <View style={styles.badge}>
          <Pill tone="solid" label={t('مميّز', 'Featured')} />
        </View>
      )}
    </View>
  );
}

const fill = { width: '100%', height: '100%' } as const;

const makeStyles = (c: Palette) => ({
  cover: {
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.neutral[100],
  },
  badge: { position: 'absolute', top: spacing[2], left: spacing[2] },
});
