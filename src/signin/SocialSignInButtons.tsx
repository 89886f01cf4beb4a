import { useEffect } from 'react';
import { View } from 'react-native';
import { googleSignInAvailable } from '@/core/config';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { GoogleEmblem } from './GoogleEmblem';
import { LabelledDivider } from './LabelledDivider';
import { LegalConsentText } from './LegalConsentText';
import { type TermsState, useGoogleSignIn } from './useGoogleSignIn';

interface SocialSignInButtonsProps {
  /** The form beside it is being sent. */
  busy: boolean;
  terms: TermsState;
  showConsentLine?: boolean;
  onSubmittingChange?: (submitting: boolean) => void;
  testIDPrefix: string;
}

/** Sign-in with an account of another provider; nothing at all where there is none. */
export function SocialSignInButtons({
  busy,
  terms,
  showConsentLine = false,
  onSubmittingChange,
  testIDPrefix,
}: SocialSignInButtonsProps) {
  const styles = useThemedStyles(makeStyles);
  const { googleSubmitting, onGoogleSignIn } = useGoogleSignIn(busy, terms);

  useEffect(() => {
    onSubmittingChange?.(googleSubmitting);
  }, [googleSubmitting, onSubmittingChange]);

  if (!googleSignInAvailable()) return null;
  return (
    <View>
      <LabelledDivider label={t('أو', 'or')} />
      <Button
        variant="outline"
        emblem={<GoogleEmblem />}
        label={t('المتابعة عبر Google', 'Continue with Google')}
        loading={googleSubmitting}
        disabled={busy}
        onPress={onGoogleSignIn}
        testID={`${testIDPrefix}-google`}
      />
      {showConsentLine && (
        <LegalConsentText variant="continue" providers={['Google']} style={styles.consent} />
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  consent: { ...text.caption(c), marginTop: spacing[3] },
});
