import { View } from 'react-native';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { spacing } from '@/ui/tokens';

type SheetActionsProps = {
  label: string;
  onConfirm: () => void;
  onCancel: () => void;
  busy: boolean;
  disabled?: boolean;
};

/** The foot of a sheet that asks before something grave: away on one side, on with it on the other. */
export function SheetActions({ label, onConfirm, onCancel, busy, disabled }: SheetActionsProps) {
  return (
    <View style={row}>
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

const row = {
  flexDirection: 'row',
  gap: spacing[3],
  paddingTop: spacing[4],
  paddingHorizontal: spacing[5],
} as const;
const half = { flex: 1 };
