import { ScrollView, Text, View } from 'react-native';
import type { AppNotification } from '@/core/records/messages';
import { useNow } from '@/core/useNow';
import { contentAlign, t } from '@/core/words';
import { RefundDestinationForm } from '@/money/RefundDestinationForm';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { LinkifiedText } from '@/ui/LinkifiedText';
import { PanelSheet } from '@/ui/PanelSheet';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { notificationIconName } from './notificationIcons';
import { formatRelative, messageOf } from './notificationTexts';

type NotificationDetailSheetProps = { notification: AppNotification | null; onClose: () => void };

/** A notification that leads to no screen, told in full. */
export function NotificationDetailSheet({ notification, onClose }: NotificationDetailSheetProps) {
  if (!notification) return null;
  return (
    <PanelSheet visible onClose={onClose} maxHeight="80%" label={notification.title}>
      <Detail notification={notification} onClose={onClose} />
    </PanelSheet>
  );
}

type DetailProps = { notification: AppNotification; onClose: () => void };

function Detail({ notification, onClose }: DetailProps) {
  const styles = useThemedStyles(makeStyles);
  const { type, title, link_type, link_id, created_at } = notification;
  const message = messageOf(notification);
  const now = useNow();
  return (
    <>
      <View style={styles.head}>
        <View style={styles.tile} aria-hidden>
          <Icon name={notificationIconName(type)} size={22} strokeWidth={1.75} tone="brand" />
        </View>
        <IconButton icon="close" label={t('إغلاق', 'Close')} tone="muted" onPress={onClose} />
      </View>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
      >
        <Text role="heading" style={[styles.title, { textAlign: contentAlign(title) }]}>
          {title}
        </Text>
        <LinkifiedText
          text={message}
          shortLinks
          style={[styles.message, { textAlign: contentAlign(message) }]}
        />
        {link_type === 'refund_details' && link_id && (
          <View style={styles.form}>
            <RefundDestinationForm refundId={link_id} />
          </View>
        )}
        <Text style={styles.time}>{formatRelative(created_at, now)}</Text>
      </ScrollView>
    </>
  );
}

const makeStyles = (c: Palette) => ({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingStart: PAGE_SIDE,
    paddingEnd: spacing[3],
  },
  tile: {
    width: 44,
    height: 44,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.brand[50],
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { paddingHorizontal: PAGE_SIDE, paddingTop: spacing[4], paddingBottom: spacing[4] },
  title: text.title(c),
  message: { ...text.body(c), marginTop: spacing[2] },
  form: { marginTop: spacing[5] },
  time: { ...text.note(c), marginTop: spacing[4] },
});
