import { useState } from 'react';

export type RaceGuard = {
  /** Takes the ticket of a new load; every earlier ticket is stale from now on. */
  begin(): number;
  isCurrent(ticket: number): boolean;
  isStale(ticket: number): boolean;
};

/**
 * Lets only the latest load of a screen speak: apply rows and messages unless the ticket is
 * stale, and clear the load's own spinner only while the ticket is current.
 */
export function createRaceGuard(): RaceGuard {
  let latest = 0;
  return {
    begin: () => ++latest,
    isCurrent: (ticket) => ticket === latest,
    isStale: (ticket) => ticket !== latest,
  };
}

export function useRaceGuard(): RaceGuard {
  const [guard] = useState(createRaceGuard);
  return guard;
}
