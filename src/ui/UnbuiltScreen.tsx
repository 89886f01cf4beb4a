import { View } from 'react-native';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { EmptyState } from './EmptyState';
import { ScreenHeader } from './ScreenHeader';

/** Stands where a screen will be: it names the screen and leads back. */
export function UnbuiltScreen({ title, root = false }: { title: string; root?: boolean }) {
  const goBack = useBackNavigation();
  return (
    <View style={{ flex: 1 }}>
      <ScreenHeader title={title} onBack={root ? undefined : goBack} />
      <EmptyState
        icon="info"
        title={title}
        body={t(
          'هذه الشاشة ليست في هذا الإصدار. تجدها على موقع نوفيل.',
          'This screen is not in this version. You will find it on the Nuvel website.',
        )}
      />
    </View>
  );
}
