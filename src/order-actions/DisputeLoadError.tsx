import { t } from '@/core/words';
import { LoadError } from '@/ui/LoadError';
import type { DisputeRead } from './disputeRead';

/** Nothing is known of a dispute, which may wait for this very person's answer. */
export function DisputeLoadError({ read }: { read: DisputeRead }) {
  if (read.value !== undefined || read.error === null) return null;
  return (
    <LoadError
      title={t('تعذّر تحميل النزاع', "Couldn't load the dispute")}
      message={read.error}
      onRetry={read.reload}
    />
  );
}
