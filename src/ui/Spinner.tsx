import { ActivityIndicator, View, type ViewStyle } from 'react-native';
import { t } from '@/core/words';
import { useColors } from './theme';

/** Stands in the middle of a place whose content is on its way: of a section, or of the whole page. */
export function Spinner({ fillsPage = false }: { fillsPage?: boolean }) {
  const colors = useColors();
  return (
    <View style={[place, fillsPage && { flex: 1 }]}>
      <ActivityIndicator
        size={fillsPage ? 'large' : 'small'}
        color={colors.brand[500]}
        accessibilityLabel={t('جارٍ التحميل', 'Loading')}
      />
    </View>
  );
}

const place: ViewStyle = { minHeight: 44, alignItems: 'center', justifyContent: 'center' };
