import { useState } from 'react';
import { Text, View } from 'react-native';
import type { ListingStrengthReport } from '@/core/records/services';
import { contentAlign, formatPercent, say, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { clampScore, strengthTone } from './listingStrengthRules';

type ListingStrengthProps = {
  /** Absent: as it was last known. Null: there is none. */
  strength: ListingStrengthReport | null | undefined;
  /** The listing's title, for a screen reader. */
  about?: string;
  onImprove?: () => void;
};

const NAME = t('قوة الخدمة', 'Listing strength');

/** How complete a listing is, and on a press what would make it stronger. */
export function ListingStrength({ strength, about, onImprove }: ListingStrengthProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const [lastKnown, setLastKnown] = useState(strength);
  if (strength !== undefined && strength !== lastKnown) setLastKnown(strength);
  const [unfolded, setUnfolded] = useState(false);
  const report = strength === undefined ? lastKnown : strength;
  if (!report) return null;

  const score = clampScore(report.score);
  const percent = formatPercent(score);
  const ramp = colors[strengthTone(score)];
  const open = (report.items ?? []).filter(({ done }) => !done);
  return (
    <View>
      <View style={styles.head}>
        <PressLink
          accessibilityHint={about}
          aria-expanded={open.length > 0 ? unfolded : undefined}
          aria-disabled={open.length === 0}
          disabled={open.length === 0}
          onPress={() => setUnfolded(!unfolded)}
          style={[styles.toggle, growingFrom(TOGGLE_WIDTH)]}
        >
          <Text style={styles.name}>
            {NAME} <Text style={{ color: ramp[700] }}>{percent}</Text>
          </Text>
          {open.length > 0 && (
            <Icon name={unfolded ? 'chevron-up' : 'chevron-down'} size={16} tone="subtle" />
          )}
        </PressLink>
        {onImprove && open.length > 0 && (
          <TextLink
            role="button"
            accessibilityLabel={`${t('حسّن الخدمة', 'Improve listing')}. ${NAME} ${percent}`}
            accessibilityHint={about}
            onPress={onImprove}
          >
            {t('حسّن', 'Improve')}
          </TextLink>
        )}
      </View>
      <View
        style={styles.track}
        role="progressbar"
        // The words above say it.
        importantForAccessibility="no"
        accessibilityLabel={NAME}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={score}
      >
        <View style={[styles.fill, { width: `${score}%`, backgroundColor: ramp[600] }]} />
      </View>
      {unfolded && open.length > 0 && (
        <View style={styles.items}>
          {open.map((item) => (
            <View key={item.key} style={styles.item}>
              <View style={styles.marker} />
              <Text style={[styles.itemText, { textAlign: contentAlign(say(item)) }]}>
                {say(item)}
              </Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const BAR_HEIGHT = 6;
/** With less room its words break in the middle: the link goes below. */
const TOGGLE_WIDTH = 150;

const makeStyles = (c: Palette) => ({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[3],
  },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    minHeight: 44,
  },
  name: { ...text.note(c), flexShrink: 1 },
  track: {
    height: BAR_HEIGHT,
    borderRadius: radii.full,
    overflow: 'hidden',
    backgroundColor: c.neutral[200],
  },
  fill: { height: BAR_HEIGHT, borderRadius: radii.full },
  items: { gap: spacing[1], marginTop: spacing[3] },
  item: { flexDirection: 'row', gap: spacing[2] },
  marker: {
    width: 6,
    height: 6,
    marginTop: 8,
    borderRadius: radii.full,
    backgroundColor: c.neutral[400],
  },
  itemText: { ...text.note(c), flex: 1 },
});
