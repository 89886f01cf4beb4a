import { useState } from 'react';
import { Text, View } from 'react-native';
import { ltrIsolate, t, textStart } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { tell } from '@/ui/tellDone';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { suggestEmail } from './suggestEmail';

interface EmailSuggestionProps {
  email: string;
  onAccept: (email: string) => void;
  /** Offers a "no", too, which holds until the address changes. */
  declinable?: boolean;
  testIDPrefix: string;
}

const questionAbout = (suggestion: string) =>
  t(`هل تقصد ${suggestion}؟`, `Did you mean ${suggestion}?`);

/**
 * For who can't see it, once the field is left: the keyboard leads past it, and while they type it
 * would come in the middle of most addresses.
 */
export function tellSuggestion(email: string): void {
  const suggestion = suggestEmail(email.trim());
  if (suggestion) tell(questionAbout(suggestion));
}

/** Below an e-mail field whose domain looks mistyped; a tap corrects it. */
export function EmailSuggestion({
  email,
  onAccept,
  declinable = false,
  testIDPrefix,
}: EmailSuggestionProps) {
  const styles = useThemedStyles(makeStyles);
  const [declinedFor, setDeclinedFor] = useState<string | null>(null);
  const typed = email.trim();
  const suggestion = typed === declinedFor ? null : suggestEmail(typed);
  if (!suggestion) return null;
  return (
    <View style={styles.row}>
      <TextLink
        role="button"
        accessibilityLabel={questionAbout(suggestion)}
        onPress={() => onAccept(suggestion)}
        style={styles.question}
        testID={`${testIDPrefix}-email-typo-apply`}
      >
        {t('هل تقصد ', 'Did you mean ')}
        <Text style={styles.address}>{ltrIsolate(suggestion)}</Text>
        {t('؟', '?')}
      </TextLink>
      {declinable && (
        <TextLink
          accessibilityLabel={t('لا، هذا صحيح', 'No, this is right')}
          onPress={() => setDeclinedFor(typed)}
          style={styles.decline}
          testID={`${testIDPrefix}-email-typo-dismiss`}
        >
          {t('لا، صحيح', 'No, it is right')}
        </TextLink>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[4] },
  question: {
    fontFamily: fonts.arabicMobileRegular,
    color: c.warning[700],
    textAlign: textStart,
  },
  address: { fontFamily: fonts.arabicMobileSemiBold },
  decline: { color: c.neutral[600], textDecorationLine: 'underline' },
});
