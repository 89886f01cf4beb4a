import { openOn } from '@/core/openScreen';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';

/** Whoever hired or was hired finds the work and its money there. */
export const ContractsButton = () => (
  <Button
    label={t('عقود المشاريع', 'Project contracts')}
    onPress={() => openOn('profile', { kind: 'contracts' })}
  />
);
