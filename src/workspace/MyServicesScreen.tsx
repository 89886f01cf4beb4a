import Plus from 'lucide-react-native/icons/plus';
import { View } from 'react-native';
import { ExplainerVideo } from '@/checkout/ExplainerVideo';
import { HOW_SELLER_CLIP } from '@/checkout/explainerClips';
import { useOpenScreen } from '@/core/openScreen';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { LimitsUsage } from '@/listing/limits/LimitsUsage';
import { EmptyState } from '@/ui/EmptyState';
import { HeaderAction } from '@/ui/HeaderAction';
import { CardSkeletons } from '@/ui/lists/CardList';
import { PageError } from '@/ui/PageError';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useThemedStyles } from '@/ui/theme';
import { MyServicesList, SERVICE_ROW_HEIGHT } from './services/MyServicesList';
import { useMyServices } from './services/useMyServices';

const NEW_ROOM = 130;

/** The seller's own services: how each one stands, and what can be done with it. */
export function MyServicesScreen() {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const create = () => openScreen({ kind: 'create_service' });
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={t('خدماتي', 'My services')}
        onBack={useBackNavigation()}
        trailingRoom={NEW_ROOM}
        trailing={
          <HeaderAction
            icon={Plus}
            label={t('خدمة جديدة', 'New')}
            accessibilityLabel={t('إنشاء خدمة جديدة', 'Create a new service')}
            onPress={create}
          />
        }
      />
      <Body onCreate={create} />
    </View>
  );
}

function Body({ onCreate }: { onCreate: () => void }) {
  const list = useMyServices();
  if (list.rows.length > 0) return <MyServicesList list={list} />;
  if (list.loading) {
    return <CardSkeletons height={SERVICE_ROW_HEIGHT} head={<LimitsUsage kind="services" />} />;
  }
  if (list.error !== null) {
    return (
      <PageError
        title={t('تعذّر تحميل خدماتك', 'Could not load your services')}
        error={list.error}
        onRetry={list.reload}
      />
    );
  }
  return (
    <EmptyState
      icon="services"
      title={t('لا توجد خدمات بعد', 'No services yet')}
      body={t(
        'ستظهر خدماتك هنا. يراجع فريق نوفيل كل خدمة قبل أن تظهر للمشترين. المشاريع لمن يريد توظيف أحد. البائع ينشر خدمة.',
        'Your services will appear here. Nuvel reviews every service before buyers can see it. Projects are for people who want to hire. Sellers publish a service.',
      )}
      action={{ label: t('أضف خدمتك الأولى', 'Add your first service'), onPress: onCreate }}
      footer={<ExplainerVideo clip={HOW_SELLER_CLIP} folded />}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
});
