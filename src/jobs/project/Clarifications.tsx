import { Text, View } from 'react-native';
import { jobsApi } from '@/core/api/jobsApi';
import type { Job } from '@/core/records/projects';
import { useNow } from '@/core/useNow';
import { contentAlign, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import type { Palette } from '@/ui/palettes';
import { RowStart } from '@/ui/RowStart';
import { SelectableText } from '@/ui/SelectableText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { useToldAction } from '@/ui/useToldAction';
import type { WriteJob } from '../jobRead';
import { JobSection } from './JobSection';
import { takesClarifications } from './jobPageRules';

const CLARIFICATION_MAX = 1000;

type ClarificationsProps = { job: Job; isOwner: boolean; write: WriteJob };

/** What the buyer has added to the brief since, and for them the way to add more. */
export function Clarifications({ job, isOwner, write }: ClarificationsProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const { clarifications } = job;
  const canAdd = isOwner && takesClarifications(job);
  if (clarifications.length === 0 && !canAdd) return null;
  return (
    <JobSection title={t('توضيحات المشتري', 'Buyer clarifications')}>
      {clarifications.length === 0 && (
        <Text style={styles.fact}>{t('لا توضيحات بعد.', 'No clarifications yet.')}</Text>
      )}
      {clarifications.map((one, at) => (
        <View key={`${at} ${one.created_at}`} style={at > 0 && styles.next}>
          <SelectableText style={[styles.text, { textAlign: contentAlign(one.text) }]}>
            {one.text}
          </SelectableText>
          <Text style={styles.fact}>{formatRelativeDate(one.created_at, now)}</Text>
          {one.after_hire && (
            <Text style={styles.fact}>
              {t(
                'أُضيف بعد التوظيف: للاطّلاع وليس جزءاً من المراحل المتفق عليها.',
                'Added after hiring: information, not part of the agreed milestones.',
              )}
            </Text>
          )}
        </View>
      ))}
      {canAdd && <AddClarification job={job} write={write} />}
    </JobSection>
  );
}

function AddClarification({ job, write }: Omit<ClarificationsProps, 'isOwner'>) {
  const styles = useThemedStyles(makeStyles);
  const kept = useKeptForm(`clarification:${job.id}`, { text: '' });
  const { form, change } = kept;
  const failed = t('تعذّر إضافة التوضيح', 'Could not add the clarification');
  const { busy, run } = useToldAction(failed, kept);
  const typed = form.text.trim();

  const add = () =>
    void run(() => {
      const dates = job.clarifications.map(({ created_at }) => created_at);
      const { before, mayRepeat } = kept.noteTry(dates);
      return write(() => jobsApi.addClarification(job.id, typed), {
        show: (held, list) => ({ ...held, clarifications: list ?? held.clarifications }),
        isDone: ({ clarifications }) =>
          clarifications.some((one) => one.text === typed && !before.includes(one.created_at)),
        mayRepeat,
      });
    });

  return (
    <View style={styles.form}>
      <Input
        accessibilityLabel={t('توضيح جديد', 'New clarification')}
        placeholder={t(
          'تفصيل نسيته أو شرط جديد. يراه الجميع ويُبلَّغ أصحاب العروض.',
          'A detail you missed or a new condition. Everyone sees it; bidders are told.',
        )}
        value={form.text}
        onChangeText={(next) => change({ text: next })}
        maxLength={CLARIFICATION_MAX}
        lines={3}
        editable={!busy}
      />
      <RowStart>
        <Button
          label={t('إضافة توضيح', 'Add clarification')}
          size="sm"
          variant="secondary"
          fullWidth={false}
          loading={busy}
          disabled={typed === ''}
          onPress={add}
        />
      </RowStart>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  next: { paddingTop: spacing[2], borderTopWidth: 1, borderTopColor: c.neutral[200] },
  text: text.body(c),
  fact: text.note(c),
  form: { gap: spacing[2] },
});
