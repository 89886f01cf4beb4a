import { Text, View } from 'react-native';
import { contentAlign, t } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import {
  isBlockingPrecheckItem,
  type PrecheckItem,
  precheckItemText,
} from '../precheck/precheckRules';
import type { ChecklistItem } from './listingChecklist';

type Mark = 'done' | 'open' | 'missing' | 'advice';

const MARKS: Record<Mark, { icon: IconName; tone: 'success' | 'neutral' | 'danger' | 'warning' }> =
  {
    done: { icon: 'check', tone: 'success' },
    open: { icon: 'circle', tone: 'neutral' },
    missing: { icon: 'alert', tone: 'danger' },
    advice: { icon: 'idea', tone: 'warning' },
  };

type ListingChecklistProps = {
  items: readonly ChecklistItem[];
  /** What the check before sending found, and the seller chose to mend. */
  toFix?: readonly PrecheckItem[];
  /** The seller has only begun: what is still to come is no fault. */
  isNew?: boolean;
};

/** What a listing needs before it is sent for review. */
export function ListingChecklist({ items, toFix = [], isNew = false }: ListingChecklistProps) {
  const styles = useThemedStyles(makeStyles);
  if (items.length === 0 && toFix.length === 0) return null;
  return (
    <View style={styles.card}>
      {toFix.length > 0 && (
        <View style={styles.section}>
          <Text style={styles.title} role="heading">
            {t('للإصلاح', 'To fix')}
          </Text>
          {toFix.map((item, place) => (
            <Row
              key={`${item.code}:${place}`}
              mark={isBlockingPrecheckItem(item) ? 'missing' : 'advice'}
              words={precheckItemText(item)}
            />
          ))}
          <Text style={styles.note}>
            {t('تختفي البنود المُصلحة بعد الحفظ.', 'Fixed items clear after you save.')}
          </Text>
        </View>
      )}
      {items.length > 0 && (
        <View style={styles.section}>
          <Text style={styles.title} role="heading">
            {t('قبل الإرسال للمراجعة', 'Before you send for review')}
          </Text>
          {items.map(({ code, hard, done, text: words }) => (
            <Row
              key={code}
              mark={done ? 'done' : !hard ? 'advice' : isNew ? 'open' : 'missing'}
              words={words}
              state={done ? t('تم', 'done') : t('لم يكتمل', 'missing')}
            />
          ))}
        </View>
      )}
    </View>
  );
}

/** `state` is for who doesn't see the mark. */
function Row({ mark, words, state }: { mark: Mark; words: string; state?: string }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { icon, tone } = MARKS[mark];
  const color = colors[tone][700];
  return (
    <View style={styles.row}>
      <View style={styles.icon} aria-hidden>
        <Icon name={icon} size={16} strokeWidth={2.25} color={color} />
      </View>
      <Text
        accessibilityLabel={state && `${words}: ${state}`}
        style={[styles.words, { color, textAlign: contentAlign(words) }]}
      >
        {words}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[4], padding: spacing[4] },
  section: { gap: spacing[2] },
  title: { ...text.label(c), color: c.neutral[900] },
  row: { flexDirection: 'row', gap: spacing[2] },
  // Level with the first line.
  icon: { marginTop: 3 },
  words: { ...text.note(c), flex: 1 },
  note: text.note(c),
});
