import { type ReactNode, useRef, useState } from 'react';
import {
  ActivityIndicator,
  ScrollView,
  Text,
  TextInput,
  useWindowDimensions,
  View,
} from 'react-native';
import { countOfLimit, inputStart, t, textEnd } from '@/core/words';
import { growingField } from '@/device/growingField';
import { ComposerAttachments } from '@/files/ComposerAttachments';
import type { StagedAttachment } from '@/files/FileChips';
import type { UploadView } from '@/files/uploadQueue';
import { ErrorNote } from '@/ui/ErrorNote';
import { IconButton } from '@/ui/IconButton';
import { linesHeight } from '@/ui/linesHeight';
import { OptionsSheet } from '@/ui/OptionsSheet';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { useKeyboardUp } from '@/ui/useKeyboardUp';
import { type BannerAction, ComposerBanner } from './ComposerBanner';
import { type ComposerOptionActions, composerOptions } from './composerOptions';
import { COMPOSER_COUNTER_AFTER_CHARS, COMPOSER_MAX_CHARS } from './composerRules';

/** Shares of the screen's height that the field and what stands above it take at most. */
const FIELD_MAX_SHARE = 0.23;
const ABOVE_MAX_SHARE = 0.3;
const ABOVE_KEYBOARD_MAX_SHARE = 0.15;
const FIELD_MAX_LINES = 5;
/** What the field is high around its lines. */
const FIELD_FRAME = 22;

export type MessageInputProps = ComposerOptionActions & {
  value: string;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  /** A message is being sent. */
  submitting: boolean;
  /** The field holds what is being sent: nothing is typed meanwhile. */
  restsWhileSending?: boolean;
  placeholder?: string;
  /** A button of its own before the field. */
  leading?: ReactNode;
  error?: string | null;
  /** Why nothing can be written here now; takes the place of the error. */
  disabledBanner?: string | null;
  disabledBannerAction?: BannerAction | null;
  /** Uploaded files that wait to be sent. */
  pendingAttachments?: readonly StagedAttachment[];
  onRemoveAttachment?: (id: string) => void;
  uploads?: readonly UploadView[];
  onCancelUpload?: (id: string) => void;
  onRetryUpload?: (id: string) => void;
  attachHint?: string | null;
};

/** The foot of a conversation: what is written, what goes with it, and the button that sends it. */
export function MessageInput({
  value,
  onChangeText,
  onSubmit,
  submitting,
  restsWhileSending = false,
  placeholder = t('اكتب رسالة…', 'Type a message…'),
  leading,
  error,
  disabledBanner,
  disabledBannerAction,
  pendingAttachments = [],
  onRemoveAttachment,
  uploads = [],
  onCancelUpload,
  onRetryUpload,
  attachHint,
  ...optionActions
}: MessageInputProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const [optionsOpen, setOptionsOpen] = useState(false);
  const above = useRef<ScrollView>(null);
  const isTyping = useKeyboardUp();
  const screenHeight = useWindowDimensions().height;
  const minHeight = linesHeight(styles.field, 1) + FIELD_FRAME;
  const maxHeight = Math.min(
    linesHeight(styles.field, FIELD_MAX_LINES) + FIELD_FRAME,
    screenHeight * FIELD_MAX_SHARE,
  );
  const options = composerOptions(optionActions);
  const disabled = Boolean(disabledBanner);
  const uploading = uploads.some((upload) => upload.status !== 'failed');
  const hasFailed = uploads.some((upload) => upload.status === 'failed');
  const hasContent = value.trim() !== '' || pendingAttachments.length > 0;
  const hasNote = disabled || Boolean(error);

  return (
    <View style={styles.composer}>
      {(hasNote || pendingAttachments.length > 0 || uploads.length > 0) && (
        <ScrollView
          ref={above}
          // What went wrong stands first, the newest file last.
          onContentSizeChange={() =>
            hasNote
              ? above.current?.scrollTo({ y: 0, animated: false })
              : above.current?.scrollToEnd({ animated: false })
          }
          style={[
            styles.above,
            { maxHeight: screenHeight * (isTyping ? ABOVE_KEYBOARD_MAX_SHARE : ABOVE_MAX_SHARE) },
          ]}
          contentContainerStyle={styles.aboveContent}
          keyboardShouldPersistTaps="handled"
        >
          {disabledBanner ? (
            <ComposerBanner text={disabledBanner} action={disabledBannerAction} />
          ) : error ? (
            <ErrorNote message={error} />
          ) : null}
          <ComposerAttachments
            staged={pendingAttachments}
            uploads={uploads}
            // On a small phone it would push the failed file and its "Retry" out of sight.
            hint={isTyping || hasFailed ? null : attachHint}
            disabled={submitting}
            onRemove={onRemoveAttachment}
            onCancel={onCancelUpload}
            onRetry={onRetryUpload}
          />
        </ScrollView>
      )}
      <View style={styles.row}>
        {leading}
        {options.length > 0 && (
          <IconButton
            icon="attach"
            size={22}
            tone="muted"
            label={t('إرفاق وخيارات الرسالة', 'Attach and message options')}
            disabled={disabled}
            onPress={() => setOptionsOpen(true)}
          />
        )}
        {/* Stays open for the next message while one is sent: a closed field takes the keyboard along. */}
        <TextInput
          value={value}
          onChangeText={onChangeText}
          multiline
          maxLength={COMPOSER_MAX_CHARS}
          editable={!disabled && !(restsWhileSending && submitting)}
          placeholder={disabled ? t('غير متاح', 'Unavailable') : placeholder}
          placeholderTextColor={colors.neutral[500]}
          accessibilityLabel={t('نص الرسالة', 'Message text')}
          accessibilityHint={t('نص الرسالة', 'Message text')}
          style={[
            styles.field,
            growingField,
            { minHeight, maxHeight },
            disabled && styles.fieldDisabled,
          ]}
        />
        <SendButton
          minHeight={minHeight}
          busy={submitting}
          disabled={!hasContent || submitting || disabled || uploading}
          onPress={onSubmit}
        />
      </View>
      {value.length > COMPOSER_COUNTER_AFTER_CHARS && (
        <Text style={styles.counter} maxFontSizeMultiplier={1.3}>
          {countOfLimit(value.length, COMPOSER_MAX_CHARS)}
        </Text>
      )}
      <OptionsSheet
        visible={optionsOpen && !disabled}
        onClose={() => setOptionsOpen(false)}
        title={t('إضافة إلى الرسالة', 'Add to your message')}
        rows={options}
      />
    </View>
  );
}

type SendButtonProps = {
  minHeight: number;
  busy: boolean;
  disabled: boolean;
  onPress: () => void;
};

function SendButton({ minHeight, busy, disabled, onPress }: SendButtonProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <PressLink
      accessibilityLabel={t('إرسال', 'Send')}
      aria-disabled={disabled}
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      style={[styles.send, { minHeight }, disabled && !busy && styles.sendDisabled]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={colors.onFill.text} />
      ) : (
        <Text
          style={[styles.sendText, disabled && styles.sendTextDisabled]}
          maxFontSizeMultiplier={1.3}
        >
          {t('إرسال', 'Send')}
        </Text>
      )}
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  composer: {
    flexShrink: 1,
    gap: spacing[2],
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
    backgroundColor: c.neutral[0],
  },
  // It gives way, so that the field stays in sight.
  above: { flexGrow: 0, flexShrink: 1 },
  aboveContent: { gap: spacing[2] },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing[1] },
  field: {
    flex: 1,
    paddingVertical: 10,
    paddingHorizontal: spacing[4],
    borderWidth: 1,
    borderColor: c.neutral[300],
    borderRadius: 22,
    backgroundColor: c.neutral[50],
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 15,
    lineHeight: 22,
    color: c.neutral[900],
    textAlign: inputStart,
    textAlignVertical: 'center',
  },
  fieldDisabled: { backgroundColor: c.neutral[100], color: c.neutral[500] },
  send: {
    minWidth: 64,
    marginStart: spacing[1],
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing[3],
    borderRadius: 22,
    backgroundColor: c.fill.brand,
  },
  sendDisabled: { backgroundColor: c.neutral[200] },
  sendText: { ...text.label(c), color: c.onFill.text },
  sendTextDisabled: { color: c.neutral[500] },
  counter: { ...text.caption(c), textAlign: textEnd },
});
