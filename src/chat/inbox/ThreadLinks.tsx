import { useState } from 'react';
import { Text, View } from 'react-native';
import type { Conversation } from '@/core/records/messages';
import { spokenList } from '@/core/words';
import { CountBadge } from '@/ui/CountBadge';
import { PressLink, PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { AVATAR, MAX_FONT_SCALE, ROW_GAP } from './ConversationRow';
import { threadLabel } from './conversationGroups';
import { moreChatsLabel, unreadLabel } from './rowWords';

const THREAD_LINKS_VISIBLE = 2;

type ThreadLinksProps = { threads: Conversation[]; onOpen: (thread: Conversation) => void };

/** A person's other conversations, below their row. */
export function ThreadLinks({ threads, onOpen }: ThreadLinksProps) {
  const styles = useThemedStyles(makeStyles);
  const [expanded, setExpanded] = useState(false);
  const shown = expanded ? threads : threads.slice(0, THREAD_LINKS_VISIBLE);
  const hidden = threads.length - shown.length;
  return (
    <View style={styles.links}>
      {shown.map((thread) => (
        <PressLink
          key={thread.id}
          accessibilityLabel={spokenList([
            threadLabel(thread),
            unreadLabel(thread.unread_count ?? 0),
          ])}
          onPress={() => onOpen(thread)}
          style={styles.touch}
        >
          <View style={styles.chip}>
            <Text style={styles.label} numberOfLines={1} maxFontSizeMultiplier={MAX_FONT_SCALE}>
              {threadLabel(thread)}
            </Text>
            <CountBadge count={thread.unread_count ?? 0} />
          </View>
        </PressLink>
      ))}
      {hidden > 0 && (
        <PressSurface onPress={() => setExpanded(true)} style={styles.touch}>
          <Text style={styles.more} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {moreChatsLabel(hidden)}
          </Text>
        </PressSurface>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  links: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[1],
    marginTop: -spacing[2],
    paddingStart: PAGE_SIDE + AVATAR + ROW_GAP,
    paddingEnd: PAGE_SIDE,
    paddingBottom: spacing[2],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[100],
  },
  touch: { minHeight: 44, maxWidth: '100%', justifyContent: 'center' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
    paddingVertical: spacing[1],
    paddingHorizontal: spacing[2],
    borderWidth: 1,
    borderColor: c.neutral[200],
    borderRadius: radii.full,
  },
  label: { ...text.caption(c), flexShrink: 1, color: c.neutral[700] },
  more: { ...text.caption(c), color: c.brand[600] },
});
