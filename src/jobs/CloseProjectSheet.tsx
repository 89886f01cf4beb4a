import { useState } from 'react';
import { jobsApi } from '@/core/api/jobsApi';
import { CLOSE_NOTE_MAX, CLOSE_REASONS, type CloseReason } from '@/core/closeReasons';
import { say, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { Input } from '@/ui/Input';
import { useSilentAction } from '@/ui/useAction';
import { useJob } from './jobRead';
import { changeMyJob } from './myJobs';

type CloseProjectSheetProps = {
  jobId: string;
  /** Those who have bid are owed a reason. */
  proposalCount: number | undefined;
  /** Tells the person. */
  onClosed: () => void;
  onDismiss: () => void;
};

/** Ends a project's search for sellers. */
export function CloseProjectSheet({
  jobId,
  proposalCount = 0,
  onClosed,
  onDismiss,
}: CloseProjectSheetProps) {
  const { write } = useJob(jobId);
  const { busy, error, setError, run } = useSilentAction();
  const [reason, setReason] = useState<CloseReason | null>(null);
  const [note, setNote] = useState('');
  const needsReason = proposalCount > 0;

  const close = async () => {
    if (needsReason && reason === null) {
      return setError(t('اختر سبب الإغلاق.', 'Please choose why you are closing it.'));
    }
    const isClosed = await run(() =>
      write(() => jobsApi.close(jobId, { reason, note: note.trim() }), {
        show: (held) => ({ ...held, status: 'closed' }),
        isDone: ({ status }) => status === 'closed',
      }),
    );
    if (!isClosed) return;
    changeMyJob(jobId, { status: 'closed' });
    onClosed();
  };

  const question = t('لماذا تغلقه؟', 'Why are you closing it?');
  return (
    <ActionSheet
      title={t('إغلاق المشروع؟', 'Close this project?')}
      intro={t(
        'لن يتمكّن البائعون من تقديم عروض أسعار جديدة على هذا المشروع.',
        "Sellers won't be able to submit new proposals on this project.",
      )}
      onClose={onDismiss}
      busy={busy}
      error={error}
      secondary={{ label: t('تراجع', 'Keep it'), onPress: onDismiss }}
      primary={{
        label: t('نعم، أغلق المشروع', 'Yes, close project'),
        danger: true,
        onPress: close,
      }}
    >
      <ChoiceGroup label={needsReason ? question : question + t(' (اختياري)', ' (optional)')}>
        {CLOSE_REASONS.map((one) => (
          <ChoiceRow
            key={one.value}
            label={say(one)}
            chosen={reason === one.value}
            disabled={busy}
            onPress={() => {
              setReason(one.value);
              setError(null);
            }}
          />
        ))}
      </ChoiceGroup>
      {reason !== null && (
        <Input
          accessibilityLabel={t('تفاصيل إضافية', 'Additional details')}
          placeholder={t('تفاصيل إضافية (اختياري)', 'Anything to add? (optional)')}
          lines={2}
          maxLength={CLOSE_NOTE_MAX}
          editable={!busy}
          value={note}
          onChangeText={setNote}
        />
      )}
    </ActionSheet>
  );
}
