import { useState } from 'react';
import { Text, View } from 'react-native';
import type { Service } from '@/core/records/services';
import { formatCount, isAr, t } from '@/core/words';
import { announced } from '@/device/announced';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { ImageLightbox } from '@/ui/ImageLightbox';
import { Pill } from '@/ui/Pill';
import { PressLink, PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { ThumbImage } from '@/ui/ThumbImage';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { imageName, RemoveImageButton } from './RemoveImageButton';
import { savedNoteText } from './savedNote';
import { MAX_SERVICE_IMAGES } from './serviceImages';
import { useServiceImages } from './useServiceImages';

type ServiceImagesPanelProps = {
  service: Service;
  /** Gets the service with its new picture, and as it was before. */
  onImageAdded: (service: Service, before: Service) => void;
  /** What is left to do once the pictures are right. */
  nextStepLabel?: string;
  onNextStep?: () => void;
  nextStepBusy?: boolean;
};

/** The pictures of a service that the server has: each change is saved at once. */
export function ServiceImagesPanel({
  service,
  onImageAdded,
  nextStepLabel,
  onNextStep,
  nextStepBusy = false,
}: ServiceImagesPanelProps) {
  const styles = useThemedStyles(makeStyles);
  const panel = useServiceImages(service, onImageAdded);
  const { images, resting, saved } = panel;
  const [opened, setOpened] = useState<string | null>(null);
  const isDraft = service.status === 'draft';
  const isLocked = images.length === 1 && !isDraft;
  const [count, max] = [formatCount(images.length), formatCount(MAX_SERVICE_IMAGES)];
  return (
    <View style={styles.panel} testID="edit-service-images-panel">
      <Text style={styles.title}>{t(`الصور (${count}/${max})`, `Images (${count}/${max})`)}</Text>
      <Hints count={images.length} isDraft={isDraft} />
      <View style={styles.tiles}>
        {images.map((path, place) => (
          <ImageTile
            key={path}
            path={path}
            place={place}
            count={images.length}
            resting={resting}
            onOpen={() => setOpened(path)}
            onRemove={isLocked ? undefined : () => panel.remove(path)}
            onMove={(by) => panel.move(path, by)}
          />
        ))}
        {images.length < MAX_SERVICE_IMAGES && (
          <PressSurface
            accessibilityLabel={t('إضافة صورة', 'Add image')}
            aria-disabled={resting}
            disabled={resting}
            onPress={panel.add}
            style={[styles.add, resting && styles.faded]}
            testID="edit-service-add-image"
          >
            {panel.working ? <Spinner /> : <Icon name="camera" tone="brand" />}
            {panel.progress && (
              <Text style={styles.percent} testID="edit-service-upload-progress">
                {panel.progress}
              </Text>
            )}
          </PressSurface>
        )}
      </View>
      {saved && (
        <View style={styles.saved} {...announced}>
          <Text style={styles.savedText} testID="edit-service-image-saved">
            {savedNoteText(saved, nextStepLabel, !!onNextStep)}
          </Text>
          {nextStepLabel && onNextStep && (
            <Button
              label={nextStepLabel}
              loading={nextStepBusy}
              disabled={resting}
              onPress={onNextStep}
              testID="edit-service-image-next-step"
            />
          )}
        </View>
      )}
      {opened !== null && images.includes(opened) && (
        <ImageLightbox
          images={images}
          startIndex={images.indexOf(opened)}
          onClose={() => setOpened(null)}
        />
      )}
    </View>
  );
}

function Hints({ count, isDraft }: { count: number; isDraft: boolean }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <Text style={styles.hint} testID="edit-service-image-hint">
        {t(
          'صورة واضحة بعرض ٧١٢ وارتفاع ٤٣٠ بكسل على الأقل، من عملك الحقيقي، بدون أرقام أو روابط تواصل.',
          'A clear image at least 712×430 px, from your real work, with no phone numbers or contact links.',
        )}
      </Text>
      {count > 1 && (
        <Text style={styles.hint} testID="edit-service-image-order-hint">
          {t(
            'الصورة الأولى هي غلاف الخدمة. استخدم الأسهم لتغيير الترتيب، واضغط على الصورة لعرضها بالحجم الكامل.',
            'The first image is the cover. Use the arrows to change the order. Tap an image to see it full size.',
          )}
        </Text>
      )}
      {count === 0 && isDraft && (
        <Text style={styles.hint}>
          {t(
            'أضف صورة واحدة على الأقل قبل الإرسال للمراجعة.',
            'Add at least one image before submitting for review.',
          )}
        </Text>
      )}
      {count === 1 && !isDraft && (
        <Text style={styles.hint} testID="edit-service-last-image-hint">
          {t(
            'لتغيير الصورة الوحيدة: أضف الصورة الجديدة أولاً، ثم احذف القديمة. الخدمة المنشورة تحتاج صورة واحدة على الأقل.',
            'To change your only image, add the new one first, then remove the old one. A published service needs at least one image.',
          )}
        </Text>
      )}
    </>
  );
}

const COVER = t('الغلاف', 'Cover');

type ImageTileProps = {
  path: string;
  place: number;
  count: number;
  resting: boolean;
  onOpen: () => void;
  /** Without it the picture has to stay. */
  onRemove?: () => void;
  onMove: (by: 1 | -1) => void;
};

function ImageTile({ path, place, count, resting, onOpen, onRemove, onMove }: ImageTileProps) {
  const styles = useThemedStyles(makeStyles);
  const number = formatCount(place + 1);
  return (
    <View style={styles.tile} testID={`edit-service-image-${place}`} collapsable={false}>
      <PressLink
        accessibilityLabel={t(`عرض الصورة ${number}`, `View image ${number}`)}
        accessibilityHint={place === 0 ? COVER : undefined}
        onPress={onOpen}
        testID={`edit-service-image-view-${place}`}
      >
        <ThumbImage path={path} style={styles.picture} />
        {place === 0 && (
          <View style={styles.cover} testID="edit-service-image-cover">
            <Pill tone="solid" label={COVER} />
          </View>
        )}
      </PressLink>
      {onRemove && <RemoveImageButton place={place} disabled={resting} onPress={onRemove} />}
      {count > 1 && (
        <View style={styles.arrows}>
          <IconButton
            icon={isAr ? 'arrow-right' : 'arrow-left'}
            size={18}
            tone="strong"
            label={
              place === 1 ? t('اجعلها الغلاف', 'Make cover') : t('انقلها للأمام', 'Move earlier')
            }
            about={imageName(place)}
            disabled={resting || place === 0}
            onPress={() => onMove(-1)}
            testID={`edit-service-image-earlier-${place}`}
          />
          <IconButton
            icon={isAr ? 'arrow-left' : 'arrow-right'}
            size={18}
            tone="strong"
            label={t('انقلها للخلف', 'Move later')}
            about={imageName(place)}
            disabled={resting || place === count - 1}
            onPress={() => onMove(1)}
            testID={`edit-service-image-later-${place}`}
          />
        </View>
      )}
    </View>
  );
}

const WIDTH = 96;
const HEIGHT = 72;

const makeStyles = (c: Palette) => ({
  panel: { marginTop: spacing[4] },
  title: text.label(c),
  hint: text.note(c),
  tiles: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: spacing[4],
    rowGap: spacing[3],
    marginTop: spacing[4],
  },
  tile: { width: WIDTH },
  picture: {
    width: WIDTH,
    height: HEIGHT,
    borderRadius: radii.md,
    backgroundColor: c.neutral[200],
  },
  cover: { position: 'absolute', bottom: spacing[1], start: spacing[1], end: spacing[1] },
  arrows: { flexDirection: 'row', justifyContent: 'space-between' },
  add: {
    width: WIDTH,
    height: HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: c.brand[500],
    borderRadius: radii.md,
    backgroundColor: c.neutral[0],
  },
  faded: { opacity: 0.5 },
  percent: text.label(c),
  saved: {
    gap: spacing[3],
    marginTop: spacing[3],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.success[50],
  },
  savedText: { ...text.body(c), color: c.success[700] },
});
