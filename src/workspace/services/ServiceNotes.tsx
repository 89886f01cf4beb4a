import { Text } from 'react-native';
import type { Service } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { bidiIsolate, contentAlign, lineStart, t } from '@/core/words';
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

/** Why a service stands as it does, in the reviewers' words and ours. */
export function ServiceNotes({ service }: { service: Service }) {
  const styles = useThemedStyles(makeStyles);
  const { key, hint } = reviewStatusView(service);
  const edit = activePendingEdit(service);
  return (
    <>
      {(key === 'needs_revision' || key === 'archived_overdue') && (
        <Request note={service.revision_note} round={service.revision_round} />
      )}
      {edit?.state === 'needs_edits' && <Request note={edit.note} round={edit.round} />}
      {key === 'needs_revision' && <Deadline dueAt={service.revision_due_at} />}
      {isRejectedRow(service) ? (
        <Text style={styles.rejected} numberOfLines={4}>
          {service.rejection_reason
            ? `${t('سبب الرفض: ', 'Rejection reason: ')}${bidiIsolate(service.rejection_reason)}\n`
            : ''}
          {rejectedFinalSentence()}
        </Text>
      ) : (
        hint && <Text style={styles.hint}>{hint}</Text>
      )}
    </>
  );
}

type RequestProps = { note?: string | null; round?: number | null };

/** What the reviewer asked for. */
function Request({ note, round }: RequestProps) {
  const styles = useThemedStyles(makeStyles);
  if (!note) return null;
  const label = roundLabel(round);
  return (
    <Text style={[styles.request, !label && { textAlign: contentAlign(note) }]} numberOfLines={2}>
      {label ? `${lineStart}${label}: ${bidiIsolate(note)}` : note}
    </Text>
  );
}

function Deadline({ dueAt }: { dueAt?: string | null }) {
  const styles = useThemedStyles(makeStyles);
  const sentence = deadlineSentence(dueAt, { now: useNow(HOUR_MS) });
  return sentence && <Text style={styles.deadline}>{sentence}</Text>;
}

const makeStyles = (c: Palette) => ({
  request: { ...text.body(c), color: c.neutral[800] },
  deadline: { ...text.label(c), color: c.warning[700] },
  rejected: { ...text.note(c), color: c.danger[700] },
  hint: text.note(c),
});
