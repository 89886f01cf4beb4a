import { Text, View } from 'react-native';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { handleOf, t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { OrderChatButton } from './OrderChatButton';
import { OrderSection } from './OrderSection';
import { orderRef, partyName } from './orderTexts';

type CounterpartySectionProps = { order: ServiceOrder; side: OrderSide };

/** The other party of an order, and the way to talk to them. */
export function CounterpartySection({ order, side }: CounterpartySectionProps) {
  const styles = useThemedStyles(makeStyles);
  const buying = side === 'buying';
  const person = buying ? order.service?.freelancer : order.client;
  if (!person) return null;
  const name = partyName(person);
  return (
    <OrderSection title={buying ? t('البائع', 'Seller') : t('المشتري', 'Buyer')}>
      <View style={styles.party}>
        <CounterpartyRow
          avatarUrl={person.avatar_url}
          displayName={name}
          subtitle={handleOf(person.username)}
        />
        {order.status !== 'pending' && (
          <OrderChatButton
            orderId={order.id}
            recipientId={person.id}
            recipientName={name}
            recipientRole={buying ? 'seller' : 'buyer'}
            orderLabel={orderRef(order)}
          />
        )}
      </View>
    </OrderSection>
  );
}

type CounterpartyRowProps = {
  avatarUrl: string | null | undefined;
  displayName: string;
  subtitle: string;
};

export function CounterpartyRow({ avatarUrl, displayName, subtitle }: CounterpartyRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row}>
      <PersonAvatar path={avatarUrl} name={displayName} diameter={44} />
      <View style={styles.texts}>
        <Text style={styles.name} numberOfLines={1} maxFontSizeMultiplier={1.3}>
          {displayName}
        </Text>
        <Text style={styles.subtitle} numberOfLines={1} maxFontSizeMultiplier={1.3}>
          {subtitle}
        </Text>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  // The button stands beside the name, or below one that needs the whole line.
  party: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[2],
    rowGap: spacing[3],
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing[3], maxWidth: '100%' },
  texts: { flexShrink: 1 },
  name: { ...text.heading(c) },
  subtitle: text.note(c),
});
