import { View } from 'react-native';
import { t } from '@/core/words';
import { EditingCard } from '@/ui/EditingCard';
import { LongTextField } from '@/ui/LongTextField';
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
  return (
    <EditingCard isNew={isNew} saving={saving} error={error} onSave={save} onCancel={close}>
      <View>
        <LongTextField
          label={t('الاسم (يظهر لك فقط)', 'Name (only you see it)')}
          placeholder={t('مثلاً: ترحيب', 'e.g. Welcome')}
          lines={1}
          max={QUICK_REPLY_LABEL_MAX}
          editable={!saving}
          value={label}
          onChange={(typed) => change({ label: typed })}
        />
        <LongTextField
          label={t('نص الرد', 'Reply text')}
          placeholder={t('الرد الذي سيُدرج في المحادثة', 'The text inserted into the chat')}
          lines={3}
          max={QUICK_REPLY_BODY_MAX}
          editable={!saving}
          value={body}
          onChange={(typed) => change({ body: typed })}
        />
      </View>
    </EditingCard>
  );
}
