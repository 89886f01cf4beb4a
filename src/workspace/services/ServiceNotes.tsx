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
} from '@/discover/moderation/moderationWords';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { isRejectedRow } from './serviceRowRules';

const HOUR_MS = 3_600_000;

type ServiceNote = {
  kind: 'request' | 'deadline' | 'rejected' | 'hint';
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
  if (isRejectedRow(service)) notes.push(rejection(service.rejection_reason));
  else if (hint) notes.push({ kind: 'hint', words: hint });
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

function rejection(reason?: string | null): ServiceNote {
  const why = reason ? `${t('سبب الرفض: ', 'Rejection reason: ')}${bidiIsolate(reason)}\n` : '';
  return { kind: 'rejected', words: why + rejectedFinalSentence() };
}

const MOST_LINES = { request: 2, deadline: undefined, rejected: 4, hint: undefined };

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
  rejected: { ...text.note(c), color: c.danger[700] },
  hint: text.note(c),
});
