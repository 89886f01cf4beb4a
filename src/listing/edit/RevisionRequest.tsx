import { useState } from 'react';
import { Text, View } from 'react-native';
import type { Service } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { formatCount, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import {
  deadlineSentence,
  earlierRequests,
  finalRequestWarning,
  roundLabel,
  shortDate,
} from '@/ui/moderationWords';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { BoxText, ReviewBox } from './ReviewBox';

export const requestTitle = (round: number | null | undefined) =>
  roundLabel(round) ?? t('طلب المراجع', "Reviewer's request");

/** The edits that reviewers ask for before buyers see the listing. */
export function RevisionRequest({ service, overdue }: { service: Service; overdue: boolean }) {
  const now = useNow();
  const final = finalRequestWarning(service.revision_round);
  const deadline = overdue
    ? t(
        'أُرشفت مؤقتاً لأن المهلة انتهت. المحتوى محفوظ؛ نفّذ التعديلات وأعد الإرسال في أي وقت.',
        'Archived for now because the deadline passed. Your content is saved; make the edits and resubmit any time.',
      )
    : deadlineSentence(service.revision_due_at, { now, withArchiveTail: true });
  return (
    <ReviewBox tone="warning" title={requestTitle(service.revision_round)}>
      {service.revision_note ? <BoxText kind="words">{service.revision_note}</BoxText> : null}
      {final && <BoxText kind="final">{final}</BoxText>}
      {deadline && <BoxText kind="deadline">{deadline}</BoxText>}
      <EarlierRequests requests={earlierRequests(service)} />
    </ReviewBox>
  );
}

function EarlierRequests({ requests }: { requests: { at: string; note: string }[] }) {
  const styles = useThemedStyles(makeStyles);
  const [open, setOpen] = useState(false);
  if (requests.length === 0) return null;
  const count = formatCount(requests.length);
  return (
    <View>
      <PressLink aria-expanded={open} onPress={() => setOpen(!open)} style={styles.toggle}>
        <Text style={styles.toggleText}>
          {t(`طلبات سابقة (${count})`, `Earlier requests (${count})`)}
        </Text>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={16} />
      </PressLink>
      {open &&
        requests.map(({ at, note }, place) => (
          <View key={place} style={styles.request}>
            <BoxText kind="note">{shortDate(at)}</BoxText>
            <BoxText kind="words">{note}</BoxText>
          </View>
        ))}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  toggle: { flexDirection: 'row', alignItems: 'center', gap: spacing[1], minHeight: 44 },
  toggleText: text.label(c),
  request: { marginBottom: spacing[2] },
});
