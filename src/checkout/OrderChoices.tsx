import { Text, View } from 'react-native';
import type { Service, ServiceAddon, ServicePackage } from '@/core/records/services';
import { contentAlign, isAr, t } from '@/core/words';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { ErrorNote } from '@/ui/ErrorNote';
import { Icon } from '@/ui/Icon';
import { IconText } from '@/ui/IconText';
import { formatIqd } from '@/ui/money';
import { daysText, formatTier } from '@/ui/packageTexts';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { insetBox, spacing } from '@/ui/tokens';
import { isFasterDelivery, type OrderQuote } from './orderQuote';

const SHOWN_FEATURES = 6;

/** What is about to be ordered, and from whom. */
export function OrderRecap({ service }: { service: Service }) {
  const styles = useThemedStyles(makeStyles);
  const { first_name, last_name, username } = service.freelancer ?? {};
  const seller = [first_name, last_name].filter(Boolean).join(' ').trim() || username;
  return (
    <View style={styles.recap}>
      <Text style={styles.recapLead}>
        {t('أنت تطلب هذه الخدمة', 'You are ordering this service')}
      </Text>
      <Text style={[styles.service, { textAlign: contentAlign(service.title) }]} numberOfLines={2}>
        {service.title}
      </Text>
      {seller && <Text style={styles.recapLead}>{t('البائع: ', 'Seller: ') + seller}</Text>}
    </View>
  );
}

type PackageChoicesProps = { quote: OrderQuote; onChoose: (id: string) => void };

export function PackageChoices({ quote, onChoose }: PackageChoicesProps) {
  if (quote.packages.length === 0) {
    return (
      <ErrorNote
        message={t(
          'هذه الخدمة لا تحتوي على باقات متاحة.',
          'This service has no available packages.',
        )}
      />
    );
  }
  return (
    <ChoiceGroup label={t('اختر الباقة', 'Choose a package')}>
      {quote.packages.map((pkg) => (
        <PackageRow
          key={pkg.id}
          pkg={pkg}
          chosen={pkg === quote.chosen}
          onPress={() => onChoose(pkg.id)}
        />
      ))}
    </ChoiceGroup>
  );
}

type PackageRowProps = { pkg: ServicePackage; chosen: boolean; onPress: () => void };

function PackageRow({ pkg, chosen, onPress }: PackageRowProps) {
  const name = pkg.name || formatTier(pkg.tier);
  const price = formatIqd(pkg.price, isAr);
  const days = daysText(pkg.delivery_days);
  return (
    <ChoiceRow
      isContent
      label={name}
      detail={days}
      end={price}
      spoken={[name, price, days].join(t('، ', ', '))}
      chosen={chosen}
      onPress={onPress}
    />
  );
}

/** Nothing for a package that says nothing of itself. */
export function PackageContents({ pkg }: { pkg: ServicePackage }) {
  const styles = useThemedStyles(makeStyles);
  const features = (pkg.features ?? []).slice(0, SHOWN_FEATURES);
  if (!pkg.description && features.length === 0) return null;
  return (
    <View style={styles.contents}>
      <Text style={styles.heading} role="heading" aria-level={2}>
        {t('ماذا تشمل الباقة', 'What this package includes')}
      </Text>
      {pkg.description && (
        <Text
          style={[styles.description, { textAlign: contentAlign(pkg.description) }]}
          numberOfLines={4}
        >
          {pkg.description}
        </Text>
      )}
      {features.map((feature) => (
        <View key={feature} style={styles.feature}>
          <Icon name="check" size={18} tone="success" />
          <Text style={[styles.featureWords, { textAlign: contentAlign(feature) }]}>{feature}</Text>
        </View>
      ))}
    </View>
  );
}

type AddonChoicesProps = { quote: OrderQuote; onToggle: (id: string) => void };

export function AddonChoices({ quote, onToggle }: AddonChoicesProps) {
  const { offered, addons, chosen } = quote;
  if (offered.length === 0) return null;
  return (
    <ChoiceGroup kind="checkbox" label={t('إضافات اختياريّة', 'Optional add-ons')}>
      {offered.map((addon) => (
        <AddonRow
          key={addon.id}
          addon={addon}
          packageDays={chosen?.delivery_days ?? 0}
          chosen={addons.includes(addon)}
          onPress={() => onToggle(addon.id)}
        />
      ))}
    </ChoiceGroup>
  );
}

type AddonRowProps = {
  addon: ServiceAddon;
  packageDays: number;
  chosen: boolean;
  onPress: () => void;
};

function AddonRow({ addon, packageDays, chosen, onPress }: AddonRowProps) {
  const styles = useThemedStyles(makeStyles);
  const title = t(addon.title_ar, addon.title_en);
  const price = `+ ${formatIqd(addon.price_iqd, isAr)}`;
  const time = addonTime(addon, packageDays);
  return (
    <ChoiceRow
      kind="checkbox"
      isContent
      label={title}
      detail={
        time && isFasterDelivery(addon) ? (
          <IconText icon="bolt" style={styles.faster}>
            {time}
          </IconText>
        ) : (
          time
        )
      }
      end={price}
      spoken={[title, price, time].filter(Boolean).join(t('، ', ', '))}
      chosen={chosen}
      onPress={onPress}
    />
  );
}

function addonTime(addon: ServiceAddon, packageDays: number): string | undefined {
  if (isFasterDelivery(addon)) {
    const days = Number(addon.delivery_in_days);
    return t(
      `التسليم خلال ${daysText(days)} بدل ${daysText(packageDays)}`,
      `Delivered in ${daysText(days)} instead of ${packageDays}`,
    );
  }
  const more = Number(addon.extra_days ?? 0);
  return more > 0 ? `+${daysText(more)}` : undefined;
}

const makeStyles = (c: Palette) => ({
  recap: insetBox(c),
  recapLead: text.note(c),
  service: text.heading(c),
  contents: { gap: spacing[2] },
  heading: text.label(c),
  description: text.body(c),
  feature: { flexDirection: 'row', gap: spacing[2] },
  featureWords: { ...text.body(c), flex: 1 },
  faster: { ...text.note(c), color: c.success[700] },
});
