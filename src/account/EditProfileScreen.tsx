import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function EditProfileScreen() {
  return <UnbuiltScreen title={t('تعديل الملف الشخصي', 'Edit profile')} />;
}
