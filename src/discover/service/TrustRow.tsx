import { View } from 'react-native';
import type { FreelancerProfile } from '@/core/records/account';
import { Icon } from '@/ui/Icon';
import { OneLineText } from '@/ui/OneLineText';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { type TrustFigure, trustFigures } from '../sellers/profileTexts';

const MIN_SCALE = 0.7;
const MAX_FONT_SCALE = 1.3;
/** In points, at the normal font size; five of them fit side by side on a phone. */
const MIN_STAT_WIDTH = 60;

/** How a person does, in a few figures side by side. */
export function TrustRow({ profile }: { profile: FreelancerProfile }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card}>
      {trustFigures(profile).map((figure) => (
        <TrustStat key={figure.label} figure={figure} />
      ))}
    </View>
  );
}

function TrustStat({ figure: { label, value, starred, detail } }: { figure: TrustFigure }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <View
      style={[styles.stat, growingFrom(MIN_STAT_WIDTH)]}
      accessible
      accessibilityLabel={[label, value, detail].join(' ')}
    >
      <View style={styles.value}>
        {starred && <Icon name="star" size={14} color={colors.warning[500]} filled />}
        <OneLineText style={styles.valueText} minScale={MIN_SCALE} maxFontScale={MAX_FONT_SCALE}>
          {value}
        </OneLineText>
      </View>
      {detail && (
        <OneLineText style={styles.detail} minScale={MIN_SCALE} maxFontScale={MAX_FONT_SCALE}>
          {detail}
        </OneLineText>
      )}
      <View style={styles.label}>
        <OneLineText style={styles.labelText} minScale={MIN_SCALE} maxFontScale={MAX_FONT_SCALE}>
          {label}
        </OneLineText>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: spacing[3],
    paddingVertical: spacing[4],
    paddingHorizontal: spacing[1],
  },
  stat: { alignItems: 'center', paddingHorizontal: 2 },
  value: { flexDirection: 'row', alignItems: 'center', gap: 3, maxWidth: '100%' },
  valueText: {
    ...text.item(c),
    flexShrink: 1,
    textAlign: 'center',
  },
  detail: { ...text.caption(c), textAlign: 'center' },
  // In one line across the card, whichever figures have a detail.
  label: { maxWidth: '100%', marginTop: 'auto' },
  labelText: { ...text.caption(c), textAlign: 'center' },
});
