import type { ReactNode } from 'react';
import { useGatewayCheckout } from '@/checkout/gatewayCheckout';
import { ReadingPlace } from '@/ui/readingPlace';

type ScreenReadingProps = { covered?: boolean; children: ReactNode };

/** A screen as who listens goes through it. A payment page lies over them all. */
export function ScreenReading({ covered = false, children }: ScreenReadingProps) {
  const paying = useGatewayCheckout(({ url }) => url !== null);
  return <ReadingPlace covered={covered || paying}>{children}</ReadingPlace>;
}
