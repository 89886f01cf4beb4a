/*
 * Renders UnbuiltScreen as a root page titled "Profile"; the username has no effect.
 */
import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function FreelancerProfileScreen(_props: { username: string }) {
  return <UnbuiltScreen root title={t('الملف الشخصي', 'Profile')} />;
}
