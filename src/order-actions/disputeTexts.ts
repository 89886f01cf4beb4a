import { baghdadFormat } from '@/core/dates';

export const disputeMoment = baghdadFormat(
  { day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' },
  'en-GB',
);
