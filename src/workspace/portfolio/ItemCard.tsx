import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import Trash from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';
import type { PortfolioItem } from '@/core/records/people';
import { AR_UNITS, contentAlign, counted, formatCount, ltrIsolate, t } from '@/core/words';
import { CardActionBar, type MoreCardAction } from '@/ui/CardActionBar';
import { ErrorNote } from '@/ui/ErrorNote';
import { FactsRow } from '@/ui/FactsRow';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { Tags } from '@/ui/Tags';
import { ThumbImage } from '@/ui/ThumbImage';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';

const TOOLS_SHOWN = 3;

type ItemCardProps = {
  item: PortfolioItem;
  isFirst: boolean;
  isLast: boolean;
  /** Nothing can be done from the card. */
  locked: boolean;
  deleting: boolean;
  error: string | null;
  onEdit: () => void;
  onMove: (by: 1 | -1) => void;
  onDelete: () => void;
};

/** One item of the portfolio, as its seller finds it in their list. */
export function ItemCard({ item, locked, deleting, error, onEdit, ...moves }: ItemCardProps) {
  const styles = useThemedStyles(makeStyles);
  const title = t(item.title_ar, item.title_en);
  const description = t(item.description_ar, item.description_en);
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <ThumbImage
          path={item.images[0]}
          style={styles.cover}
          placeholder={
            <View style={[styles.cover, styles.noCover]}>
              <Icon name="image" size={24} tone="faint" />
            </View>
          }
        />
        <View style={styles.texts}>
          <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
            {title}
          </Text>
          <FactsRow facts={metaOf(item)} style={styles.meta} />
        </View>
      </View>
      {description ? (
        <Text
          style={[styles.description, { textAlign: contentAlign(description) }]}
          numberOfLines={2}
        >
          {description}
        </Text>
      ) : null}
      {item.tools.length > 0 && <Tags labels={toolLabels(item.tools)} />}
      {error && <ErrorNote message={error} />}
      <View style={locked && !deleting && styles.locked}>
        <CardActionBar
          busy={deleting}
          about={title}
          primary={{ label: t('تعديل', 'Edit'), icon: 'edit', onPress: onEdit }}
          more={moreActions(moves)}
        />
      </View>
    </View>
  );
}

function metaOf({ images: { length: count }, category }: PortfolioItem) {
  return [
    counted(count, AR_UNITS.image, 'image'),
    category && t(category.name_ar, category.name_en),
  ];
}

function toolLabels(tools: readonly string[]): string[] {
  const others = tools.length - TOOLS_SHOWN;
  const shown = tools.slice(0, TOOLS_SHOWN);
  return others > 0 ? [...shown, ltrIsolate(`+${formatCount(others)}`)] : shown;
}

type Moves = Pick<ItemCardProps, 'isFirst' | 'isLast' | 'onMove' | 'onDelete'>;

function moreActions({ isFirst, isLast, onMove, onDelete }: Moves): MoreCardAction[] {
  const up: MoreCardAction = {
    label: t('نقل لأعلى', 'Move up'),
    icon: ArrowUp,
    hint: t('يظهر في ملفك قبل العمل الذي فوقه.', 'Shown before the item above it on your profile.'),
    onPress: () => onMove(-1),
  };
  const down: MoreCardAction = {
    label: t('نقل لأسفل', 'Move down'),
    icon: ArrowDown,
    hint: t('يظهر في ملفك بعد العمل الذي تحته.', 'Shown after the item below it on your profile.'),
    onPress: () => onMove(1),
  };
  const remove: MoreCardAction = {
    label: t('حذف', 'Delete'),
    icon: Trash,
    tone: 'danger',
    hint: t('يُحذف من معرض أعمالك نهائياً.', 'Removed from your portfolio for good.'),
    onPress: onDelete,
  };
  return [...(isFirst ? [] : [up]), ...(isLast ? [] : [down]), remove];
}

const COVER = 64;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[3], padding: spacing[3] },
  head: { flexDirection: 'row', gap: spacing[3] },
  cover: { width: COVER, height: COVER, borderRadius: radii.lg, backgroundColor: c.neutral[100] },
  noCover: { alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  title: text.item(c),
  meta: text.note(c),
  description: text.body(c),
  locked: { opacity: 0.5, pointerEvents: 'none' },
});
