import { Image, Text, View } from 'react-native';
import { formatCount, t } from '@/core/words';
import type { Photo } from '@/device/photos';
import { FieldError } from '@/ui/FieldError';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { RemoveImageButton } from '../images/RemoveImageButton';
import { MAX_SERVICE_IMAGES } from '../images/serviceImages';

type NewPicturesProps = {
  images: readonly Photo[];
  picking: boolean;
  /** While they are sent. */
  disabled: boolean;
  onAdd: () => void;
  onRemove: (uri: string) => void;
  error?: string;
};

/** The pictures of a new listing, kept on the phone until it is sent. */
export function NewPictures({
  images,
  picking,
  disabled,
  onAdd,
  onRemove,
  error,
}: NewPicturesProps) {
  const styles = useThemedStyles(makeStyles);
  const [count, max] = [images.length, MAX_SERVICE_IMAGES];
  return (
    <View style={styles.section}>
      <Text style={styles.label}>
        {t(`الصور (${formatCount(count)}/${formatCount(max)})`, `Images (${count}/${max})`)}
        <Text style={styles.required}> *</Text>
      </Text>
      <Text style={styles.hint}>
        {t(
          'صورة واضحة بعرض ٧١٢ وارتفاع ٤٣٠ بكسل على الأقل، من عملك الحقيقي، بدون أرقام هواتف أو روابط تواصل.',
          'A clear image at least 712×430 px, from your real work, with no phone numbers or contact links.',
        )}
      </Text>
      <Text style={styles.hint}>
        {t('الصورة الأولى هي الغلاف.', 'The first image is the cover.')}
      </Text>
      <View style={styles.tiles}>
        {images.map(({ uri }, place) => (
          <View key={uri}>
            <Image source={{ uri }} style={styles.tile} />
            <RemoveImageButton place={place} disabled={disabled} onPress={() => onRemove(uri)} />
          </View>
        ))}
        {count < max && (
          <PressSurface
            accessibilityLabel={t('إضافة صور', 'Add images')}
            disabled={disabled || picking}
            onPress={onAdd}
            style={[styles.tile, styles.add]}
          >
            {picking ? <Spinner /> : <Icon name="camera" tone="brand" />}
          </PressSurface>
        )}
      </View>
      <FieldError message={error} />
    </View>
  );
}

const TILE = 64;

const makeStyles = (c: Palette) => ({
  section: { marginTop: spacing[4] },
  label: text.label(c),
  required: { color: c.danger[600] },
  hint: text.note(c),
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[3], marginTop: spacing[3] },
  tile: {
    width: TILE,
    height: TILE,
    borderRadius: radii.md,
    backgroundColor: c.neutral[200],
  },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: c.brand[500],
    backgroundColor: c.neutral[0],
  },
});
