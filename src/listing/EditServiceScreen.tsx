import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function EditServiceScreen(_props: { serviceId: string }) {
  return <UnbuiltScreen title={t('تعديل الخدمة', 'Edit service')} />;
}
