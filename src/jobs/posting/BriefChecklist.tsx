import { Text, View } from 'react-native';
import { formatCount, isAr, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { briefChecklist } from './briefChecklist';

type BriefChecklistProps = { draft: Parameters<typeof briefChecklist>[0] };

/** What a clear brief says, and what is missing yet. */
export function BriefChecklist({ draft }: BriefChecklistProps) {
  const styles = useThemedStyles(makeStyles);
  const items = briefChecklist(draft);
  const done = formatCount(items.filter((item) => item.done).length);
  const total = formatCount(items.length);
  return (
    <View style={styles.box}>
      <Text style={styles.title}>
        {t(
          `بريف واضح يجلب عروض أسعار أفضل (${done}/${total})`,
          `A clear brief gets better proposals (${done}/${total})`,
        )}
      </Text>
      {items.map((item) => {
        const words = isAr ? item.ar : item.en;
        const state = item.done ? t('تم', 'done') : t('لم يكتمل', 'missing');
        return (
          <View key={item.key} style={styles.item} accessible aria-label={`${words}: ${state}`}>
            <View style={styles.mark}>
              <Icon
                name={item.done ? 'check' : 'circle'}
                size={16}
                tone={item.done ? 'success' : 'subtle'}
              />
            </View>
            <Text style={[styles.words, item.done && styles.done]}>{words}</Text>
          </View>
        );
      })}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: { ...cardFace(c), gap: spacing[1], padding: spacing[4] },
  title: text.label(c),
  item: { flexDirection: 'row', gap: spacing[2] },
  mark: { paddingTop: 3 },
  words: { ...text.note(c), flex: 1 },
  done: { color: c.success[700] },
});
