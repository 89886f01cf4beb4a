import { useState } from 'react';
import {
  FlatList,
  Image,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import type { PortfolioItem } from '@/core/records/people';
import { contentAlign, formatCount, isAr, t } from '@/core/words';
import { onScrollRest, sidewaysOffset } from '@/device/scroll';
import { Button } from '@/ui/Button';
import { pageIndexFromOffset } from '@/ui/galleryRules';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { IconText } from '@/ui/IconText';
import { useRtlSafeCells } from '@/ui/lists/useRtlSafeCells';
import { mediaUrl } from '@/ui/mediaUrls';
import { PageDots } from '@/ui/PageDots';
import { Pill } from '@/ui/Pill';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Tags } from '@/ui/Tags';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { detectMediaProvider, mediaProviderLabel, openMediaLink } from './mediaLinks';

const PANEL_WIDTH = 0.92;
const PICTURE_HEIGHT = 320;

type LightboxContentProps = {
  item: PortfolioItem;
  onClose: () => void;
  /** Without it the work's service can't be ordered from here. */
  onOrderService?: () => void;
};

/** One work, large: its pictures, what was done and with what, and the ways on. */
export function LightboxContent({ item, onClose, onOrderService }: LightboxContentProps) {
  const styles = useThemedStyles(makeStyles);
  const title = t(item.title_ar, item.title_en);
  const description = t(item.description_ar, item.description_en);
  const category = item.category && t(item.category.name_ar, item.category.name_en);
  const mediaLink = item.media_url;
  return (
    <View style={styles.backdrop}>
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onClose}
        accessible={false}
        tabIndex={-1}
        aria-hidden
      />
      <View style={styles.panel}>
        <View style={styles.header}>
          {category ? (
            <View style={styles.category}>
              <Pill tone="brand" label={category} />
            </View>
          ) : (
            <View />
          )}
          <IconButton icon="close" label={t('إغلاق', 'Close')} onPress={onClose} />
        </View>
        {item.images.length > 0 ? (
          <Pictures images={item.images} title={title} />
        ) : (
          <View style={[styles.picture, styles.noPicture]}>
            <Icon name="palette" size={64} tone="faint" />
          </View>
        )}
        <ScrollView bounces={false} overScrollMode="never" contentContainerStyle={styles.body}>
          <Text style={[styles.title, { textAlign: contentAlign(title) }]} role="heading">
            {title}
          </Text>
          {item.tools.length > 0 && <Tags labels={item.tools} />}
          {description ? (
            <Text style={[styles.description, { textAlign: contentAlign(description) }]}>
              {description}
            </Text>
          ) : null}
          {mediaLink ? (
            <PressSurface role="link" onPress={() => openMediaLink(mediaLink)} style={styles.media}>
              <IconText icon="play" style={styles.mediaText}>
                {mediaProviderLabel(detectMediaProvider(mediaLink), isAr)}
              </IconText>
            </PressSurface>
          ) : null}
          {onOrderService && item.service?.status === 'active' && (
            <Button
              label={t('اطلب هذه الخدمة', 'Order this service')}
              trailingIcon="arrow-forward"
              onPress={onOrderService}
            />
          )}
        </ScrollView>
      </View>
    </View>
  );
}

function Pictures({ images, title }: { images: readonly string[]; title: string }) {
  const styles = useThemedStyles(makeStyles);
  const cells = useRtlSafeCells();
  const windowWidth = useWindowDimensions().width;
  const [width, setWidth] = useState(windowWidth * PANEL_WIDTH);
  const [current, setCurrent] = useState(0);
  const count = images.length;
  return (
    <>
      <FlatList
        horizontal
        pagingEnabled
        data={images}
        keyExtractor={(path, index) => `${index} ${path}`}
        renderItem={({ item: path, index }) => (
          <Image
            accessible
            role="img"
            accessibilityLabel={pictureLabel(title, index, count)}
            source={{ uri: mediaUrl(path) }}
            resizeMode="contain"
            style={[styles.picture, { width }]}
          />
        )}
        showsHorizontalScrollIndicator={false}
        overScrollMode="never"
        bounces={false}
        onLayout={({ nativeEvent: { layout } }) => {
          // A page that is not exactly as wide as the list would drift a little more each time.
          if (layout.width > 0 && Math.abs(layout.width - width) > 0.5) setWidth(layout.width);
        }}
        {...onScrollRest((event) =>
          setCurrent(pageIndexFromOffset(sidewaysOffset(event), width, count, isAr)),
        )}
        style={styles.pictures}
        {...cells}
      />
      {count > 1 && <PageDots count={count} current={current} />}
    </>
  );
}

function pictureLabel(title: string, index: number, count: number): string {
  if (count <= 1) return title;
  const [position, total] = [formatCount(index + 1), formatCount(count)];
  return t(`${title}، صورة ${position} من ${total}`, `${title}, image ${position} of ${total}`);
}

const makeStyles = (c: Palette) => ({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.85)',
  },
  panel: {
    width: `${PANEL_WIDTH * 100}%`,
    maxHeight: '88%',
    overflow: 'hidden',
    backgroundColor: c.neutral[0],
    borderRadius: radii['2xl'],
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[2],
    paddingLeft: spacing[4],
    paddingRight: spacing[1],
    paddingVertical: spacing[1],
  },
  category: { flexShrink: 1 },
  pictures: { flexGrow: 0, flexShrink: 0, backgroundColor: c.neutral[100] },
  picture: { height: PICTURE_HEIGHT },
  noPicture: { alignItems: 'center', justifyContent: 'center', backgroundColor: c.neutral[100] },
  body: { gap: spacing[3], padding: spacing[4] },
  title: text.title(c),
  description: text.body(c),
  media: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: c.neutral[300],
    borderRadius: radii.lg,
  },
  mediaText: text.item(c),
});
