import { useState } from 'react';
import { Text, View } from 'react-native';
import type { ServiceFaqEntry } from '@/core/records/services';
import { contentAlign, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';

/** Questions of which at most one shows its answer; the first does from the start. */
export function FaqAccordion({ entries }: { entries: readonly ServiceFaqEntry[] }) {
  const styles = useThemedStyles(makeStyles);
  const [expanded, setExpanded] = useState<number | null>(0);
  return (
    <View style={styles.box}>
      {entries.map((entry, position) => (
        <FaqRow
          key={position}
          question={eitherLanguage(entry.question_ar, entry.question_en)}
          answer={eitherLanguage(entry.answer_ar, entry.answer_en)}
          expanded={position === expanded}
          isFirst={position === 0}
          onPress={() => setExpanded(position === expanded ? null : position)}
        />
      ))}
    </View>
  );
}

type FaqRowProps = {
  question: string;
  answer: string;
  expanded: boolean;
  isFirst: boolean;
  onPress: () => void;
};

function FaqRow({ question, answer, expanded, isFirst, onPress }: FaqRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={!isFirst && styles.divided}>
      <PressSurface
        accessibilityLabel={question}
        aria-expanded={expanded}
        onPress={onPress}
        style={styles.head}
      >
        <Text style={[styles.question, { textAlign: contentAlign(question) }]} numberOfLines={3}>
          {question}
        </Text>
        <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={20} tone="subtle" />
      </PressSurface>
      {expanded && (
        <Text style={[styles.answer, { textAlign: contentAlign(answer) }]}>{answer}</Text>
      )}
    </View>
  );
}

/** Sellers often write their answers in one language only. */
export function eitherLanguage(arabic: string | null, english: string | null): string {
  const [own, other] = t([arabic, english], [english, arabic]);
  return own?.trim() ? own : (other ?? '');
}

const makeStyles = (c: Palette) => ({
  box: { ...cardFace(c), overflow: 'hidden' },
  divided: { borderTopWidth: 1, borderTopColor: c.neutral[100] },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 52,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  question: { ...text.item(c), flex: 1 },
  answer: { ...text.body(c), paddingHorizontal: spacing[4], paddingBottom: spacing[4] },
});
