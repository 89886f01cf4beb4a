import { Text } from 'react-native';
import { t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { COMPOSER_MAX_CHARS } from './composerRules';

type EditMessageSheetProps = {
  draft: string;
  onChangeDraft: (text: string) => void;
  /** The change is being saved. */
  busy: boolean;
  onClose: () => void;
  /** The message stays as it is. */
  onCancel: () => void;
  onSave: () => void;
};

export function EditMessageSheet({
  draft,
  onChangeDraft,
  busy,
  onClose,
  onCancel,
  onSave,
}: EditMessageSheetProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <ActionSheet
      title={t('تعديل الرسالة', 'Edit message')}
      busy={busy}
      onClose={onClose}
      primary={{ label: t('حفظ', 'Save'), disabled: draft.trim() === '', onPress: onSave }}
      secondary={{ label: t('إلغاء', 'Cancel'), onPress: onCancel }}
    >
      <Input
        value={draft}
        onChangeText={onChangeDraft}
        lines={4}
        maxLength={COMPOSER_MAX_CHARS}
        autoFocus
        editable={!busy}
        accessibilityLabel={t('نص الرسالة', 'Message text')}
      />
      <Text style={styles.note}>
        {t(
          'سيظهر للطرف الآخر أن الرسالة عُدّلت.',
          'The other party will see this message was edited.',
        )}
      </Text>
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({ note: text.note(c) });
