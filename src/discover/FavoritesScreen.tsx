import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function FavoritesScreen() {
  return <UnbuiltScreen root title={t('المفضلة', 'Favorites')} />;
}
