import { Text, View } from 'react-native';
import type { PortfolioItem } from '@/core/records/people';
import { contentAlign, formatCount, ltrIsolate, spokenList, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { ThumbImage } from '@/ui/ThumbImage';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing, typeface } from '@/ui/tokens';

/** In points. */
const CARD_WIDTH = 200;
const PICTURE_HEIGHT = 150;
const TOOLS_SHOWN = 3;
const MAX_FONT_SCALE = 1.3;

type PortfolioCardProps = { item: PortfolioItem; onPress: () => void };

export function PortfolioCard({ item, onPress }: PortfolioCardProps) {
  const styles = useThemedStyles(makeStyles);
  const title = t(item.title_ar, item.title_en);
  const category = item.category && t(item.category.name_ar, item.category.name_en);
  return (
    <PressSurface
      accessibilityLabel={title}
      accessibilityHint={spokenList([category, ...item.tools])}
      onPress={onPress}
      style={styles.card}
    >
      <Cover item={item} />
      <View style={styles.body}>
        <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
          {title}
        </Text>
        {item.tools.length > 0 && <Tools tools={item.tools} />}
      </View>
    </PressSurface>
  );
}

function Cover({ item }: { item: PortfolioItem }) {
  const styles = useThemedStyles(makeStyles);
  const category = item.category && t(item.category.name_ar, item.category.name_en);
  return (
    <View style={styles.cover}>
      <ThumbImage
        path={item.images[0]}
        resizeMode="contain"
        style={styles.picture}
        placeholder={<Icon name="palette" size={40} tone="faint" />}
      />
      {item.images.length > 1 && (
        <View style={[styles.badge, styles.moreImages]}>
          <Text style={styles.badgeText} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {plus(item.images.length - 1)}
          </Text>
        </View>
      )}
      {item.media_url ? (
        <View style={styles.play}>
          <Icon name="play" size={12} color="#ffffff" filled />
        </View>
      ) : null}
      {category ? (
        <View style={[styles.badge, styles.category]}>
          <Text style={styles.badgeText} numberOfLines={1} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {category}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

function Tools({ tools }: { tools: readonly string[] }) {
  const styles = useThemedStyles(makeStyles);
  const shown = tools.slice(0, TOOLS_SHOWN);
  const further = tools.length - shown.length;
  return (
    <View style={styles.tools}>
      {shown.map((tool, index) => (
        <View key={`${index} ${tool}`} style={styles.tool}>
          <Text style={styles.toolText} numberOfLines={1} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {tool}
          </Text>
        </View>
      ))}
      {further > 0 && (
        <Text style={styles.moreTools} maxFontSizeMultiplier={MAX_FONT_SCALE}>
          {plus(further)}
        </Text>
      )}
    </View>
  );
}

const plus = (count: number) => ltrIsolate(`+${formatCount(count)}`);

// What lies on a picture looks the same in both schemes.
const ON_PICTURE = 'rgba(0,0,0,0.65)';

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), flexGrow: 1, width: CARD_WIDTH, overflow: 'hidden' },
  cover: {
    height: PICTURE_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.neutral[100],
  },
  picture: { width: '100%', height: '100%' },
  badge: {
    position: 'absolute',
    paddingHorizontal: spacing[2],
    backgroundColor: ON_PICTURE,
    borderRadius: radii.full,
  },
  badgeText: { ...text.caption(c), color: '#ffffff' },
  moreImages: { top: spacing[2], right: spacing[2] },
  category: { bottom: spacing[2], left: spacing[2], maxWidth: 120 },
  play: {
    position: 'absolute',
    top: spacing[2],
    left: spacing[2],
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ON_PICTURE,
    borderRadius: radii.full,
  },
  body: { gap: spacing[2], padding: spacing[3] },
  title: { ...typeface.medium(13, 23), color: c.neutral[900] },
  // A name that does not fit beside the others takes the next line whole.
  tools: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing[1] },
  tool: {
    maxWidth: '100%',
    paddingHorizontal: 6,
    backgroundColor: c.neutral[100],
    borderRadius: radii.md,
  },
  toolText: text.caption(c),
  moreTools: text.caption(c),
});
