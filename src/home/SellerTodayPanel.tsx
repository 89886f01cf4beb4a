import { Text, View } from 'react-native';
import { useNavStore } from '@/core/navigation';
import { openOn } from '@/core/openScreen';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { SlidingBlocks } from '@/ui/SlidingBlocks';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { ActiveOrdersStrip } from './ActiveOrdersStrip';
import { FirstStepsCard } from './FirstStepsCard';
import { KeptRoom } from './KeptRoom';
import { SellerBalanceCard } from './SellerBalanceCard';
import { ServicesNeedingEditsCard } from './ServicesNeedingEditsCard';
import { hasMoney } from './sellerDay';
import { useSellerDay } from './useSellerDay';

/** The seller's part of the home page: what needs them today, their money, and two ways on. */
export function SellerTodayPanel() {
  const styles = useThemedStyles(makeStyles);
  const { balance, isNew, isNewKnown, quiet, quietKnown } = useSellerDay();
  const money = balance.value;
  return (
    <SlidingBlocks>
      <KeptRoom name="quiet" known={quietKnown && (isNewKnown || !quiet)}>
        {quiet && !isNew && <QuietDayCard />}
      </KeptRoom>
      <KeptRoom name="first-steps" known={isNewKnown}>
        {isNew && <FirstStepsCard />}
      </KeptRoom>
      <SectionErrorBoundary name="home-seller-orders">
        <ActiveOrdersStrip isSellingMode toDeliverOnly />
      </SectionErrorBoundary>
      <SectionErrorBoundary name="home-seller-edits">
        <ServicesNeedingEditsCard />
      </SectionErrorBoundary>
      <KeptRoom name="balance" known={balance.settled}>
        {money && hasMoney(money) && (
          <SellerBalanceCard balance={money} minimum={balance.minimum} />
        )}
      </KeptRoom>
      <View style={styles.actions}>
        {isNew ? (
          <Button
            label={t('أضف خدمتك الأولى', 'Add your first service')}
            onPress={() => openOn('profile', { kind: 'create_service' })}
          />
        ) : (
          <Button
            label={t('إدارة خدماتي', 'Manage my services')}
            onPress={() => openOn('profile', { kind: 'my_services' })}
          />
        )}
        <Button
          label={t('تصفّح المشاريع', 'Browse projects')}
          variant="outline"
          onPress={() => useNavStore.getState().pushScreen('home', { kind: 'job_list' })}
        />
      </View>
    </SlidingBlocks>
  );
}

function QuietDayCard() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.quiet} testID="home-quiet-day">
      <View style={styles.quietIcon} aria-hidden>
        <Icon name="check" size={20} tone="success" strokeWidth={2.5} />
      </View>
      <View style={styles.quietTexts}>
        <Text style={styles.quietTitle} role="heading" aria-level={2}>
          {t('لا شيء ينتظرك الآن', 'Nothing needs you right now')}
        </Text>
        <Text style={styles.quietText}>
          {t(
            'ستظهر هنا الطلبات التي تنتظر التسليم والتعديلات التي يطلبها المراجع.',
            'Orders to deliver and edits the reviewer asks for will show here.',
          )}
        </Text>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  actions: { gap: spacing[3], marginHorizontal: PAGE_SIDE },
  quiet: {
    ...cardFace(c),
    flexDirection: 'row',
    gap: spacing[3],
    marginHorizontal: PAGE_SIDE,
    marginBottom: spacing[4],
    padding: spacing[4],
  },
  quietIcon: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: c.success[100],
  },
  quietTexts: { flex: 1 },
  quietTitle: text.heading(c),
  quietText: text.body(c),
});
