import { useState } from 'react';
import { Text, View } from 'react-native';
import { quickRepliesApi } from '@/core/api/quickRepliesApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { QuickReply } from '@/core/records/people';
import { contentAlign, t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { ActionSheet } from '@/ui/ActionSheet';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { StateAction } from '@/ui/StateAction';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

type QuickRepliesPickerProps = {
  visible: boolean;
  onClose: () => void;
  onInsert: (body: string) => void;
  /** Leads to where replies are written. */
  onManagePress?: () => void;
};

/** The person's own saved texts; they are asked for when the sheet first opens. */
export function QuickRepliesPicker(props: QuickRepliesPickerProps) {
  const [opened, setOpened] = useState(false);
  if (props.visible && !opened) setOpened(true);
  return opened && <Picker {...props} />;
}

function Picker({ visible, onClose, onInsert, onManagePress }: QuickRepliesPickerProps) {
  const styles = useThemedStyles(makeStyles);
  const { value, error, reload } = useServerRead<QuickReply[]>('quick-replies', {
    ask: async () => (await quickRepliesApi.list()).data,
  });
  const insert = (reply: QuickReply) => {
    onInsert(reply.body);
    onClose();
  };
  const manage = () => {
    onClose();
    onManagePress?.();
  };
  return (
    <ActionSheet title={t('الردود السريعة', 'Quick replies')} visible={visible} onClose={onClose}>
      {value?.map((reply, index) => (
        <ReplyRow key={reply.id} reply={reply} divided={index > 0} onPress={insert} />
      ))}
      {value?.length === 0 && (
        <View style={styles.state}>
          <Text style={styles.stateText}>
            {t('لا توجد ردود سريعة بعد.', 'No quick replies yet.')}
          </Text>
          {onManagePress && (
            <TextLink onPress={manage}>
              {t('إنشاء ردود سريعة في الإعدادات', 'Create quick replies in settings')}
            </TextLink>
          )}
        </View>
      )}
      {!value && error && (
        <View style={styles.state}>
          <Text style={styles.stateText} {...announcedAlert}>
            {error}
          </Text>
          <StateAction label={t('إعادة المحاولة', 'Retry')} onPress={reload} />
        </View>
      )}
      {!value && !error && <Spinner />}
    </ActionSheet>
  );
}

type ReplyRowProps = { reply: QuickReply; divided: boolean; onPress: (reply: QuickReply) => void };

function ReplyRow({ reply, divided, onPress }: ReplyRowProps) {
  const styles = useThemedStyles(makeStyles);
  const { label, body } = reply;
  return (
    <PressSurface
      accessibilityLabel={`${t('إدراج', 'Insert')} ${label}`}
      accessibilityHint={body}
      onPress={() => onPress(reply)}
      style={[styles.row, divided && styles.divided]}
    >
      <Text style={[styles.label, { textAlign: contentAlign(label) }]}>{label}</Text>
      <Text style={[styles.body, { textAlign: contentAlign(body) }]} numberOfLines={2}>
        {body}
      </Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  row: { minHeight: 56, paddingVertical: spacing[2], borderRadius: radii.sm },
  divided: { borderTopWidth: 1, borderTopColor: c.neutral[200] },
  label: text.item(c),
  body: { ...text.body(c), color: c.neutral[600] },
  state: { alignItems: 'center', paddingVertical: spacing[6] },
  stateText: { ...text.body(c), textAlign: 'center' },
});
