import { useEffect, useRef } from 'react';
import { Text, View } from 'react-native';
import { type ReviewTime, servicesApi } from '@/core/api/servicesApi';
import { useServerRead } from '@/core/reads/serverRead';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { inReviewText, inReviewTitle, isReviewTime } from './inReviewTexts';

/** How long reviews take at present; asked for anew when another number of services waits. */
function useReviewTime(count: number): ReviewTime | null | undefined {
  const { value, reloadQuietly } = useServerRead<ReviewTime | null>('my-services/review-time', {
    ask: async (held) => {
      const time = await servicesApi.getReviewTime();
      return isReviewTime(time) ? time : (held ?? null);
    },
  });
  const asked = useRef(count);
  useEffect(() => {
    if (asked.current === count) return;
    asked.current = count;
    reloadQuietly();
  }, [count, reloadQuietly]);
  return value;
}

/** What the seller can expect of the reviewers, while some of their services are in review. */
export function InReviewBox({ count }: { count: number }) {
  const styles = useThemedStyles(makeStyles);
  const time = useReviewTime(count);
  return (
    <View style={styles.box}>
      <Icon name="hourglass" size={20} tone="brand" />
      <View style={styles.texts}>
        <Text style={styles.title}>{inReviewTitle(count)}</Text>
        <Text style={styles.text}>{inReviewText(time)}</Text>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: {
    flexDirection: 'row',
    gap: spacing[3],
    marginBottom: spacing[3],
    padding: spacing[3],
    borderWidth: 1,
    borderColor: c.brand[200],
    borderRadius: radii.xl,
    backgroundColor: c.brand[50],
  },
  texts: { flex: 1 },
  title: text.label(c),
  text: text.note(c),
});
