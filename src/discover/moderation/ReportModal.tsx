import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { Input } from '@/ui/Input';
import { onceByKey } from '@/ui/unheardSends';
import { useSilentAction } from '@/ui/useAction';
import {
  canSubmitReport,
  MAX_NOTE_LENGTH,
  needsNote,
  REPORT_REASONS,
  type ReportTarget,
  SHEET_TITLES,
  submitReport,
} from './reportRules';

type ReportModalProps = {
  visible: boolean;
  target: ReportTarget;
  onClose: () => void;
  onSubmitted?: () => void;
  /** Chosen already when the sheet opens. */
  initialReason?: string;
};

/** Tells the support team about a service, a project, a person or a conversation. */
export function ReportModal({ visible, ...report }: ReportModalProps) {
  const { target, initialReason = '' } = report;
  const key = `report:${target.kind}:${target.id}:${initialReason}`;
  return visible ? <ReportSheet key={key} formKey={key} {...report} /> : null;
}

type ReportSheetProps = Omit<ReportModalProps, 'visible'> & { formKey: string };

function ReportSheet(props: ReportSheetProps) {
  const { formKey, target, onClose, onSubmitted, initialReason } = props;
  const kept = useKeptForm(formKey, { reason: initialReason ?? null, note: '' });
  const { form, change, discard } = kept;
  const { reason, note } = form;
  const { busy, error, run } = useSilentAction();

  // A report that was given up is not taken up again; one that a link interrupted is.
  const close = () => {
    discard();
    onClose();
  };

  const submit = async () => {
    if (reason === null) return;
    const { ask, send } = onceByKey(
      `${formKey}:${reason}:${note.trim()}`,
      t(
        'انقطع الاتصال قبل أن يصل الرد، وربما وصل بلاغك.',
        'The connection dropped before an answer came. Your report may have arrived.',
      ),
      kept,
    );
    if (!(await run(() => send(() => submitReport(target, reason, note)), ask))) return;
    close();
    alert({
      title: t('تم استلام البلاغ', 'Report received'),
      message: t(
        'سيراجعه فريق الدعم. لن يُخطَر الطرف الآخر.',
        'Support will review it. The other party is not notified.',
      ),
    });
    onSubmitted?.();
  };

  return (
    <ActionSheet
      title={SHEET_TITLES[target.kind]}
      intro={t(
        'يراجع فريق الدعم كل بلاغ، ولن يُخطَر الطرف الآخر.',
        'Support reviews every report. The other party is not notified.',
      )}
      maxHeight="88%"
      onClose={close}
      onGiveWay={onClose}
      busy={busy}
      error={error}
      secondary={{ label: t('إلغاء', 'Cancel'), onPress: close }}
      primary={{
        label: t('إرسال البلاغ', 'Submit report'),
        danger: true,
        disabled: !canSubmitReport(reason, note),
        onPress: () => void submit(),
      }}
    >
      <ChoiceGroup label={t('سبب البلاغ', 'Reason')}>
        {REPORT_REASONS[target.kind].map(({ value, label, hint }) => (
          <ChoiceRow
            key={value}
            danger
            label={label}
            detail={hint}
            chosen={value === reason}
            disabled={busy}
            onPress={() => change({ reason: value })}
          />
        ))}
      </ChoiceGroup>
      <Input
        label={
          needsNote(reason)
            ? t('التفاصيل (مطلوبة)', 'Details (required)')
            : t('تفاصيل إضافية (اختياري)', 'Additional details (optional)')
        }
        placeholder={t(
          'ما الذي حدث؟ لا تُدرج أرقام هواتف أو روابط.',
          'What happened? Do not include phone numbers or links.',
        )}
        value={note}
        onChangeText={(text) => change({ note: text })}
        maxLength={MAX_NOTE_LENGTH}
        editable={!busy}
        lines={3}
      />
    </ActionSheet>
  );
}
