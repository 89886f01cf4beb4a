import type { ReactNode } from 'react';
import { useBackNavigation } from '@/core/tabPlace';
import { ScreenHeader } from '@/ui/ScreenHeader';

/** The header of every screen that the profile tab opens. */
export function AccountHeader({ title, trailing }: { title: string; trailing?: ReactNode }) {
  const goBack = useBackNavigation();
  return <ScreenHeader title={title} onBack={goBack} trailing={trailing} />;
}
