import type { ReactNode } from 'react';
import { View } from 'react-native';
import { t } from '@/core/words';
import { Button } from './Button';
import { ErrorNote } from './ErrorNote';
import type { Palette } from './palettes';
import { useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

type EditingCardProps = {
  isNew: boolean;
  saving: boolean;
  /** Something else has to end first. */
  disabled?: boolean;
  error: string | null;
  onSave: () => void;
  onCancel: () => void;
  /** Begins with a field, which brings the room above it. */
  children: ReactNode;
};

/** A row of a person's own list while it is being written, in the place of its card. */
export function EditingCard({
  isNew,
  saving,
  disabled = false,
  error,
  onSave,
  onCancel,
  children,
}: EditingCardProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card}>
      {children}
      {error && <ErrorNote message={error} />}
      <View style={styles.buttons}>
        <Button
          label={t('إلغاء', 'Cancel')}
          variant="outline"
          size="sm"
          fullWidth={false}
          disabled={saving || disabled}
          onPress={onCancel}
        />
        <Button
          label={isNew ? t('إضافة', 'Add') : t('حفظ', 'Save')}
          size="sm"
          fullWidth={false}
          loading={saving}
          disabled={disabled}
          onPress={onSave}
        />
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    gap: spacing[3],
    padding: spacing[4],
    paddingTop: 0,
    borderWidth: 1,
    borderColor: c.brand[200],
    borderRadius: radii.xl,
    backgroundColor: c.brand[50],
  },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: spacing[2] },
});
