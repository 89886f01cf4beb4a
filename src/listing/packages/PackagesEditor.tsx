import { useState } from 'react';
import { type HostInstance, View } from 'react-native';
import type { PriceHint } from '@/core/api/servicesApi';
import { t } from '@/core/words';
import { FormSection } from '../FormSection';
import type { ChangeServiceForm } from '../listingForm';
import { guideBand } from '../prices/priceTexts';
import { useServicePriceGuide } from '../prices/usualPrices';
import { AddPackageButton } from './AddPackageButton';
import { offerPackage } from './changePackage';
import { PackageCard } from './PackageCard';
import { offeredTiers, type PackageDrafts, SELLER_TIERS, type SellerTier } from './packageDrafts';
import type { PackageErrorsByTier } from './packageRules';

type PackagesEditorProps = {
  drafts: PackageDrafts;
  change: ChangeServiceForm;
  /** Absent while the screen shows none. */
  errors?: PackageErrorsByTier;
  /** Whose description must be long enough. */
  descriptionEnforced: (tier: SellerTier) => boolean;
  testIDPrefix: string;
  priceHint: PriceHint | null;
  categoryId: string | null;
  subcategoryId: string | null;
  /** Hears where each package lies. */
  track: (tier: SellerTier) => (view: HostInstance | null) => void;
};

/** What buyers can choose from, and for how much. */
export function PackagesEditor({
  drafts,
  change,
  errors,
  descriptionEnforced,
  testIDPrefix,
  priceHint,
  categoryId,
  subcategoryId,
  track,
}: PackagesEditorProps) {
  const guide = useServicePriceGuide(categoryId, subcategoryId);
  const offered = offeredTiers(drafts);
  const [added, setAdded] = useState<SellerTier | null>(null);
  const add = (tier: SellerTier) => {
    setAdded(tier);
    offerPackage(change, tier, true);
  };
  return (
    <FormSection
      title={t('الباقات', 'Packages')}
      hint={t(
        'الباقة الأساسية مطلوبة. أضف باقة قياسية أو مميزة لتمنح المشتري خيارات أكثر. اكتب في كل باقة ما يحصل عليه بالضبط.',
        'Basic is required. Add a Standard or Premium package to give buyers more choice. Say exactly what each one includes.',
      )}
    >
      {SELLER_TIERS.map((tier) =>
        offered.includes(tier) ? (
          <View key={tier} ref={track(tier)}>
            <PackageCard
              tier={tier}
              isNew={tier === added}
              draft={drafts[tier]}
              errors={errors?.[tier]}
              descriptionEnforced={descriptionEnforced(tier)}
              change={change}
              testIDPrefix={testIDPrefix}
              priceHint={tier === 'basic' ? priceHint : null}
              guide={guideBand(guide, tier)}
            />
          </View>
        ) : (
          <AddPackageButton
            key={tier}
            tier={tier}
            onPress={() => add(tier)}
            testIDPrefix={testIDPrefix}
          />
        ),
      )}
    </FormSection>
  );
}
