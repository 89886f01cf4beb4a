import { useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { countOfLimit, isAr, t } from '@/core/words';
import { announced } from '@/device/announced';
import { useInsets } from '@/device/insets';
import { imageLabel, isHorizontalDrag, swipeStep } from './galleryRules';
import { Icon } from './Icon';
import { IconButton } from './IconButton';
import { mediaUrl } from './mediaUrls';
import { useLedTo } from './readingPlace';
import { ScreenWindow } from './ScreenWindow';
import { useThemedStyles } from './theme';
import { radii, spacing, typeface } from './tokens';

const STAGE_HEIGHT = '85%';
const BUTTON = 44;

type ImageLightboxProps = {
  images: readonly string[];
  startIndex: number;
  /** What a screen reader calls the picture; otherwise it is one of a service. */
  label?: string;
  /** Gets the index of the picture that was looked at last. */
  onClose: (index: number) => void;
};

/** Pictures full screen, one at a time and round in a circle. */
export function ImageLightbox({ images, startIndex, label, onClose }: ImageLightboxProps) {
  const styles = useThemedStyles(makeStyles);
  const insets = useInsets();
  const [asked, setAsked] = useState(startIndex);
  const count = images.length;
  const index = Math.min(asked, Math.max(count - 1, 0));
  const several = count > 1;
  const name = label ?? imageLabel(index, count);
  const counter = countOfLimit(index + 1, count);
  const led = useLedTo(counter);

  const step = (by: number) => {
    if (several) setAsked((index + by + count) % count);
  };
  const close = () => onClose(index);
  const drag = useSwipe(step);

  const next = several ? mediaUrl(images[(index + 1) % count]) : undefined;
  useEffect(() => {
    if (next) Promise.resolve(Image.prefetch(next)).catch(() => {});
  }, [next]);

  return (
    <ScreenWindow visible onClose={close} animation="fade" label={name}>
      <View style={styles.backdrop}>
        <Pressable
          style={StyleSheet.absoluteFill}
          onPress={close}
          accessible={false}
          tabIndex={-1}
          aria-hidden
        />
        <View style={styles.stage} {...(several ? drag : null)}>
          <Picture images={images} index={index} label={name} />
        </View>
        {several && (
          <>
            <IconButton
              icon={isAr ? 'chevron-right' : 'chevron-left'}
              label={t('الصورة السابقة', 'Previous image')}
              size={24}
              color={ON_BLACK}
              onPress={() => step(-1)}
              style={[styles.button, styles.previous]}
            />
            <IconButton
              icon={isAr ? 'chevron-left' : 'chevron-right'}
              label={t('الصورة التالية', 'Next image')}
              size={24}
              color={ON_BLACK}
              onPress={() => step(1)}
              style={[styles.button, styles.next]}
            />
            <View style={[styles.counter, { bottom: insets.bottom + spacing[6] }]}>
              <Text style={styles.counterText} {...announced} {...led}>
                {counter}
              </Text>
            </View>
          </>
        )}
        <IconButton
          icon="close"
          label={t('إغلاق', 'Close')}
          size={24}
          color={ON_BLACK}
          onPress={close}
          style={[styles.button, styles.close, { top: insets.top + spacing[2] }]}
        />
      </View>
    </ScreenWindow>
  );
}

type PictureProps = { images: readonly string[]; index: number; label: string };

/** Keeps the picture before on screen until the one that was asked for is ready. */
function Picture({ images, index, label }: PictureProps) {
  const [shown, setShown] = useState(index);
  const [failedPaths, setFailedPaths] = useState<ReadonlySet<string>>(new Set());
  const path = images[index] ?? '';
  const url = mediaUrl(path);
  const failed = !url || failedPaths.has(path);
  const ready = failed || shown === index;
  const before = images[shown];
  return (
    <>
      {!ready && before !== undefined && !failedPaths.has(before) && (
        <Image
          source={{ uri: mediaUrl(before) }}
          resizeMode="contain"
          fadeDuration={0}
          style={StyleSheet.absoluteFill}
          aria-hidden
        />
      )}
      {failed ? (
        <View accessible role="img" accessibilityLabel={label}>
          <Icon name="sparkles" size={64} color="rgba(255,255,255,0.5)" />
        </View>
      ) : (
        <Image
          key={`${index} ${path}`}
          source={{ uri: url }}
          resizeMode="contain"
          fadeDuration={0}
          accessible
          accessibilityLabel={label}
          onLoad={() => setShown(index)}
          onError={() => {
            setFailedPaths((paths) => new Set(paths).add(path));
            setShown(index);
          }}
          style={[StyleSheet.absoluteFill, !ready && { opacity: 0 }]}
        />
      )}
    </>
  );
}

/** Handlers for an area in which a sideways swipe steps in the reading direction. */
function useSwipe(step: (by: number) => void) {
  const start = useRef({ x: 0, y: 0 });
  const note = ({ nativeEvent }: GestureResponderEvent) => {
    start.current = { x: nativeEvent.pageX, y: nativeEvent.pageY };
    return false;
  };
  const travel = ({ nativeEvent }: GestureResponderEvent) =>
    [nativeEvent.pageX - start.current.x, nativeEvent.pageY - start.current.y] as const;
  return {
    onStartShouldSetResponderCapture: note,
    onStartShouldSetResponder: () => true,
    onMoveShouldSetResponderCapture: (event: GestureResponderEvent) =>
      isHorizontalDrag(...travel(event)),
    onResponderTerminationRequest: () => false,
    onResponderRelease: (event: GestureResponderEvent) => {
      const by = swipeStep(...travel(event), isAr);
      if (by) step(by);
    },
  };
}

// White at 15 % on the black around, and still dark enough on a white picture.
const DISC = 'rgba(58,58,58,0.66)';

// On black in both schemes.
const ON_BLACK = '#ffffff';

const makeStyles = () => ({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.92)',
  },
  stage: {
    width: '100%',
    height: STAGE_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  button: {
    position: 'absolute',
    width: BUTTON,
    height: BUTTON,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DISC,
  },
  previous: { top: '50%', marginTop: -BUTTON / 2, left: spacing[3] },
  next: { top: '50%', marginTop: -BUTTON / 2, right: spacing[3] },
  close: { right: spacing[3] },
  counter: {
    position: 'absolute',
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
    borderRadius: radii.full,
    backgroundColor: DISC,
  },
  counterText: { ...typeface.medium(14), color: ON_BLACK },
});
