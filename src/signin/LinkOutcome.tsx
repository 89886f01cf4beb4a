import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { useColors, useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { AuthFormBody } from './AuthFormBody';
import { AuthHeader } from './AuthHeader';

const BADGE_SIZE = 80;

interface LinkOutcomeProps {
  tone: 'success' | 'warning' | 'danger' | 'neutral';
  /** A question mark when there is none. */
  icon?: IconName;
  title: string;
  /** What it means, and the ways on. */
  children: ReactNode;
}

/** The full screen that tells what became of a link that opened the app. */
export function LinkOutcome({ tone, icon, title, children }: LinkOutcomeProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const [background, ink] =
    tone === 'neutral'
      ? [colors.neutral[100], colors.neutral[600]]
      : [colors[tone][100], colors[tone][700]];
  return (
    <AuthFormBody>
      <AuthHeader />
      <View style={[styles.badge, { backgroundColor: background }]} aria-hidden>
        {icon ? (
          <Icon name={icon} size={36} color={ink} />
        ) : (
          <Text style={[styles.questionMark, { color: ink }]} allowFontScaling={false}>
            ?
          </Text>
        )}
      </View>
      <Text style={styles.title} role="heading" aria-live="polite">
        {title}
      </Text>
      {children}
    </AuthFormBody>
  );
}

const makeStyles = (c: Palette) => ({
  badge: {
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    borderRadius: radii.full,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: spacing[4],
  },
  questionMark: { fontFamily: fonts.arabicMobileSemiBold, fontSize: 38, lineHeight: 50 },
  title: {
    marginTop: spacing[5],
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 22,
    lineHeight: 34,
    color: c.neutral[900],
    textAlign: 'center',
  },
});
