import { Pressable, Text, View } from 'react-native';
import type { ServicePackage } from '@/core/records/services';
import { contentAlign, isAr, spokenList, t } from '@/core/words';
import { IconText } from '@/ui/IconText';
import { formatIqd } from '@/ui/money';
import { Pill } from '@/ui/Pill';
import { daysText, formatTier, revisionsText } from '@/ui/packageTexts';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';

type PackageCardProps = { pkg: ServicePackage; onPress?: () => void };

export function PackageCard({ pkg, onPress }: PackageCardProps) {
  const styles = useThemedStyles(makeStyles);
  if (!onPress) {
    return (
      <View style={styles.card}>
        <PackageFacts pkg={pkg} selectable={false} />
      </View>
    );
  }
  const name = pkg.name || formatTier(pkg.tier);
  return (
    <Pressable
      role="button"
      accessibilityLabel={t(`اختر باقة ${name}`, `Choose ${name}`)}
      onPress={onPress}
      accessibilityHint={spokenList([
        formatTier(pkg.tier),
        pkg.description,
        formatIqd(pkg.price, isAr),
        daysText(pkg.delivery_days),
        revisionsText(pkg.revisions),
      ])}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <PackageFacts pkg={pkg} selectable />
    </Pressable>
  );
}

function PackageFacts({ pkg, selectable }: { pkg: ServicePackage; selectable: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const tier = formatTier(pkg.tier);
  return (
    <>
      <View style={styles.head}>
        {tier ? <Pill tone="brand" label={tier} /> : <View />}
        <Text style={styles.price}>{formatIqd(pkg.price, isAr)}</Text>
      </View>
      <Text style={[styles.name, { textAlign: contentAlign(pkg.name) }]}>{pkg.name}</Text>
      {pkg.description ? (
        <Text style={[styles.description, { textAlign: contentAlign(pkg.description) }]}>
          {pkg.description}
        </Text>
      ) : null}
      <View style={styles.meta}>
        <IconText icon="timer" style={styles.metaText}>
          {daysText(pkg.delivery_days)}
        </IconText>
        <IconText icon="revision" style={styles.metaText}>
          {revisionsText(pkg.revisions)}
        </IconText>
        {selectable && (
          <IconText
            trailingIcon="chevron-forward"
            style={styles.select}
            containerStyle={styles.selectPlace}
          >
            {t('اختر', 'Select')}
          </IconText>
        )}
      </View>
    </>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), padding: spacing[4] },
  // Like a choice that is made, as that is what it becomes.
  pressed: { borderColor: c.brand[500], backgroundColor: c.brand[50] },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[2],
  },
  price: text.heading(c),
  name: { ...text.item(c), marginTop: spacing[2] },
  description: { ...text.body(c), marginTop: 2 },
  meta: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[4],
    rowGap: spacing[1],
    marginTop: spacing[3],
  },
  metaText: text.note(c),
  select: { ...text.label(c), color: c.brand[600] },
  selectPlace: { marginStart: 'auto' },
});
