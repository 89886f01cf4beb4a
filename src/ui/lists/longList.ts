import { ListRow } from './ListRow';

/** For every long list: while it moves, it draws so little between two frames that none waits. */
export const longList = {
  maxToRenderPerBatch: 2,
  windowSize: 7,
  removeClippedSubviews: true,
  CellRendererComponent: ListRow,
} as const;
