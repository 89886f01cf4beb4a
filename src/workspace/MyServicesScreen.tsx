import Plus from 'lucide-react-native/icons/plus';
import { View } from 'react-native';
import { ExplainerVideo } from '@/checkout/ExplainerVideo';
import { HOW_SELLER_CLIP } from '@/checkout/explainerClips';
import { useOpenScreen } from '@/core/openScreen';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { LimitsUsage } from '@/listing/limits/LimitsUsage';
import { EmptyState } from '@/ui/EmptyState';
import { CardSkeletons } from '@/ui/lists/CardList';
import { OneLineText } from '@/ui/OneLineText';
import { PageError } from '@/ui/PageError';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { MyServicesList, SERVICE_ROW_HEIGHT } from './services/MyServicesList';
import { useMyServices } from './services/useMyServices';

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
        trailing={<NewServiceButton onPress={create} />}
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

function NewServiceButton({ onPress }: { onPress: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink
      accessibilityLabel={t('إنشاء خدمة جديدة', 'Create a new service')}
      onPress={onPress}
      style={styles.create}
    >
      <Plus size={18} color={useColors().brand[600]} strokeWidth={2.25} />
      <OneLineText style={styles.createLabel} minScale={0.8} maxFontScale={1.2}>
        {t('خدمة جديدة', 'New')}
      </OneLineText>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  create: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    minHeight: 44,
    paddingHorizontal: spacing[2],
  },
  createLabel: { ...text.label(c), flexShrink: 1, color: c.brand[600] },
});
