import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { isAr, t } from '@/core/words';
import { usePageSize } from '@/device/pageSize';
import { onScrollRest, sidewaysOffset, sidewaysTarget } from '@/device/scroll';
import { CardThumb } from '@/ui/CardThumb';
import { gallerySources, imageLabel, offsetForPage, pageIndexFromOffset } from '@/ui/galleryRules';
import { Icon } from '@/ui/Icon';
import { ImageLightbox } from '@/ui/ImageLightbox';
import { serviceBackdropCandidates } from '@/ui/mediaUrls';
import { PageDots } from '@/ui/PageDots';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';

/** Pages on each side of the current one whose pictures are loaded. */
const PAGES_AHEAD = 2;
const SHAPE = 4 / 3;
/** The share of the window's height that a picture takes at most: what it is of stands below it. */
const MOST_OF_WINDOW = 0.36;

/** The pictures of a service, swiped through; a tap shows one full screen. */
export function ServiceImageGallery({ images }: { images: readonly string[] }) {
  const styles = useThemedStyles(makeStyles);
  const { width: windowWidth } = usePageSize();
  const [measuredWidth, setMeasuredWidth] = useState<number | null>(null);
  const [page, setPage] = useState(0);
  const [openedAt, setOpenedAt] = useState<number | null>(null);
  const [failedPaths, setFailedPaths] = useState<ReadonlySet<string>>(new Set());
  const strip = useRef<ScrollView>(null);

  const count = images.length;
  const width = measuredWidth ?? windowWidth;
  // A reload may bring fewer pictures than were there.
  const current = Math.min(page, Math.max(count - 1, 0));

  const jumpTo = (target: number) => {
    const offset = offsetForPage(target, width, count, isAr);
    strip.current?.scrollTo({ x: sidewaysTarget(offset, count * width, width), animated: false });
  };

  const keepPage = useEffectEvent(() => {
    // The first one needs no help, and a finger may already be leading away from it.
    if (current > 0) jumpTo(current);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the strip moves when its measures do
  useEffect(() => keepPage(), [width, count]);

  const closeLightbox = (lastIndex: number) => {
    setOpenedAt(null);
    if (lastIndex === current || count <= 1) return;
    setPage(lastIndex);
    jumpTo(lastIndex);
  };

  const pages = images.map((path, index) => (
    <GalleryPicture
      // The same picture may stand in a gallery twice.
      key={`${index} ${path}`}
      path={path}
      label={imageLabel(index, count)}
      width={count > 1 ? width : '100%'}
      loads={Math.abs(index - current) <= PAGES_AHEAD}
      failed={failedPaths.has(path)}
      onFail={() => setFailedPaths((failed) => new Set(failed).add(path))}
      onOpen={() => setOpenedAt(index)}
    />
  ));

  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        if (layout.width > 0 && Math.abs(layout.width - (measuredWidth ?? 0)) > 0.5) {
          setMeasuredWidth(layout.width);
        }
      }}
    >
      {count === 0 && <NoPicture />}
      {count === 1 && pages}
      {count > 1 && (
        <>
          <ScrollView
            ref={strip}
            horizontal
            pagingEnabled
            showsHorizontalScrollIndicator={false}
            overScrollMode="never"
            bounces={false}
            style={styles.strip}
            {...onScrollRest((event) =>
              setPage(pageIndexFromOffset(sidewaysOffset(event), width, count, isAr)),
            )}
          >
            {pages}
          </ScrollView>
          <PageDots count={count} current={current} />
        </>
      )}
      {openedAt !== null && (
        <ImageLightbox images={images} startIndex={openedAt} onClose={closeLightbox} />
      )}
    </View>
  );
}

type GalleryPictureProps = {
  path: string;
  label: string;
  width: number | '100%';
  loads: boolean;
  failed: boolean;
  onFail: () => void;
  onOpen: () => void;
};

function GalleryPicture({
  path,
  label,
  width,
  loads,
  failed,
  onFail,
  onOpen,
}: GalleryPictureProps) {
  const picture = usePictureStyle();
  const sources = gallerySources(path);
  if (failed || sources.length === 0) {
    return (
      <View accessible role="img" accessibilityLabel={label} style={{ width }}>
        <NoPicture />
      </View>
    );
  }
  return (
    <PressLink
      accessibilityLabel={label}
      accessibilityHint={t('تفتح الصورة بالحجم الكامل', 'Opens the image full size')}
      onPress={onOpen}
      style={{ width }}
    >
      {loads ? (
        <CardThumb
          sources={sources}
          backdropSources={serviceBackdropCandidates(path)}
          onError={onFail}
          style={picture}
        />
      ) : (
        <View style={picture} />
      )}
    </PressLink>
  );
}

function usePictureStyle() {
  const styles = useThemedStyles(makeStyles);
  const { width, height } = usePageSize();
  return [styles.picture, { height: Math.min(width / SHAPE, height * MOST_OF_WINDOW) }];
}

function NoPicture() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[usePictureStyle(), styles.empty]}>
      <Icon name="sparkles" size={56} tone="faint" />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  strip: { width: '100%' },
  picture: { width: '100%', backgroundColor: c.neutral[100] },
  empty: { alignItems: 'center', justifyContent: 'center' },
});
