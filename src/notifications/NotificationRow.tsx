import { memo } from 'react';
import { Text, View } from 'react-native';
import type { AppNotification } from '@/core/records/messages';
import { contentAlign, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { CountBadge } from '@/ui/CountBadge';
import { Icon } from '@/ui/Icon';
import { LinkifiedText } from '@/ui/LinkifiedText';
import { hasLink } from '@/ui/linkRules';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { SkeletonList } from '@/ui/Skeleton';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { notificationIconName } from './notificationIcons';
import { messageOf } from './notificationTexts';

type NotificationRowProps = {
  notification: AppNotification;
  time: string;
  /** As a screen reader says it. */
  spokenTime: string;
  onPress: (notification: AppNotification) => void;
};

const MAX_FONT_SCALE = 1.3;

function sameNotificationRow(before: NotificationRowProps, after: NotificationRowProps): boolean {
  const [one, other] = [before.notification, after.notification];
  return (
    before.onPress === after.onPress &&
    before.time === after.time &&
    before.spokenTime === after.spokenTime &&
    one.id === other.id &&
    one.is_read === other.is_read &&
    one.title === other.title &&
    one.message === other.message &&
    one.created_at === other.created_at &&
    one.group_count === other.group_count &&
    one.link_type === other.link_type
  );
}

/** Each refresh of the list brings new records with the same words: those draw nothing anew. */
export const NotificationRow = memo(function NotificationRow({
  notification,
  time,
  spokenTime,
  onPress,
}: NotificationRowProps) {
  const styles = useThemedStyles(makeStyles);
  const { type, title, link_type, is_read, group_count = 1 } = notification;
  const message = messageOf(notification);
  const spoken = [!is_read && t('غير مقروء', 'Unread'), title, message, spokenTime];
  const messageStyle = [styles.message, { textAlign: contentAlign(message) }];
  return (
    <PressSurface
      accessibilityLabel={spoken.filter(Boolean).join(t('، ', ', '))}
      onPress={() => onPress(notification)}
      style={[styles.row, !is_read && styles.unread]}
    >
      <View style={[styles.tile, !is_read && styles.unreadTile]} aria-hidden>
        <Icon
          name={notificationIconName(type)}
          size={20}
          strokeWidth={1.75}
          tone={is_read ? 'subtle' : 'brand'}
        />
        {!is_read && <View style={styles.dot} />}
      </View>
      <View style={styles.texts}>
        <Text
          style={[styles.title, !is_read && styles.unreadTitle, { textAlign: contentAlign(title) }]}
          numberOfLines={2}
          maxFontSizeMultiplier={MAX_FONT_SCALE}
        >
          {title}
        </Text>
        {link_type || !hasLink(message) ? (
          <Text style={messageStyle} numberOfLines={3}>
            {message}
          </Text>
        ) : (
          <LinkifiedText text={message} shortLinks style={messageStyle} numberOfLines={3} />
        )}
        <View style={styles.foot}>
          <Text style={styles.time}>{time}</Text>
          {group_count > 1 && <CountBadge tone="neutral" count={group_count} max={group_count} />}
        </View>
      </View>
    </PressSurface>
  );
}, sameNotificationRow);

/** The rows of a list that is loading. */
export function NotificationRowPlaceholders() {
  const styles = useThemedStyles(makeStyles);
  const height = ROW_PADDING + ROW_LINES * fontScale();
  return <SkeletonList variant="row" count={7} frame={styles.row} height={height} />;
}

/** A title, a message of one line, and the time. */
const ROW_LINES = 27 + 26 + 20;
const ROW_PADDING = 39;

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    gap: spacing[3],
    paddingVertical: spacing[4],
    paddingHorizontal: PAGE_SIDE,
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  unread: { backgroundColor: c.brand[50] },
  tile: {
    width: 40,
    height: 40,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.neutral[100],
  },
  unreadTile: { backgroundColor: c.brand[100] },
  dot: {
    position: 'absolute',
    top: 0,
    end: 0,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: c.brand[50],
    backgroundColor: c.badge.brand,
  },
  texts: { flex: 1 },
  title: text.item(c),
  unreadTitle: { fontFamily: fonts.arabicMobileSemiBold, color: c.neutral[900] },
  message: { ...text.body(c), marginTop: 2 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: spacing[2], marginTop: spacing[1] },
  time: text.caption(c),
});
