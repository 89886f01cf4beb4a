import { ListRow } from './ListRow';
import { steadyScroll } from './SteadyScroll';

/** For every long list: while it moves, it draws so little between two frames that none waits. */
export const longList = {
  maxToRenderPerBatch: 2,
  windowSize: 7,
  removeClippedSubviews: true,
  CellRendererComponent: ListRow,
  renderScrollComponent: steadyScroll,
} as const;
