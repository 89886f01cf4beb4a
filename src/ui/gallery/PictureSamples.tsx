import { FlatList, View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { AvatarImage } from '../AvatarImage';
import { Button } from '../Button';
import { CardThumb } from '../CardThumb';
import { Icon } from '../Icon';
import { IconText } from '../IconText';
import { useRtlSafeCells } from '../lists/useRtlSafeCells';
import { serviceBackdropCandidates, serviceCardImageCandidates } from '../mediaUrls';
import type { Palette } from '../palettes';
import { ServiceThumb } from '../ServiceThumb';
import { ThumbImage } from '../ThumbImage';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { radii, spacing } from '../tokens';
import { Sample, SampleGroup } from './Sample';

const PICTURE = '/uploads/services/design-creative-7a.jpg';
/** The sandbox has no smaller files of it, so the widgets fall back to the full one. */
const PICTURE_WITHOUT_SIZES = '/uploads/services/design-creative-old1.jpg';
const MISSING_PICTURE = '/uploads/services/missing.jpg';
const PORTRAIT = '/uploads/avatars/scarf-noor.png';

export function PictureSamples() {
  const styles = useThemedStyles(makeStyles);
  const placeholder = (
    <View style={[styles.thumb, styles.placeholder]}>
      <Icon name="sparkles" tone="brand" />
    </View>
  );
  return (
    <SampleGroup title="Pictures">
      <Sample note="CardThumb">
        <CardThumb
          sources={serviceCardImageCandidates(PICTURE, 300)}
          backdropSources={serviceBackdropCandidates(PICTURE)}
          style={styles.card}
        />
      </Sample>
      <Sample note="ServiceThumb, ThumbImage, AvatarImage">
        <View style={styles.row}>
          <ServiceThumb path={PICTURE} style={styles.thumb} />
          <ServiceThumb path={PICTURE_WITHOUT_SIZES} style={styles.thumb} />
          <ServiceThumb path={MISSING_PICTURE} style={styles.thumb} placeholder={placeholder} />
          <ThumbImage path={PICTURE_WITHOUT_SIZES} style={styles.thumb} />
          <AvatarImage path={PORTRAIT} size={96} style={styles.avatar} />
        </View>
      </Sample>
      <Sample note="IconText">
        <IconText icon="star" filled iconColor="#d97706" style={styles.text}>
          {t('٤٫٩ من ١٢٨ تقييماً', '4.9 from 128 reviews')}
        </IconText>
        <IconText trailingIcon="chevron-forward" style={[styles.text, styles.centred]}>
          {t('كل التقييمات', 'All reviews')}
        </IconText>
        <IconText icon="timer" style={styles.text}>
          {t(
            'نص طويل يلتف على سطرين بدل أن يدفع الأيقونة خارج الشاشة أو يختفي خلفها',
            'A long text that wraps to a second line instead of pushing its icon off the screen',
          )}
        </IconText>
      </Sample>
      <Sample note={t('قائمة أفقية', 'sideways list')}>
        <SidewaysList />
      </Sample>
    </SampleGroup>
  );
}

const TILES = Array.from({ length: 24 }, (_, index) => index + 1);

function SidewaysList() {
  const styles = useThemedStyles(makeStyles);
  return (
    <FlatList
      horizontal
      {...useRtlSafeCells()}
      testID="gallery-sideways"
      data={TILES}
      keyExtractor={String}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
      renderItem={({ item }) => (
        <Button variant="secondary" fullWidth={false} label={formatCount(item)} />
      )}
    />
  );
}

const makeStyles = (c: Palette) => ({
  card: { width: '100%', aspectRatio: 2, borderRadius: radii.xl },
  row: { flexDirection: 'row', gap: spacing[2] },
  thumb: { width: 56, height: 56, borderRadius: radii.lg },
  avatar: { width: 56, height: 56, borderRadius: radii.full },
  placeholder: { alignItems: 'center', justifyContent: 'center', backgroundColor: c.brand[50] },
  text: text.body(c),
  centred: { textAlign: 'center' },
});
