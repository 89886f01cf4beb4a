import { type ReactNode, useState } from 'react';
import { ScreenReturnsContext } from '@/core/tabPlace';
import { CoveredScreen } from './CoveredScreen';
import { ScreenReading } from './ScreenReading';

type StackedScreenProps = { covered: boolean; children: ReactNode };

/** A screen of a tab's stack, which counts how often it came back from below another. */
export function StackedScreen({ covered, children }: StackedScreenProps) {
  const [seen, setSeen] = useState({ covered, returns: 0 });
  if (seen.covered !== covered) {
    setSeen({ covered, returns: covered ? seen.returns : seen.returns + 1 });
  }
  return (
    <ScreenReturnsContext value={seen.returns}>
      <CoveredScreen covered={covered}>
        <ScreenReading covered={covered}>{children}</ScreenReading>
      </CoveredScreen>
    </ScreenReturnsContext>
  );
}
