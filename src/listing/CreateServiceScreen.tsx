import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function CreateServiceScreen(_props: {
  prefillTitle?: string;
  prefillDescription?: string;
  fromJobId?: string;
}) {
  return <UnbuiltScreen title={t('خدمة جديدة', 'New service')} />;
}
