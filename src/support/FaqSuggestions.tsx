import { useDeferredValue, useState } from 'react';
import { Text, View } from 'react-native';
import { openUrl } from '@/core/openUrl';
import { t } from '@/core/words';
import { announced } from '@/device/announced';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { ALL_FAQS, faqUrl } from './faq/faqContent';
import type { FaqEntry } from './faq/faqEntry';
import { suggestFaqs } from './faq/suggestFaqs';

interface FaqSuggestionsProps {
  /** The message as typed so far. */
  text: string;
  /** Offers a way out for those whom an answer was enough. */
  onSolved?: () => void;
}

/** Answers that may make a message to support unnecessary, below the field it is written in. */
export function FaqSuggestions({ text, onSolved }: FaqSuggestionsProps) {
  const styles = useThemedStyles(makeStyles);
  const [openId, setOpenId] = useState<string | null>(null);
  // The field comes first: suggestions follow when there is time for them.
  const settledText = useDeferredValue(text);
  const suggestions = suggestFaqs(settledText, ALL_FAQS);
  if (suggestions.length === 0) return null;

  return (
    <View style={styles.box} {...announced}>
      <Text style={styles.heading}>{t('قد تجد الجواب هنا:', 'This may already answer it:')}</Text>
      {suggestions.map((entry) => (
        <Suggestion
          key={entry.id}
          entry={entry}
          open={entry.id === openId}
          onToggle={() => setOpenId(entry.id === openId ? null : entry.id)}
        />
      ))}
      {onSolved && (
        <TextLink role="button" onPress={onSolved} style={styles.solved}>
          {t('وجدت الجواب، لا حاجة للإرسال', 'That answered it. No need to send')}
        </TextLink>
      )}
    </View>
  );
}

interface SuggestionProps {
  entry: FaqEntry;
  open: boolean;
  onToggle: () => void;
}

function Suggestion({ entry, open, onToggle }: SuggestionProps) {
  const styles = useThemedStyles(makeStyles);
  const question = t(entry.q_ar, entry.q_en);
  return (
    <View>
      <PressSurface
        accessibilityLabel={question}
        aria-expanded={open}
        hitSlop={ROW_MARGIN}
        onPress={onToggle}
        style={styles.row}
      >
        <Text style={styles.question}>{question}</Text>
        <Text style={styles.sign}>{open ? '\u2212' : '+'}</Text>
      </PressSurface>
      {open && (
        <>
          <Text style={styles.answer}>{t(entry.a_ar, entry.a_en)}</Text>
          <TextLink onPress={() => void openUrl(faqUrl(entry.id))} style={styles.pageLink}>
            {t('في صفحة الأسئلة الشائعة', 'On the FAQ page')}
          </TextLink>
        </>
      )}
    </View>
  );
}

const ROW_MARGIN = 4;

const makeStyles = (c: Palette) => ({
  box: {
    marginTop: spacing[3],
    paddingTop: spacing[3],
    paddingHorizontal: spacing[3],
    paddingBottom: spacing[1],
    borderRadius: radii.lg,
    borderWidth: 1,
    borderColor: c.brand[200],
    backgroundColor: c.brand[50],
  },
  heading: {
    ...text.label(c),
    marginBottom: spacing[1],
    color: c.brand[700],
  },
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingVertical: spacing[1],
  },
  question: { ...text.label(c), flex: 1, color: c.brand[800] },
  sign: { ...text.title(c), color: c.brand[600] },
  answer: text.body(c),
  pageLink: {
    ...text.body(c),
    color: c.brand[700],
    textDecorationLine: 'underline',
  },
  solved: {
    ...text.label(c),
    color: c.brand[700],
    textDecorationLine: 'underline',
  },
});
