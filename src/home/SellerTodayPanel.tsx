import { View } from 'react-native';
import { useNavStore } from '@/core/navigation';
import { openOn } from '@/core/openScreen';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { spacing } from '@/ui/tokens';
import { FirstStepsCard } from './FirstStepsCard';
import { useIntentGate } from './useIntentGate';

/** The seller's part of the home page. */
export function SellerTodayPanel() {
  // Until the server has said otherwise, a seller has services.
  const hasServices = useIntentGate()?.has_services ?? true;
  return (
    <View style={panel} testID="home-seller-today">
      {!hasServices && <FirstStepsCard />}
      <View style={actions}>
        {hasServices ? (
          <Button
            label={t('إدارة خدماتي', 'Manage my services')}
            onPress={() => openOn('profile', { kind: 'my_services' })}
          />
        ) : (
          <Button
            label={t('أضف خدمتك الأولى', 'Add your first service')}
            onPress={() => openOn('profile', { kind: 'create_service' })}
          />
        )}
        <Button
          label={t('تصفّح المشاريع', 'Browse projects')}
          variant="outline"
          onPress={() => useNavStore.getState().pushScreen('home', { kind: 'job_list' })}
        />
      </View>
    </View>
  );
}

const panel = { gap: spacing[4], marginHorizontal: spacing[4] };
const actions = { gap: spacing[3] };
