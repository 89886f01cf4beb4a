import { Text, View } from 'react-native';
import type { Message } from '@/core/records/messages';
import { t } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { isUnsentMessage } from './messageKinds';
import { formatTime } from './messageTimes';

type MessageMarksProps = {
  message: Message;
  isOwn: boolean;
  /** For a screen reader, where no words tell who wrote it. */
  writer?: string;
};

/** At the foot of a bubble: when it was written, and what has become of it. */
export function MessageMarks({ message, isOwn, writer }: MessageMarksProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const ink = isOwn ? OWN_INK : colors.neutral[600];
  return (
    <View style={styles.row} accessible accessibilityHint={writer}>
      {message.is_locked && <Mark icon="lock" size={12} ink={ink} label={t('مقفل', 'Locked')} />}
      <Text style={[styles.text, { color: ink }]}>{formatTime(message.created_at)}</Text>
      {!message.is_removed && message.edited_at && (
        <Text style={[styles.text, { color: ink }]} aria-label={t('تم التعديل', 'Edited')}>
          {t('(معدّلة)', '(edited)')}
        </Text>
      )}
      {isOwn &&
        !isUnsentMessage(message) &&
        (message.is_read ? (
          <Mark icon="check-double" size={14} ink={ink} label={t('مقروء', 'Read')} />
        ) : (
          <Mark icon="check" size={14} ink={ink} label={t('مُرسل', 'Sent')} />
        ))}
    </View>
  );
}

type MarkProps = { icon: IconName; size: number; ink: string; label: string };

function Mark({ icon, size, ink, label }: MarkProps) {
  return (
    <View role="img" aria-label={label} collapsable={false}>
      <Icon name={icon} size={size} color={ink} />
    </View>
  );
}

// On the brand's fill, in both schemes.
const OWN_INK = 'rgba(255,255,255,0.85)';

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', gap: 4 },
  text: text.caption(c),
});
