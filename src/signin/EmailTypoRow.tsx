import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT, PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { EmailSuggestion } from './EmailSuggestion';
import { suggestEmail } from './suggestEmail';

interface EmailTypoRowProps {
  email: string;
  onCorrect: (email: string) => void;
}

/** Offers the address without its probable typo; a "no" holds until the address changes. */
export function EmailTypoRow({ email, onCorrect }: EmailTypoRowProps) {
  const styles = useThemedStyles(makeStyles);
  const [declinedFor, setDeclinedFor] = useState<string | null>(null);
  const typed = email.trim();
  const suggestion = typed && typed !== declinedFor ? suggestEmail(typed) : null;
  if (!suggestion) return null;
  return (
    <View style={styles.row}>
      <EmailSuggestion
        suggestion={suggestion}
        onAccept={onCorrect}
        testID="register-email-typo-apply"
      />
      <Pressable
        role="link"
        accessibilityLabel={t('لا، هذا صحيح', 'No, this is right')}
        onPress={() => setDeclinedFor(typed)}
        testID="register-email-typo-dismiss"
        style={({ pressed }) => [LINK_HIT, pressed && PRESSED_FX]}
      >
        <Text style={styles.decline}>{t('لا، صحيح', 'No, it is right')}</Text>
      </Pressable>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[4],
  },
  decline: {
    fontFamily: fonts.arabicMobileMedium,
    fontSize: 14,
    color: c.neutral[600],
    textDecorationLine: 'underline',
  },
});
