import { Text, View } from 'react-native';
import type { ServiceAddon } from '@/core/records/services';
import { contentAlign, isAr, t } from '@/core/words';
import { IconText } from '@/ui/IconText';
import { formatIqd } from '@/ui/money';
import { daysText } from '@/ui/packageTexts';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';

/** The extras that a buyer may add to a package; nothing without an active one. */
export function AddonsSection({ addons }: { addons: readonly ServiceAddon[] }) {
  const active = addons.filter((addon) => addon.is_active);
  if (active.length === 0) return null;
  return (
    <View style={section}>
      <SectionHeader title={t('إضافات اختياريّة', 'Optional add-ons')} />
      {active.map((addon) => (
        <AddonCard key={addon.id} addon={addon} />
      ))}
    </View>
  );
}

export function AddonCard({ addon }: { addon: ServiceAddon }) {
  const styles = useThemedStyles(makeStyles);
  const title = t(addon.title_ar, addon.title_en);
  const extraDays = addon.extra_days ?? 0;
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={growingFrom(TITLE_WIDTH)}>
          <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
            {title}
          </Text>
        </View>
        <Text style={styles.price}>{`+ ${formatIqd(addon.price_iqd, isAr)}`}</Text>
      </View>
      {addon.delivery_in_days ? (
        <IconText icon="bolt" style={styles.time}>
          {t('التسليم خلال ', 'Delivered in ') + daysText(addon.delivery_in_days)}
        </IconText>
      ) : (
        extraDays > 0 && <Text style={styles.time}>{`+${daysText(extraDays)}`}</Text>
      )}
    </View>
  );
}

const section = { gap: spacing[3] };
/** With less room the price goes below. */
const TITLE_WIDTH = 130;

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    gap: spacing[1],
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    columnGap: spacing[3],
  },
  title: text.label(c),
  price: text.label(c),
  time: text.note(c),
});
