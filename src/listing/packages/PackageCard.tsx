import { memo } from 'react';
import { Text, View } from 'react-native';
import type { PriceHint } from '@/core/api/servicesApi';
import { formatCount, t } from '@/core/words';
import { Input } from '@/ui/Input';
import { wholeAmounts } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { useReadNext } from '@/ui/readingPlace';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { LongEnoughField } from '../LongEnoughField';
import { PACKAGE_DESCRIPTION_MIN_CHARS } from '../listingFloors';
import type { ChangeServiceForm } from '../listingForm';
import type { PriceBand } from '../prices/priceTexts';
import { changePackage, offerPackage } from './changePackage';
import { PackageNumbers } from './PackageNumbers';
import { type PackageDraft, type SellerTier, tierLabel } from './packageDrafts';
import {
  MAX_PACKAGE_FEATURES,
  PACKAGE_DESCRIPTION_MAX,
  PACKAGE_NAME_MAX,
  type PackageErrors,
} from './packageRules';
import { priceHelperLine } from './priceHelper';

type PackageCardProps = {
  tier: SellerTier;
  /** The seller has just asked for it. */
  isNew: boolean;
  draft: PackageDraft;
  errors?: PackageErrors;
  descriptionEnforced: boolean;
  change: ChangeServiceForm;
  testIDPrefix: string;
  priceHint: PriceHint | null;
  /** What others ask for such a package. */
  guide: PriceBand | null;
};

export const PackageCard = memo(function PackageCard({
  tier,
  isNew,
  draft,
  errors,
  descriptionEnforced,
  change,
  testIDPrefix,
  priceHint,
  guide,
}: PackageCardProps) {
  const styles = useThemedStyles(makeStyles);
  const title = useReadNext<Text>(isNew);
  const update = (news: Partial<PackageDraft>) => changePackage(change, tier, news);
  const id = (field: string) =>
    `${testIDPrefix}-pkg-${tier === 'basic' ? field : `${tier}-${field}`}`;
  const priceHelper = priceHelperLine(draft.price, priceHint, guide);
  return (
    <View testID={`${testIDPrefix}-package-${tier}`} style={styles.card}>
      <View style={styles.head}>
        <Text ref={title} style={styles.title} role="heading" aria-level={3}>
          {t(`الباقة ${tierLabel(tier)}`, `${tierLabel(tier)} package`)}
        </Text>
        {tier !== 'basic' && (
          <TextLink
            role="button"
            accessibilityLabel={t(
              `إزالة الباقة ${tierLabel(tier)}`,
              `Remove the ${tierLabel(tier)} package`,
            )}
            onPress={() => offerPackage(change, tier, false)}
            style={styles.remove}
            testID={`${testIDPrefix}-remove-${tier}`}
          >
            {t('إزالة', 'Remove')}
          </TextLink>
        )}
      </View>
      <Input
        label={t('اسم الباقة', 'Package name')}
        required
        value={draft.name}
        onChangeText={(name) => update({ name })}
        maxLength={PACKAGE_NAME_MAX}
        helperText={t('مثال: تصميم شعار واحد', 'Example: one logo design')}
        errorText={errors?.name}
        testID={id('name')}
      />
      <LongEnoughField
        label={t('وصف الباقة', 'Package description')}
        required
        value={draft.description}
        min={PACKAGE_DESCRIPTION_MIN_CHARS}
        enforced={descriptionEnforced}
        onChangeText={(description) => update({ description })}
        maxLength={PACKAGE_DESCRIPTION_MAX}
        lines={3}
        placeholder={t(
          'مثال: ٣ تصاميم للشعار + ملفات PNG وPDF + تعديلان',
          'e.g. 3 logo concepts + PNG and PDF files + 2 revisions',
        )}
        helperText={t(
          'ماذا يحصل المشتري في هذه الباقة؟ كم تصميماً أو صفحة أو كلمة، وبأي صيغة.',
          'What does the buyer get in this package? How many items, in what format.',
        )}
        errorText={errors?.description}
        testID={id('description')}
        counterTestID={id('description-counter')}
      />
      <PackageNumbers draft={draft} errors={errors} update={update} id={id} />
      {priceHelper !== '' && (
        <Text style={styles.priceHelper} testID={id('price-helper')}>
          {wholeAmounts(priceHelper)}
        </Text>
      )}
      <Input
        label={t('المميزات (اختياري)', 'Features (optional)')}
        value={draft.features}
        onChangeText={(features) => update({ features })}
        lines={3}
        placeholder={t(
          'مثال:\nتسليم الملفات المصدرية\nثلاثة مفاهيم أولية',
          'e.g.:\nSource files\n3 initial concepts',
        )}
        helperText={t(
          `ميزة في كل سطر، حتى ${formatCount(MAX_PACKAGE_FEATURES)}.`,
          `One per line, up to ${MAX_PACKAGE_FEATURES}.`,
        )}
        errorText={errors?.features}
        testID={id('features')}
      />
    </View>
  );
});

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), marginTop: spacing[3], padding: spacing[4] },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  title: { ...text.heading(c), flex: 1 },
  remove: { color: c.danger[700] },
  priceHelper: { ...text.note(c), marginTop: spacing[2] },
});
