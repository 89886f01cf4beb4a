import { Pill, type PillTone } from './Pill';

/** What a status means for the one who reads it. */
export type StatusTone = 'open' | 'active' | 'done' | 'danger' | 'muted';

const PILL_TONES: Record<StatusTone, PillTone> = {
  open: 'brand',
  active: 'warning',
  done: 'success',
  danger: 'danger',
  muted: 'neutral',
};

export type StatusPillProps = { label: string; tone: StatusTone; testID?: string };

/** Where a project, a request, a contract or a ticket stands, in a word. */
export function StatusPill({ tone, ...pill }: StatusPillProps) {
  return <Pill tone={PILL_TONES[tone]} {...pill} />;
}
