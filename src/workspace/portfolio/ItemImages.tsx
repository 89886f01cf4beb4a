import Plus from 'lucide-react-native/icons/plus';
import { Text, View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { RemoveImageButton } from '@/listing/images/RemoveImageButton';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { ThumbImage } from '@/ui/ThumbImage';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { PORTFOLIO_MAX_IMAGES } from './portfolioDraft';
import type { ItemEditor } from './useItemEditor';

type ItemImagesProps = { images: readonly string[] } & Pick<
  ItemEditor,
  'submitting' | 'uploadingImage' | 'addImage' | 'removeImage'
>;

/** The pictures of a saved item: each change is saved at once. */
export function ItemImages({
  images,
  submitting,
  uploadingImage,
  addImage,
  removeImage,
}: ItemImagesProps) {
  const styles = useThemedStyles(makeStyles);
  const brand = useColors().brand[600];
  const [count, max] = [formatCount(images.length), formatCount(PORTFOLIO_MAX_IMAGES)];
  const isResting = submitting || uploadingImage;
  return (
    <View>
      <Text style={styles.label}>{t(`الصور (${count}/${max})`, `Images (${count}/${max})`)}</Text>
      <View style={styles.tiles}>
        {images.map((path, place) => (
          <View key={path}>
            <ThumbImage path={path} style={styles.picture} />
            <RemoveImageButton
              place={place}
              disabled={isResting}
              onPress={() => removeImage(path)}
            />
          </View>
        ))}
        {images.length < PORTFOLIO_MAX_IMAGES && (
          <PressSurface
            accessibilityLabel={t('إضافة صورة', 'Add image')}
            aria-disabled={isResting}
            aria-busy={uploadingImage}
            disabled={isResting}
            onPress={addImage}
            style={[styles.add, isResting && styles.faded]}
          >
            {uploadingImage && <Spinner />}
            <Plus size={20} color={brand} />
          </PressSurface>
        )}
      </View>
    </View>
  );
}

const TILE = 64;

const makeStyles = (c: Palette) => ({
  label: text.label(c),
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[4], marginTop: spacing[3] },
  picture: {
    width: TILE,
    height: TILE,
    borderRadius: radii.md,
    backgroundColor: c.neutral[200],
  },
  add: {
    width: TILE,
    height: TILE,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing[1],
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: c.brand[500],
    borderRadius: radii.md,
    backgroundColor: c.neutral[0],
  },
  faded: { opacity: 0.5 },
});
