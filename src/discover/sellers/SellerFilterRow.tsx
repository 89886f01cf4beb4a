import { View } from 'react-native';
import { t } from '@/core/words';
import { Chip, OnlineChip } from '@/ui/Chip';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import type { SellerCriteria } from './useSellerSearch';

type SellerFilterRowProps = {
  criteria: SellerCriteria;
  onChange: (changes: Partial<SellerCriteria>) => void;
};

/** The order of the sellers, and whether only those count who are online. */
export function SellerFilterRow({ criteria, onChange }: SellerFilterRowProps) {
  const { sort, onlineOnly } = criteria;
  return (
    <View style={row}>
      <View style={orders} role="tablist">
        <Chip
          label={t('الأعلى تقييماً', 'Top rated')}
          active={sort === 'rating'}
          onPress={() => onChange({ sort: 'rating' })}
        />
        <Chip
          label={t('الأحدث', 'Newest')}
          active={sort === 'newest'}
          onPress={() => onChange({ sort: 'newest' })}
        />
      </View>
      <OnlineChip active={onlineOnly} onPress={() => onChange({ onlineOnly: !onlineOnly })} />
    </View>
  );
}

const row = {
  flexDirection: 'row',
  flexWrap: 'wrap',
  alignItems: 'center',
  justifyContent: 'space-between',
  gap: spacing[2],
  paddingHorizontal: PAGE_SIDE,
  paddingVertical: spacing[1],
} as const;
const orders = { flexDirection: 'row', gap: spacing[2] } as const;
