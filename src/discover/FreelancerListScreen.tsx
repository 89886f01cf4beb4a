/*
 * Renders UnbuiltScreen as a root page titled "Sellers" in the current language.
 */
import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function FreelancerListScreen() {
  return <UnbuiltScreen root title={t('البائعون', 'Sellers')} />;
}
