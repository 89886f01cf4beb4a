import { Text } from 'react-native';
import type { Service } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { bidiIsolate, contentAlign, lineStart, type TextSide, t } from '@/core/words';
import {
  activePendingEdit,
  deadlineSentence,
  rejectedFinalSentence,
  reviewStatusView,
  roundLabel,
} from '@/ui/moderationWords';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { isRejectedRow } from './serviceRowRules';

const HOUR_MS = 3_600_000;

type ServiceNote = {
  kind: 'request' | 'deadline' | 'reason' | 'rejected' | 'hint';
  words: string;
  /** In a reviewer's words only, which keep to the side of their own script. */
  align?: TextSide;
};

/** Why a service stands as it does, in the reviewers' words and ours. */
export function useServiceNotes(service: Service): ServiceNote[] {
  const now = useNow(HOUR_MS);
  const { key, hint } = reviewStatusView(service);
  const edit = activePendingEdit(service);
  const notes: (ServiceNote | null)[] = [];
  if (key === 'needs_revision' || key === 'archived_overdue') {
    notes.push(request(service.revision_note, service.revision_round));
  }
  if (edit?.state === 'needs_edits') notes.push(request(edit.note, edit.round));
  if (key === 'needs_revision') {
    const deadline = deadlineSentence(service.revision_due_at, { now });
    notes.push(deadline ? { kind: 'deadline', words: deadline } : null);
  }
  if (isRejectedRow(service)) {
    const { rejection_reason: reason } = service;
    const label = t('سبب الرفض: ', 'Rejection reason: ');
    notes.push(reason ? { kind: 'reason', words: label + bidiIsolate(reason) } : null);
    notes.push({ kind: 'rejected', words: rejectedFinalSentence() });
  } else if (hint) notes.push({ kind: 'hint', words: hint });
  return notes.filter((note) => note !== null);
}

/** What the reviewer asked for. */
function request(note?: string | null, round?: number | null): ServiceNote | null {
  if (!note) return null;
  const label = roundLabel(round);
  return label
    ? { kind: 'request', words: `${lineStart}${label}: ${bidiIsolate(note)}` }
    : { kind: 'request', words: note, align: contentAlign(note) };
}

/** Only people's words are cut. */
const MOST_LINES: Partial<Record<ServiceNote['kind'], number>> = { request: 2, reason: 2 };

export function ServiceNotes({ notes }: { notes: readonly ServiceNote[] }) {
  const styles = useThemedStyles(makeStyles);
  return notes.map(({ kind, words, align }) => (
    <Text
      key={`${kind} ${words}`}
      style={[styles[kind], align && { textAlign: align }]}
      numberOfLines={MOST_LINES[kind]}
    >
      {words}
    </Text>
  ));
}

const makeStyles = (c: Palette) => ({
  request: { ...text.body(c), color: c.neutral[800] },
  deadline: { ...text.label(c), color: c.warning[700] },
  reason: { ...text.body(c), color: c.danger[700] },
  rejected: { ...text.body(c), color: c.danger[700] },
  hint: text.note(c),
});
