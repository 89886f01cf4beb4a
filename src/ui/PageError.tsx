import { t } from '@/core/words';
import { EmptyState } from './EmptyState';

type PageErrorProps = { title: string; error: string; onRetry: () => void };

/** Stands in for a page or a list that could not load. */
export function PageError({ title, error, onRetry }: PageErrorProps) {
  return (
    <EmptyState
      tone="error"
      icon="alert"
      title={title}
      body={error}
      action={{ label: t('إعادة المحاولة', 'Try again'), onPress: onRetry }}
    />
  );
}
