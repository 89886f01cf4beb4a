import { dateFormat } from '@/core/dates';

/** Hour and minute on a 12-hour clock; empty for an unreadable date. */
export const formatTime = dateFormat({ hour: 'numeric', minute: '2-digit', hour12: true });
