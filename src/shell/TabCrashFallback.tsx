import { useEffect } from 'react';
import { forgetLastKnown } from '@/core/live/lastKnown';
import { t } from '@/core/words';
import { CrashNotice } from './CrashNotice';

type Props = { onRetry: () => void; onShown: () => void; onBack?: () => void };

export function TabCrashFallback({ onRetry, onShown, onBack }: Props) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once, when it has been drawn
  useEffect(() => {
    forgetLastKnown();
    onShown();
  }, []);
  return (
    <CrashNotice
      title={t('تعذّر عرض هذه الشاشة', 'This screen could not be shown')}
      text={t('جرّب مرة أخرى، أو انتقل إلى تبويب آخر.', 'Try again, or switch to another tab.')}
      retryLabel={t('إعادة المحاولة', 'Try again')}
      onRetry={onRetry}
      onBack={onBack}
    />
  );
}
