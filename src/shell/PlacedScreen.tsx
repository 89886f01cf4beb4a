import { type ReactNode, useEffect, useState } from 'react';
import { forgetLastKnown } from '@/core/live/lastKnown';
import type { TabId } from '@/core/navigation';
import { useTabReturn } from '@/core/tabPlace';
import { t } from '@/core/words';
import { SectionErrorBoundary } from '@/ui/SectionErrorBoundary';
import { CrashNotice } from './CrashNotice';

type PlacedScreenProps = {
  tab: TabId;
  /** Leaves the screen; a tab's own has none. */
  onBack?: () => void;
  children: ReactNode;
};

/** A screen that can't be drawn leaves a notice in its place, and the app as it is. */
export function PlacedScreen({ tab, onBack, children }: PlacedScreenProps) {
  const [retries, setRetries] = useState(0);
  return (
    <SectionErrorBoundary
      key={retries}
      name={`tab-${tab}`}
      fallback={<TabCrashFallback onRetry={() => setRetries(retries + 1)} onBack={onBack} />}
    >
      {children}
    </SectionErrorBoundary>
  );
}

function TabCrashFallback({ onRetry, onBack }: { onRetry: () => void; onBack?: () => void }) {
  // What it remembered may be why it broke.
  useEffect(forgetLastKnown, []);
  // Whoever comes back to it has not seen it fail, or hopes for better now.
  useTabReturn(onRetry);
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
