import { Text, View } from 'react-native';
import { useLivePresence } from '@/core/live/presence';
import { useOpenScreen } from '@/core/openScreen';
import { useBackNavigation } from '@/core/tabPlace';
import { useNow } from '@/core/useNow';
import { t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { ModerationMenu } from '@/discover/moderation/ModerationMenu';
import { HeaderBack } from '@/ui/HeaderBack';
import { Icon } from '@/ui/Icon';
import { LineWithTitle } from '@/ui/LineWithTitle';
import { linesHeight } from '@/ui/linesHeight';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { presenceLabel } from '@/ui/people/presenceWords';
import { ScreenTitle } from '@/ui/ScreenTitle';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { ABOUT, type ThreadHeader } from './headerRules';

type ThreadHeaderBarProps = {
  conversationId: string;
  /** Null as long as nothing is known of the conversation. */
  header: ThreadHeader | null;
};

/** Whom the conversation is with, what it is about, and the ways out of it. */
export function ThreadHeaderBar({ conversationId, header }: ThreadHeaderBarProps) {
  const styles = useThemedStyles(makeStyles);
  const { top } = useInsets();
  const goBack = useBackNavigation();
  const isUserThread = header?.conversationType === 'user';
  // Presence and subject come later than the rest; the messages below stay where they are.
  const fullHeight =
    linesHeight(styles.title, 1) + linesHeight(styles.presence, 1) + linesHeight(styles.subject, 1);
  return (
    <View style={[styles.header, { paddingTop: top + spacing[1] }]}>
      <HeaderBack testID="conv-detail-back" onPress={goBack} />
      <View style={[styles.texts, { minHeight: fullHeight }]}>
        <ScreenTitle style={styles.title} numberOfLines={1}>
          {header?.title || t('محادثة', 'Conversation')}
        </ScreenTitle>
        {header?.otherUserId && <Presence userId={header.otherUserId} />}
        {header?.subtitle && <Subject header={header} />}
      </View>
      {header?.otherUserId && (
        <View testID="conversation-moderation">
          <ModerationMenu
            targetUser={{ id: header.otherUserId, name: header.otherUserName ?? '' }}
            conversationId={conversationId}
            threadStaysOpen={!isUserThread}
            onBlocked={isUserThread ? goBack : undefined}
          />
        </View>
      )}
    </View>
  );
}

function Presence({ userId }: { userId: string }) {
  const styles = useThemedStyles(makeStyles);
  const presence = useLivePresence([userId], { source: 'conversation' })[userId];
  const label = presenceLabel(presence, useNow());
  if (!label) return null;
  return (
    <Text
      style={[styles.presence, presence?.online && styles.online]}
      numberOfLines={1}
      testID="conv-detail-presence"
    >
      {label}
    </Text>
  );
}

function Subject({ header: { subtitle, contextLink } }: { header: ThreadHeader }) {
  const styles = useThemedStyles(makeStyles);
  const open = useOpenScreen();
  if (!contextLink) {
    return (
      <Text style={styles.subject} numberOfLines={1} testID="conv-detail-context-link">
        {subtitle}
      </Text>
    );
  }
  return (
    <PressLink
      role="link"
      testID="conv-detail-context-link"
      hitSlop={{ top: 10, bottom: 12 }}
      onPress={() => open(contextLink)}
      style={styles.link}
    >
      <LineWithTitle
        words={subtitle ?? ''}
        title={subtitle?.startsWith(ABOUT) ? subtitle.slice(ABOUT.length).trim() : null}
        style={[styles.subject, styles.linkText]}
      />
      <Icon name="chevron-forward" size={14} tone="brand" />
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 60,
    paddingBottom: spacing[1],
    paddingHorizontal: spacing[2],
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  texts: { flex: 1, minWidth: 0, justifyContent: 'center', paddingEnd: spacing[1] },
  title: text.heading(c),
  presence: text.caption(c),
  online: { color: c.success[700] },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 2,
  },
  subject: { ...text.note(c), flexShrink: 1 },
  linkText: { color: c.brand[600] },
});
