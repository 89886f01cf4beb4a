import type { ReactNode } from 'react';
import { Platform, Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import type { Message } from '@/core/records/messages';
import { contentAlign, t } from '@/core/words';
import { announced } from '@/device/announced';
import { IconButton } from '@/ui/IconButton';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { SelectableText } from '@/ui/SelectableText';
import { Spinner } from '@/ui/Spinner';
import { slanted, text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { LONG_PRESS_MS, MessageAttachments } from './MessageAttachments';
import { MessageMarks } from './MessageMarks';
import { bubbleCorners, MessageSide } from './MessageSide';
import { bubbleText, filesOfMessage } from './messageKinds';

export type MessageBubbleProps = {
  message: Message;
  /** Written by the viewer; on the staff's side, by any of the staff. */
  isOwn: boolean;
  /** For a screen reader, which sees neither side nor colour. */
  writer: string;
  /** Opens the options of a message that can be changed. */
  onLongPress?: (message: Message) => void;
  deleting?: boolean;
  /** Given while the message could not be sent. */
  failed?: { onRetry: () => void; onDiscard: () => void };
};

/** What a person wrote, with its files and its marks. */
export function MessageBubble(props: MessageBubbleProps) {
  const { message, isOwn, writer, onLongPress, deleting, failed } = props;
  const styles = useThemedStyles(makeStyles);
  const { is_removed: removed } = message;
  const files = filesOfMessage(message);
  const written = bubbleText(message.content, files.length > 0);
  const words = removed && !written ? t('حُذفت هذه الرسالة.', 'This message was deleted.') : written;
  const spoken = words && `${writer}: ${words}`;
  const Words = removed ? Text : SelectableText;
  const openOptions = onLongPress && !removed && !deleting ? () => onLongPress(message) : undefined;
  return (
    <MessageSide
      isOwn={isOwn}
      beside={
        deleting ? (
          <Spinner />
        ) : (
          isOwn && openOptions && <OptionsButton about={written} onPress={openOptions} />
        )
      }
    >
      <Surface
        onLongPress={openOptions}
        spoken={spoken}
        style={[
          styles.bubble,
          bubbleCorners(isOwn),
          isOwn && styles.own,
          removed && styles.removed,
          failed && styles.failed,
        ]}
      >
        {words !== '' && (
          <Words
            accessibilityLabel={spoken}
            // A bubble that can be pressed says it.
            importantForAccessibility={openOptions ? 'no' : 'auto'}
            style={[
              styles.words,
              isOwn && styles.ownWords,
              removed && styles.removedWords,
              { textAlign: contentAlign(words) },
            ]}
          >
            {words}
          </Words>
        )}
        <MessageAttachments attachments={files} isOwn={isOwn} onLongPress={openOptions} />
        <MessageMarks message={message} isOwn={isOwn} writer={words ? undefined : writer} />
        {failed && <FailedLinks {...failed} />}
      </Surface>
    </MessageSide>
  );
}

/** A browser's buttons can't hold others, and its readers have the options' own button. */
const PRESSED_LONG =
  Platform.OS === 'web' ? ({ tabIndex: -1 } as const) : ({ role: 'button' } as const);

type SurfaceProps = {
  onLongPress?: () => void;
  /** Who wrote what. */
  spoken: string;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
};

function Surface({ onLongPress, spoken, style, children }: SurfaceProps) {
  if (!onLongPress) return <View style={style}>{children}</View>;
  return (
    <Pressable
      {...PRESSED_LONG}
      accessibilityLabel={spoken || undefined}
      accessibilityHint={t('اضغط مطوّلاً للتعديل أو الحذف', 'Long-press to edit or delete')}
      delayLongPress={LONG_PRESS_MS}
      onLongPress={onLongPress}
      style={style}
    >
      {children}
    </Pressable>
  );
}

function OptionsButton({ about, onPress }: { about: string; onPress: () => void }) {
  return (
    <IconButton
      icon="more"
      size={20}
      tone="muted"
      label={t('خيارات الرسالة', 'Message options')}
      about={about}
      onPress={onPress}
    />
  );
}

function FailedLinks({ onRetry, onDiscard }: NonNullable<MessageBubbleProps['failed']>) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.failedRow}>
      <PressLink
        {...announced}
        role="button"
        hitSlop={8}
        onPress={onRetry}
        style={[LINK_HIT, styles.failedRetry]}
      >
        <Text style={styles.failedLink}>
          {t('تعذّر الإرسال. اضغط لإعادة المحاولة', 'Failed. Tap to retry')}
        </Text>
      </PressLink>
      <PressLink hitSlop={8} onPress={onDiscard} style={LINK_HIT}>
        <Text style={styles.failedLink}>{t('إلغاء', 'Discard')}</Text>
      </PressLink>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  bubble: {
    flexShrink: 1,
    maxWidth: '78%',
    gap: spacing[1],
    paddingTop: spacing[2],
    paddingBottom: 6,
    paddingHorizontal: spacing[3],
    backgroundColor: c.neutral[200],
  },
  own: { backgroundColor: c.fill.brand },
  removed: { opacity: 0.7 },
  failed: { borderWidth: 1.5, borderColor: c.danger[500] },
  words: { ...text.body(c), color: c.neutral[900] },
  ownWords: { color: c.onFill.text },
  removedWords: slanted,
  failedRow: { flexDirection: 'row', columnGap: spacing[3] },
  failedRetry: { flexShrink: 1 },
  failedLink: {
    ...text.caption(c),
    color: c.onFill.text,
    textDecorationLine: 'underline',
  },
});
