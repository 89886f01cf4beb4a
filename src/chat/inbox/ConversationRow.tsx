import { Text, View } from 'react-native';
import type { Conversation } from '@/core/records/messages';
import { useNow } from '@/core/useNow';
import { spokenList, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { CountBadge } from '@/ui/CountBadge';
import { Icon } from '@/ui/Icon';
import { LineWithTitle } from '@/ui/LineWithTitle';
import { formatRelativeDate as formatAge } from '@/ui/lists/relativeDate';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { SkeletonList } from '@/ui/Skeleton';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { contextOf } from '../thread/headerRules';
import { deriveDisplay, formatRelativeDate, rowPreview, unreadLabel } from './rowWords';

export const AVATAR = 52;
export const ROW_GAP = spacing[3];
export const MAX_FONT_SCALE = 1.3;

type ConversationRowProps = {
  conversation: Conversation;
  onPress: () => void;
  isOnline: boolean;
  /** The person's other conversations follow, and end the row in its place. */
  hasThreadLinks?: boolean;
  /** Which of the person's conversations the newest message is from. */
  previewLabel?: string | null;
};

/** A person in the inbox, with what was said last. */
export function ConversationRow({
  conversation,
  onPress,
  isOnline,
  hasThreadLinks = false,
  previewLabel = null,
}: ConversationRowProps) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const { last_message_at, unread_count = 0 } = conversation;
  const { display, avatarPath, supportIcon } = deriveDisplay(conversation);
  const isHere = isOnline && !supportIcon;
  const context = contextOf(conversation).subtitle;
  const preview = rowPreview(conversation, previewLabel);
  const time = last_message_at && formatRelativeDate(last_message_at, now);
  return (
    <PressSurface
      testID="conversation-row"
      accessibilityLabel={spokenList([
        display,
        isHere && t('متصل الآن', 'online'),
        unreadLabel(unread_count),
      ])}
      accessibilityHint={spokenList([context, preview, formatAge(last_message_at, now, true)])}
      onPress={onPress}
      style={[styles.row, !hasThreadLinks && styles.end]}
    >
      {supportIcon ? (
        <View style={styles.support}>
          <Icon name="support" size={26} tone="brand" />
        </View>
      ) : (
        <PersonAvatar path={avatarPath} name={display} diameter={AVATAR} online={isHere} />
      )}
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text style={styles.name} numberOfLines={1}>
            {display}
          </Text>
          {time && (
            <Text style={styles.time} maxFontSizeMultiplier={MAX_FONT_SCALE}>
              {time}
            </Text>
          )}
        </View>
        {context && (
          <LineWithTitle
            words={context}
            title={conversation.service?.title}
            style={styles.context}
          />
        )}
        <View style={styles.line}>
          <Text
            style={[styles.preview, unread_count > 0 && styles.unread]}
            numberOfLines={1}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
          >
            {preview}
          </Text>
          <CountBadge count={unread_count} testID="conversation-unread" />
        </View>
      </View>
    </PressSurface>
  );
}

/** The rows of a list that is loading. */
export function ConversationRowPlaceholders() {
  const styles = useThemedStyles(makeStyles);
  const height = 2 * spacing[3] + ROW_LINES * fontScale();
  return <SkeletonList variant="row" count={7} frame={[styles.row, styles.end]} height={height} />;
}

/** A name, what the conversation is about, and the newest message. */
const ROW_LINES = 27 + 20 + 24;

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: ROW_GAP,
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[3],
  },
  end: { borderBottomWidth: 1, borderBottomColor: c.neutral[100] },
  support: {
    width: AVATAR,
    height: AVATAR,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: c.support.avatarBg,
  },
  texts: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  name: { ...text.item(c), flex: 1 },
  time: text.caption(c),
  context: text.caption(c),
  // One line is cut at its edges, and the signs of "فُتح" reach above it.
  preview: { ...text.note(c), flex: 1, paddingTop: 2 },
  unread: { fontFamily: fonts.arabicMobileSemiBold, color: c.neutral[900] },
});
