import { useState } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { t, textStart } from '@/core/words';
import { alert } from '@/device/alerts';
import { Input } from '@/ui/Input';
import { PanelSheet } from '@/ui/PanelSheet';
import type { Palette } from '@/ui/palettes';
import { SheetActions } from '@/ui/SheetActions';
import { SheetHeading } from '@/ui/SheetHeading';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';
import { useSheetAction } from '@/ui/useSheetAction';
import {
  canSubmitReport,
  MAX_NOTE_LENGTH,
  needsNote,
  REPORT_REASONS,
  type ReportReason,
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
export function ReportModal({ visible, onClose, ...report }: ReportModalProps) {
  const [busy, setBusy] = useState(false);
  const { target, initialReason } = report;
  return (
    <PanelSheet
      visible={visible}
      onClose={onClose}
      dismissible={!busy}
      maxHeight="88%"
      label={SHEET_TITLES[target.kind]}
    >
      {visible && (
        // A report that was left unfinished is not taken up again.
        <ReportForm
          key={`${target.kind}:${target.id}:${initialReason ?? ''}`}
          {...report}
          onClose={onClose}
          busy={busy}
          setBusy={setBusy}
        />
      )}
    </PanelSheet>
  );
}

type ReportFormProps = Omit<ReportModalProps, 'visible'> & {
  busy: boolean;
  setBusy: (busy: boolean) => void;
};

function ReportForm(props: ReportFormProps) {
  const { target, onClose, onSubmitted, initialReason, busy, setBusy } = props;
  const styles = useThemedStyles(makeStyles);
  const [reason, setReason] = useState(initialReason ?? null);
  const [note, setNote] = useState('');
  const { error, run } = useSheetAction(setBusy);

  const submit = async () => {
    if (reason === null) return;
    if (!(await run(() => submitReport(target, reason, note)))) return;
    onClose();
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
    <>
      <View style={styles.heading}>
        <SheetHeading
          title={SHEET_TITLES[target.kind]}
          text={t(
            'يراجع فريق الدعم كل بلاغ، ولن يُخطَر الطرف الآخر.',
            'Support reviews every report. The other party is not notified.',
          )}
        />
      </View>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.body}
        keyboardShouldPersistTaps="handled"
      >
        <Text style={styles.legend}>{t('سبب البلاغ', 'Reason')}</Text>
        <View role="radiogroup" aria-label={t('سبب البلاغ', 'Reason')} style={styles.reasons}>
          {REPORT_REASONS[target.kind].map((one) => (
            <ReasonRow
              key={one.value}
              reason={one}
              chosen={one.value === reason}
              disabled={busy}
              onPress={() => setReason(one.value)}
            />
          ))}
        </View>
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
          onChangeText={setNote}
          maxLength={MAX_NOTE_LENGTH}
          editable={!busy}
          multiline
          numberOfLines={NOTE_LINES}
          style={styles.note}
        />
      </ScrollView>
      <SheetActions
        label={t('إرسال البلاغ', 'Submit report')}
        onConfirm={() => void submit()}
        onCancel={onClose}
        busy={busy}
        error={error}
        disabled={!canSubmitReport(reason, note)}
      />
    </>
  );
}

type ReasonRowProps = {
  reason: ReportReason;
  chosen: boolean;
  disabled: boolean;
  onPress: () => void;
};

function ReasonRow({ reason, chosen, disabled, onPress }: ReasonRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Pressable
      role="radio"
      aria-checked={chosen}
      aria-disabled={disabled}
      disabled={disabled}
      accessibilityLabel={reason.label}
      accessibilityHint={reason.hint}
      onPress={onPress}
      style={({ pressed }) => [
        styles.reason,
        pressed && styles.reasonPressed,
        chosen && styles.reasonChosen,
      ]}
    >
      <View style={[styles.mark, chosen && styles.markChosen]}>
        {chosen && <View style={styles.markDot} />}
      </View>
      <View style={styles.reasonTexts}>
        <Text style={[styles.reasonLabel, chosen && styles.reasonLabelChosen]}>{reason.label}</Text>
        <Text style={styles.hint}>{reason.hint}</Text>
      </View>
    </Pressable>
  );
}

const NOTE_LINES = 3;
const LINE_HEIGHT = 24;
const MARK = 20;

const makeStyles = (c: Palette) => ({
  heading: { marginHorizontal: spacing[5] },
  scroll: { flexGrow: 0, flexShrink: 1, marginTop: spacing[2] },
  body: { paddingHorizontal: spacing[5], paddingVertical: spacing[2], gap: spacing[3] },
  legend: { ...typeface.semiBold(14), color: c.neutral[700], textAlign: textStart },
  reasons: { gap: spacing[2] },
  reason: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 56,
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderWidth: 1,
    borderColor: c.neutral[200],
    borderRadius: radii.lg,
  },
  reasonPressed: { backgroundColor: c.overlay.pressed },
  reasonChosen: { backgroundColor: c.danger[50], borderColor: c.danger[500] },
  mark: {
    width: MARK,
    height: MARK,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: c.neutral[400],
    borderRadius: MARK / 2,
  },
  markChosen: { borderColor: c.danger[600] },
  markDot: { width: 10, height: 10, borderRadius: 5, backgroundColor: c.danger[600] },
  reasonTexts: { flex: 1 },
  reasonLabel: { ...typeface.medium(15), color: c.neutral[900], textAlign: textStart },
  reasonLabelChosen: { color: c.danger[700] },
  hint: { ...typeface.regular(13, 20), color: c.neutral[600], textAlign: textStart },
  note: { minHeight: NOTE_LINES * LINE_HEIGHT + 2 * spacing[3], textAlignVertical: 'top' },
});
