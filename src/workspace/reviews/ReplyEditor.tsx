import { Text, View } from 'react-native';
import { MAX_RESPONSE_LENGTH } from '@/core/api/reviewsApi';
import { countOfLimit, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { mayGiveUp } from '@/ui/isConfirmed';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { growing } from '@/ui/wrappingRow';
import { useOpeningEditor } from '../openingEditor';

type ReplyEditorProps = {
  reviewId: string;
  /** The reply as it stands. */
  reply: string | null;
  posting: boolean;
  onCancel: () => void;
  onPost: (text: string, onPosted: () => void) => void;
};

/** Where the reviewed person answers in public. */
export function ReplyEditor({ reviewId, reply, posting, onCancel, onPost }: ReplyEditorProps) {
  const { form, change, discard, dirty } = useKeptForm(`review-reply/${reviewId}`, {
    text: reply ?? '',
  });
  const { place, autoFocus } = useOpeningEditor(dirty);
  const styles = useThemedStyles(makeStyles);
  const response = form.text.trim();
  const cancel = async () => {
    if (!(await mayGiveUp(dirty))) return;
    discard();
    onCancel();
  };
  return (
    <View {...place}>
      <Input
        accessibilityLabel={t('ردّك', 'Your reply')}
        placeholder={t('شارك جانبك من القصة بشكل مهني…', 'Share your side, professionally…')}
        lines={4}
        maxLength={MAX_RESPONSE_LENGTH}
        autoFocus={autoFocus}
        editable={!posting}
        value={form.text}
        onChangeText={(typed) => change({ text: typed })}
      />
      <View style={styles.foot}>
        <Text style={styles.count} maxFontSizeMultiplier={1.3}>
          {countOfLimit(form.text.length, MAX_RESPONSE_LENGTH)}
        </Text>
        <Button
          label={t('إلغاء', 'Cancel')}
          variant="secondary"
          size="sm"
          fullWidth={false}
          disabled={posting}
          onPress={() => void cancel()}
        />
        <Button
          label={t('نشر الرد', 'Post reply')}
          size="sm"
          fullWidth={false}
          disabled={response === ''}
          loading={posting}
          onPress={() => onPost(response, discard)}
        />
      </View>
    </View>
  );
}

/** The height of the buttons under the field, with the room around them. */
export const REPLY_FOOT = 44 + 2 * spacing[3];

const makeStyles = (c: Palette) => ({
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing[2],
    marginTop: spacing[3],
  },
  count: { ...text.caption(c), ...growing },
});
