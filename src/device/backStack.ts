/** Who is asked first when the user goes back; within a rank the newest is asked first. */
const RANKS = ['alert', 'sheet', 'guard', 'top', 'tabs'] as const;

export type BackRank = (typeof RANKS)[number];
/** True when the press has been used. */
export type BackHandler = () => boolean;

export type BackStack = {
  add: (rank: BackRank, handler: BackHandler) => () => void;
  /** True when a handler has used the press. */
  press: () => boolean;
};

export function createBackStack(): BackStack {
  let entries: { rank: BackRank; handler: BackHandler }[] = [];
  return {
    add(rank, handler) {
      const entry = { rank, handler };
      entries = [entry, ...entries];
      return () => {
        entries = entries.filter((other) => other !== entry);
      };
    },
    press() {
      // A handler may add or remove others: this press goes through those that stood at its start.
      const asked = entries;
      return RANKS.some((rank) =>
        asked.some((entry) => entry.rank === rank && entries.includes(entry) && entry.handler()),
      );
    },
  };
}
