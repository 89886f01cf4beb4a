import { View } from 'react-native';
import { t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { Button } from './Button';
import { ErrorNote } from './ErrorNote';
import { spacing } from './tokens';

type SheetActionsProps = {
  label: string;
  onConfirm: () => void;
  onCancel: () => void;
  busy: boolean;
  disabled?: boolean;
  /** Why it failed; here it is seen however long the sheet is. */
  error: string | null;
};

/** The foot of a sheet that asks before something grave: away on one side, on with it on the other. */
export function SheetActions({
  label,
  onConfirm,
  onCancel,
  busy,
  disabled,
  error,
}: SheetActionsProps) {
  const half = { flexGrow: 1, flexBasis: HALF_WIDTH * fontScale() };
  return (
    <View style={row}>
      {error !== null && (
        <View style={fullWidth}>
          <ErrorNote message={error} />
        </View>
      )}
      <View style={half}>
        <Button
          label={t('إلغاء', 'Cancel')}
          variant="secondary"
          disabled={busy}
          onPress={onCancel}
        />
      </View>
      <View style={half}>
        <Button
          label={label}
          variant="danger"
          loading={busy}
          disabled={disabled}
          onPress={onConfirm}
        />
      </View>
    </View>
  );
}

/** Where letters are too large for two of these side by side, the buttons stand one above the other. */
const HALF_WIDTH = 130;

const row = {
  flexDirection: 'row',
  flexWrap: 'wrap',
  gap: spacing[3],
  paddingTop: spacing[4],
  paddingHorizontal: spacing[5],
} as const;
const fullWidth = { width: '100%' } as const;
