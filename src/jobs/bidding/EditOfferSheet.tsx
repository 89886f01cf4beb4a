import { useEffect } from 'react';
import { Text } from 'react-native';
import type { Proposal } from '@/core/records/projects';
import { t, typedAlign } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import { mayGiveUp } from '@/ui/isConfirmed';
import { LongTextField } from '@/ui/LongTextField';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { type OfferForm, offerChanges, offerOf } from './offerRules';
import { DURATION_MAX, LETTER_MAX } from './proposalRules';
import { useProposalUpdate } from './useProposalUpdate';

type EditOfferSheetProps = { proposal: Proposal; onClose: () => void; onSaved: () => void };

/** The price, the time and the letter of a proposal that the buyer has already. */
export function EditOfferSheet({ proposal: known, onClose, onSaved }: EditOfferSheetProps) {
  const styles = useThemedStyles(makeStyles);
  const { proposal, saving, error, setError, save } = useProposalUpdate(known);
  const { form, change, fill, discard, dirty } = useKeptForm(`offer:${known.id}`, offerOf(known));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form follows the proposal alone
  useEffect(() => fill(offerOf(proposal)), [proposal]);

  const write = (typed: Partial<OfferForm>) => {
    change(typed);
    setError(null);
  };
  const submit = async () => {
    const outcome = offerChanges(form, proposal);
    if ('problem' in outcome) return setError(outcome.problem);
    const isNew = Object.keys(outcome.changes).length > 0;
    if (isNew && !(await save(outcome.changes))) return;
    discard();
    if (isNew) onSaved();
    else onClose();
  };

  const leave = async () => {
    if (!(await mayGiveUp(dirty))) return;
    discard();
    onClose();
  };

  return (
    <ActionSheet
      title={t('تعديل العرض', 'Edit offer')}
      subtitle={proposal.job.title}
      onClose={() => void leave()}
      onGiveWay={onClose}
      busy={saving}
      error={error}
      primary={{ label: t('حفظ', 'Save'), onPress: () => void submit() }}
    >
      {proposal.update_requested_at && (
        <Text style={styles.note}>
          {t(
            'طلب المشتري عرضاً محدّثاً. السعر بالدينار العراقي.',
            'The buyer asked for an updated offer. Prices are in Iraqi dinars.',
          )}
        </Text>
      )}
      <Input
        label={t('السعر (د.ع)', 'Price (IQD)')}
        value={form.price}
        onChangeText={(price) => write({ price })}
        editable={!saving}
        keyboardType="number-pad"
        forceLtr
      />
      <Input
        label={t('المدة المتوقعة', 'Estimated duration')}
        value={form.duration}
        onChangeText={(duration) => write({ duration })}
        maxLength={DURATION_MAX}
        editable={!saving}
      />
      {proposal.cover_letter !== undefined && (
        <LongTextField
          label={t('الرسالة التعريفية', 'Cover letter')}
          value={form.letter}
          onChange={(letter) => write({ letter })}
          max={LETTER_MAX}
          lines={6}
          style={{ textAlign: typedAlign(form.letter) }}
          editable={!saving}
        />
      )}
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({
  note: {
    ...text.body(c),
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.warning[50],
    color: c.warning[700],
  },
});
