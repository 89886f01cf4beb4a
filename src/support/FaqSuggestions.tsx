import { useDeferredValue, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { openUrl } from '@/core/openUrl';
import { t, textStart } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { PRESSED_FX } from '@/ui/pressStyles';
import { TextLink } from '@/ui/TextLink';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';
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
    <View style={styles.box} aria-live="polite">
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
      <Pressable
        role="button"
        accessibilityLabel={question}
        aria-expanded={open}
        hitSlop={ROW_MARGIN}
        onPress={onToggle}
        style={({ pressed }) => [styles.row, pressed && PRESSED_FX]}
      >
        <Text style={styles.question}>{question}</Text>
        <Text style={styles.sign}>{open ? '\u2212' : '+'}</Text>
      </Pressable>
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
    marginBottom: spacing[1],
    ...typeface.semiBold(13),
    color: c.brand[700],
    textAlign: textStart,
  },
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingVertical: spacing[1],
  },
  question: { flex: 1, ...typeface.semiBold(14), color: c.brand[800], textAlign: textStart },
  sign: { ...typeface.semiBold(18), color: c.brand[600] },
  answer: { ...typeface.regular(14, 24), color: c.neutral[700], textAlign: textStart },
  pageLink: {
    ...typeface.regular(14),
    color: c.brand[700],
    textAlign: textStart,
    textDecorationLine: 'underline',
  },
  solved: {
    ...typeface.semiBold(14),
    color: c.brand[700],
    textAlign: textStart,
    textDecorationLine: 'underline',
  },
});
