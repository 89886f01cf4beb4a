import { type ReactNode, useState } from 'react';
import { isBootOver } from '@/core/api/bootWindow';
import { HeldBack } from '@/ui/HeldBack';
import { useCategories } from './CategoryQuickAccess';
import { useFeatured } from './FeaturedServicesRail';
import { GreetingOutline } from './HomeGreeting';
import { MarketOutline, RailOutline } from './HomeSkeleton';
import { RoomOutline } from './KeptRoom';
import { knowsRoom } from './keptRooms';
import { useHomeSummary, usePendingRefunds } from './ownAffairs';
import { useAnnouncementSettled } from './useAnnouncement';
import { useSellerDay } from './useSellerDay';

// On a first visit nothing is remembered that room could be made for: the page waits for the answers
// that stand above the rest, instead of showing it and then pushing it away.

type HeldPageProps = { sellerHome: boolean; children: ReactNode };

/** All below the top bar, for somebody whom the page may have to ask for something first. */
export function HeldPage({ sellerHome, children }: HeldPageProps) {
  const { settled } = useHomeSummary();
  const noticesSettled = [usePendingRefunds().settled, useAnnouncementSettled()].every(Boolean);
  // After signing in they come with the rest; while the app starts they would keep the page waiting.
  const [noticesAwaited] = useState(isBootOver);
  const [stoodHere] = useState(() => knowsRoom('unpaid'));
  return (
    <HeldBack
      until={(settled && (noticesSettled || !noticesAwaited)) || stoodHere}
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

/** What stands below the categories: without an answer they leave the page. */
export function BelowCategories({ children }: { children: ReactNode }) {
  return (
    <HeldBack until={useCategories() !== null} outline={<RailOutline />}>
      {children}
    </HeldBack>
  );
}

export function BelowFeatured({ children }: { children: ReactNode }) {
  return (
    <HeldBack until={useFeatured() !== null} outline={<RailOutline />}>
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
