import { useRef } from 'react';
import { Text, type TextInput, View } from 'react-native';
import { countOfLimit, t, textEnd } from '@/core/words';
import { announced } from '@/device/announced';
import { ActionSheet } from '@/ui/ActionSheet';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { PRESSED_FX } from '@/ui/pressStyles';
import { revealFocusedField } from '@/ui/revealFocusedField';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import {
  allowanceText,
  asksSeller,
  isPreOrderCapReached,
  type MessageContext,
  PRE_ORDER_DM_MAX_LEN,
  PRE_ORDER_SUGGESTIONS,
  type PreOrderSuggestion,
  sheetSubtitle,
  sheetWords,
  suggestionText,
} from './firstMessage';
import { useFirstMessage } from './useFirstMessage';

type PreOrderDmModalProps = MessageContext & {
  visible: boolean;
  /** Who receives the message, whatever their role. */
  freelancerId: string;
  freelancerName: string;
  /** A service, a project or an order's reference. */
  serviceTitle?: string;
  onClose: () => void;
  onSent: (conversationId: string) => void;
};

/** The sheet for the first message to somebody; what follows it is the caller's. */
export function PreOrderDmModal({
  visible,
  freelancerId,
  freelancerName,
  serviceTitle,
  onClose,
  onSent,
  ...context
}: PreOrderDmModalProps) {
  const styles = useThemedStyles(makeStyles);
  const message = useFirstMessage({
    visible,
    recipientId: freelancerId,
    context,
    onClose,
    onSent,
  });
  const field = useRef<TextInput>(null);
  const { text, sending, allowance } = message;
  const capReached = isPreOrderCapReached(allowance);
  const { title, placeholder } = sheetWords(context);
  const suggest = (key: PreOrderSuggestion) => {
    message.suggest(key);
    // Nobody should send words that they have not seen.
    field.current?.focus();
    revealFocusedField();
  };
  const allowanceLine = allowance && (
    <Text style={[styles.allowance, capReached && styles.capReached]} {...announced}>
      {allowanceText(allowance)}
    </Text>
  );
  return (
    <ActionSheet
      visible={visible}
      title={title}
      subtitle={sheetSubtitle(freelancerName, serviceTitle)}
      onClose={onClose}
      busy={sending}
      error={message.error}
      // The reason for a locked sheet stands beside the button that rests.
      footNote={capReached && allowanceLine}
      primary={{
        label: t('إرسال', 'Send message'),
        disabled: !message.canSend,
        onPress: () => void message.send(),
      }}
    >
      <SafetyReminder />
      {asksSeller(context) && <Suggestions disabled={sending || capReached} onPick={suggest} />}
      <View>
        <Input
          inputRef={field}
          label={t('رسالتك', 'Your message')}
          placeholder={placeholder}
          value={text}
          onChangeText={message.change}
          // A suggestion may run over the limit; what is there must not be cut.
          maxLength={Math.max(PRE_ORDER_DM_MAX_LEN, text.length)}
          editable={!sending && !capReached}
          lines={5}
        />
        <Text style={styles.counter}>{countOfLimit(text.trim().length, PRE_ORDER_DM_MAX_LEN)}</Text>
        {!capReached && allowanceLine}
      </View>
    </ActionSheet>
  );
}

function SafetyReminder() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.reminder}>
      <Icon name="two-factor" size={18} tone="brand" />
      <Text style={styles.reminderText}>
        {t(
          'أبقِ التواصل والدفع داخل نوفيل لحماية طلبك وأموالك. مشاركة أرقام أو روابط خارجية مخالِفة للسياسة.',
          'Keep chat and payment on Nuvel to protect your order and money. Sharing external numbers or links is against the rules.',
        )}
      </Text>
    </View>
  );
}

type SuggestionsProps = { disabled: boolean; onPick: (key: PreOrderSuggestion) => void };

function Suggestions({ disabled, onPick }: SuggestionsProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      <Text style={styles.legend}>{t('أسئلة مقترحة', 'Suggested questions')}</Text>
      <View style={styles.chips}>
        {PRE_ORDER_SUGGESTIONS.map((key) => (
          <PressSurface
            key={key}
            aria-disabled={disabled}
            disabled={disabled}
            onPress={() => onPick(key)}
            style={[styles.chip, disabled && PRESSED_FX]}
          >
            <Text style={styles.chipText}>{suggestionText(key)}</Text>
          </PressSurface>
        ))}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  reminder: {
    flexDirection: 'row',
    gap: spacing[3],
    padding: spacing[3],
    backgroundColor: c.brand[50],
    borderRadius: radii.lg,
  },
  reminderText: { ...text.note(c), flex: 1, color: c.neutral[700] },
  legend: { ...text.label(c), marginBottom: spacing[2] },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  chip: {
    maxWidth: '100%',
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: spacing[3],
    borderWidth: 1,
    borderColor: c.neutral[200],
    borderRadius: radii.full,
    backgroundColor: c.neutral[50],
  },
  chipText: { ...text.note(c), color: c.neutral[800] },
  counter: { ...text.note(c), marginTop: spacing[1], textAlign: textEnd },
  allowance: { ...text.note(c), marginTop: spacing[1] },
  capReached: { color: c.warning[700] },
});
