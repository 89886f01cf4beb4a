import type { ReactNode } from 'react';
import { HeldBack } from '@/ui/HeldBack';
import { GreetingOutline } from './HomeGreeting';
import { MarketOutline } from './HomeSkeleton';
import { RoomOutline } from './KeptRoom';
import { knowsRoom } from './keptRooms';
import { useHomeSummary } from './ownAffairs';
import { useSellerDay } from './useSellerDay';

// On a first visit nothing is remembered that room could be made for: the page waits for the answers
// that stand above the rest, instead of showing it and then pushing it away.

type HeldPageProps = { sellerHome: boolean; children: ReactNode };

/** All below the top bar, for somebody whom the page may have to ask for something first. */
export function HeldPage({ sellerHome, children }: HeldPageProps) {
  const { settled } = useHomeSummary();
  return (
    <HeldBack
      until={settled || knowsRoom('unpaid')}
      outline={sellerHome ? <SellerOutline /> : <MarketOutline />}
    >
      {children}
    </HeldBack>
  );
}

/** The seller's day and all below it. Only a quiet day leaves open whether it is a newcomer's. */
export function HeldSellerDay({ children }: { children: ReactNode }) {
  const { quiet, quietKnown, isNewKnown } = useSellerDay();
  return (
    <HeldBack
      until={(quietKnown && (isNewKnown || !quiet)) || knowsRoom('first-steps')}
      outline={<DayOutline />}
    >
      {children}
    </HeldBack>
  );
}

function SellerOutline() {
  return (
    <>
      <GreetingOutline />
      <DayOutline />
    </>
  );
}

function DayOutline() {
  return (
    <>
      <RoomOutline height={208} />
      <RoomOutline height={136} />
    </>
  );
}
