import { View } from 'react-native';
import { countOfLimit, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { QUICK_REPLY_BODY_MAX, QUICK_REPLY_LABEL_MAX, type ReplyTexts } from './quickReplyRules';

type DraftRowProps = ReplyTexts & {
  isNew: boolean;
  saving: boolean;
  error: string | null;
  change: (typed: Partial<ReplyTexts>) => void;
  save: () => void;
  close: () => void;
};

/** A quick reply that is being written. */
export function DraftRow({
  label,
  body,
  isNew,
  saving,
  error,
  change,
  save,
  close,
}: DraftRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card}>
      <View>
        <Input
          label={t('الاسم (يظهر لك فقط)', 'Name (only you see it)')}
          placeholder={t('مثلاً: ترحيب', 'e.g. Welcome')}
          maxLength={QUICK_REPLY_LABEL_MAX}
          helperText={countOfLimit(label.length, QUICK_REPLY_LABEL_MAX)}
          editable={!saving}
          value={label}
          onChangeText={(typed) => change({ label: typed })}
        />
        <Input
          label={t('نص الرد', 'Reply text')}
          placeholder={t('الرد الذي سيُدرج في المحادثة', 'The text inserted into the chat')}
          lines={3}
          maxLength={QUICK_REPLY_BODY_MAX}
          helperText={countOfLimit(body.length, QUICK_REPLY_BODY_MAX)}
          editable={!saving}
          value={body}
          onChangeText={(typed) => change({ body: typed })}
        />
      </View>
      {error && <ErrorNote message={error} />}
      <View style={styles.buttons}>
        <Button
          label={t('إلغاء', 'Cancel')}
          variant="outline"
          size="sm"
          fullWidth={false}
          disabled={saving}
          onPress={close}
        />
        <Button
          label={isNew ? t('إضافة', 'Add') : t('حفظ', 'Save')}
          size="sm"
          fullWidth={false}
          loading={saving}
          onPress={save}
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
