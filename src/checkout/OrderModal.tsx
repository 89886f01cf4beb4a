import { useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { openWebDashboard } from '@/core/openUrl';
import type { Service, ServicePackage } from '@/core/records/services';
import { contentAlign, isAr, META_SEP, t, textStart } from '@/core/words';
import { Button } from '@/ui/Button';
import { ModalSheet } from '@/ui/ModalSheet';
import { formatIqd } from '@/ui/money';
import { daysText, formatTier, publicPackages, revisionsText } from '@/ui/packageTexts';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';

type OrderModalProps = {
  visible: boolean;
  service: Service;
  initialPackageId?: string | null;
  onClose: () => void;
};

/** The choice of a package; the order itself is placed on the website. */
export function OrderModal({ visible, service, initialPackageId, onClose }: OrderModalProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <ModalSheet visible={visible} onClose={onClose} sheetStyle={styles.sheet}>
      {visible && (
        <OrderChoice service={service} initialPackageId={initialPackageId} onClose={onClose} />
      )}
    </ModalSheet>
  );
}

// Drawn anew at each opening, so that each starts on the package it was opened for.
function OrderChoice({ service, initialPackageId, onClose }: Omit<OrderModalProps, 'visible'>) {
  const styles = useThemedStyles(makeStyles);
  const packages = publicPackages(service.packages);
  const [chosenId, setChosenId] = useState(initialPackageId);
  const chosen = packages.find(({ id }) => id === chosenId) ?? packages[0];
  const goToWebsite = async () => {
    const opened = await openWebDashboard(`/services/${encodeURIComponent(service.slug)}`);
    if (opened) onClose();
  };
  return (
    <>
      <Text style={styles.title} role="heading" aria-level={2}>
        {t('اطلب الخدمة', 'Order this service')}
      </Text>
      <Text style={[styles.service, { textAlign: contentAlign(service.title) }]} numberOfLines={2}>
        {service.title}
      </Text>
      <ScrollView style={styles.list} contentContainerStyle={styles.packages} role="radiogroup">
        {packages.map((pkg) => (
          <PackageChoice
            key={pkg.id}
            pkg={pkg}
            chosen={pkg === chosen}
            onPress={() => setChosenId(pkg.id)}
          />
        ))}
      </ScrollView>
      <Text style={styles.note}>
        {t(
          'الطلب والدفع يتمّان حالياً على موقع نوفيل. لن يُخصم منك شيء هنا.',
          'Ordering and payment open on the Nuvel website for now. Nothing is charged here.',
        )}
      </Text>
      <Button
        label={t('المتابعة على الموقع', 'Continue on the website')}
        trailingIcon="external"
        onPress={goToWebsite}
      />
      <Button label={t('إغلاق', 'Close')} variant="ghost" fullWidth onPress={onClose} />
    </>
  );
}

type PackageChoiceProps = { pkg: ServicePackage; chosen: boolean; onPress: () => void };

function PackageChoice({ pkg, chosen, onPress }: PackageChoiceProps) {
  const styles = useThemedStyles(makeStyles);
  const tier = formatTier(pkg.tier);
  const price = formatIqd(pkg.price, isAr);
  return (
    <Pressable
      role="radio"
      accessibilityLabel={[tier, pkg.name, price].filter(Boolean).join(t('، ', ', '))}
      aria-checked={chosen}
      onPress={onPress}
      style={[styles.package, chosen && styles.chosen]}
    >
      <View style={styles.facts}>
        <Text style={styles.tier}>{tier || pkg.name}</Text>
        <Text style={styles.meta}>
          {daysText(pkg.delivery_days) + META_SEP + revisionsText(pkg.revisions)}
        </Text>
      </View>
      <Text style={styles.price}>{price}</Text>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  sheet: {
    maxHeight: '88%',
    gap: spacing[2],
    padding: spacing[5],
    backgroundColor: c.neutral[0],
    borderTopStartRadius: radii.xl,
    borderTopEndRadius: radii.xl,
  },
  title: { ...typeface.semiBold(18), color: c.neutral[900], textAlign: textStart },
  service: { ...typeface.regular(14), color: c.neutral[600] },
  list: { flexGrow: 0, flexShrink: 1, marginTop: spacing[2] },
  packages: { gap: spacing[2] },
  package: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 64,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
    borderWidth: 1,
    borderColor: c.neutral[200],
    borderRadius: radii.xl,
  },
  chosen: { borderColor: c.brand[500], backgroundColor: c.brand[50] },
  facts: { flex: 1 },
  tier: { ...typeface.medium(15), color: c.neutral[900], textAlign: textStart },
  meta: { ...typeface.regular(13), color: c.neutral[600], textAlign: textStart },
  price: { ...typeface.semiBold(16), color: c.neutral[900] },
  note: {
    marginVertical: spacing[2],
    ...typeface.regular(14),
    color: c.neutral[700],
    textAlign: textStart,
  },
});
