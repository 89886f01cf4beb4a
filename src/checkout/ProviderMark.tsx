import { View } from 'react-native';
import { Icon, type IconName } from '@/ui/Icon';
import { useColors } from '@/ui/theme';
import { radii } from '@/ui/tokens';
import type { CheckoutMethod } from './checkoutMethods';

const SIZE = 32;

/** Plain signs in the companies' colours: a card, and a wallet on the phone. */
const MARKS: Record<CheckoutMethod, { icon: IconName; fill: string }> = {
  qi_card: { icon: 'payout', fill: '#8a6100' },
  zain_cash: { icon: 'earnings', fill: '#8f1d5c' },
  switch: { icon: 'payout', fill: '#1f4e8c' },
  fib: { icon: 'earnings', fill: '#0f6b5c' },
};

export function ProviderMark({ method }: { method: CheckoutMethod }) {
  const colors = useColors();
  const { icon, fill } = MARKS[method];
  return (
    <View aria-hidden style={[tile, { backgroundColor: fill }]}>
      <Icon name={icon} size={18} color={colors.onFill.text} />
    </View>
  );
}

const tile = {
  width: SIZE,
  height: SIZE,
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: radii.lg,
} as const;
