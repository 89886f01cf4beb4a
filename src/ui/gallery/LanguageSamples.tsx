import { t } from '@/core/words';
import { LocaleSwitcher } from '../language/LocaleSwitcher';
import { Sample, SampleGroup } from './Sample';

export function LanguageSamples() {
  return (
    <SampleGroup title="LocaleSwitcher">
      <Sample note={t('كامل العرض', 'full')}>
        <LocaleSwitcher />
      </Sample>
      <Sample note={t('مختصر', 'compact')}>
        <LocaleSwitcher compact />
      </Sample>
    </SampleGroup>
  );
}
