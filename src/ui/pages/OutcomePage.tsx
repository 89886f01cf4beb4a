import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { textStart } from '@/core/words';
import { announced } from '@/device/announced';
import { Icon, type IconName } from '../Icon';
import type { Palette } from '../palettes';
import { useLedTo, useScreenTitle } from '../readingPlace';
import { text } from '../text';
import { useColors, useThemedStyles } from '../theme';
import { radii, spacing, typeface } from '../tokens';
import { AuthHeader } from './AuthHeader';
import { FormPage } from './FormPage';

const BADGE_SIZE = 80;

interface OutcomePageProps {
  tone: 'success' | 'warning' | 'danger' | 'neutral';
  /** A question mark when there is none. */
  icon?: IconName;
  title: string;
  message?: string;
  /** The message begins at the edge where reading starts, instead of being centred. */
  messageAtStart?: boolean;
  /** The ways on, and whatever belongs above them. */
  children: ReactNode;
}

/** The full screen that tells what came of a request, or of a link that opened the app. */
export function OutcomePage({
  tone,
  icon,
  title,
  message,
  messageAtStart = false,
  children,
}: OutcomePageProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const heading = useScreenTitle();
  const led = useLedTo(title);
  const [background, ink] =
    tone === 'neutral'
      ? [colors.neutral[100], colors.neutral[600]]
      : [colors[tone][100], colors[tone][700]];
  return (
    <FormPage>
      <AuthHeader />
      <View style={styles.outcome}>
        <View style={[styles.badge, { backgroundColor: background }]} aria-hidden>
          {icon ? (
            <Icon name={icon} size={36} color={ink} />
          ) : (
            <Text style={[styles.questionMark, { color: ink }]} allowFontScaling={false}>
              ?
            </Text>
          )}
        </View>
        <Text
          ref={heading}
          style={styles.title}
          {...announced}
          {...led}
          role="heading"
          aria-level={1}
        >
          {title}
        </Text>
        {message && (
          <Text style={[styles.message, messageAtStart && styles.atStart]}>{message}</Text>
        )}
      </View>
      <View style={styles.actions}>{children}</View>
    </FormPage>
  );
}

const makeStyles = (c: Palette) => ({
  // In the middle of what the ways on leave, which lie at the thumb.
  outcome: { flexGrow: 1, justifyContent: 'center' },
  badge: {
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    borderRadius: radii.full,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  questionMark: typeface.semiBold(38, 50),
  title: {
    ...text.display(c),
    marginTop: spacing[5],
    textAlign: 'center',
  },
  message: {
    ...text.body(c),
    marginTop: spacing[3],
    textAlign: 'center',
  },
  atStart: { textAlign: textStart },
  actions: { marginTop: spacing[5], gap: spacing[3] },
});
