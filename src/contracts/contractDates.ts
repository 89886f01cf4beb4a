import { baghdadFormat } from '@/core/dates';

/** "Mar 14, 2027"; empty for what is no date. */
export const fmtDate = baghdadFormat({ year: 'numeric', month: 'short', day: 'numeric' });

/** "March 14, 2027" */
export const fmtAutoRelease = baghdadFormat({ year: 'numeric', month: 'long', day: 'numeric' });
