import { Pressable, ScrollView, Text, View } from 'react-native';
import { countOfLimit, t, textEnd, textStart } from '@/core/words';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { Input } from '@/ui/Input';
import { PanelSheet } from '@/ui/PanelSheet';
import type { Palette } from '@/ui/palettes';
import { PRESSED_FX } from '@/ui/pressStyles';
import { SheetHeading } from '@/ui/SheetHeading';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';
import {
  allowanceText,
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
  const message = useFirstMessage({ visible, recipientId: freelancerId, context, onSent });
  const { text, sending, allowance } = message;
  const capReached = isPreOrderCapReached(allowance);
  const { title, placeholder } = sheetWords(context);
  return (
    <PanelSheet visible={visible} onClose={onClose} dismissible={!sending} label={title}>
      <SheetHead
        title={title}
        subtitle={sheetSubtitle(freelancerName, serviceTitle)}
        onClose={onClose}
        disabled={sending}
      />
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.body}
        keyboardShouldPersistTaps="handled"
      >
        <SafetyReminder />
        {!context.orderId && <Suggestions disabled={sending} onPick={message.suggest} />}
        <View>
          <Input
            label={t('رسالتك', 'Your message')}
            placeholder={placeholder}
            value={text}
            onChangeText={message.change}
            // A suggestion may run over the limit; what is there must not be cut.
            maxLength={Math.max(PRE_ORDER_DM_MAX_LEN, text.length)}
            editable={!sending && !capReached}
            multiline
            numberOfLines={MESSAGE_LINES}
            style={styles.field}
          />
          <Text style={styles.counter}>
            {countOfLimit(text.trim().length, PRE_ORDER_DM_MAX_LEN)}
          </Text>
          {allowance && (
            <Text style={[styles.allowance, capReached && styles.capReached]} aria-live="polite">
              {allowanceText(allowance)}
            </Text>
          )}
        </View>
      </ScrollView>
      <View style={styles.footer}>
        {/* Here it is seen however far the sheet is scrolled. */}
        {message.error !== null && <ErrorNote message={message.error} />}
        <Button
          label={t('إرسال', 'Send message')}
          disabled={!message.canSend}
          loading={sending}
          onPress={() => void message.send()}
        />
      </View>
    </PanelSheet>
  );
}

type SheetHeadProps = { title: string; subtitle: string; onClose: () => void; disabled: boolean };

function SheetHead({ title, subtitle, onClose, disabled }: SheetHeadProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.head}>
      <View style={styles.headTexts}>
        <SheetHeading title={title} text={subtitle} oneLine />
      </View>
      <IconButton icon="close" label={t('إغلاق', 'Close')} disabled={disabled} onPress={onClose} />
    </View>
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
          <Pressable
            key={key}
            role="button"
            aria-disabled={disabled}
            disabled={disabled}
            onPress={() => onPick(key)}
            style={({ pressed }) => [styles.chip, (pressed || disabled) && PRESSED_FX]}
          >
            <Text style={styles.chipText}>{suggestionText(key)}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const MESSAGE_LINES = 5;
const LINE_HEIGHT = 24;

const smallText = typeface.regular(13);

const makeStyles = (c: Palette) => ({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    paddingStart: spacing[5],
    paddingEnd: spacing[2],
    paddingBottom: spacing[2],
  },
  headTexts: { flex: 1 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  body: { gap: spacing[4], paddingHorizontal: spacing[5], paddingVertical: spacing[2] },
  reminder: {
    flexDirection: 'row',
    gap: spacing[3],
    padding: spacing[3],
    backgroundColor: c.brand[50],
    borderRadius: radii.lg,
  },
  reminderText: { ...smallText, flex: 1, color: c.neutral[700], textAlign: textStart },
  legend: {
    marginBottom: spacing[2],
    ...typeface.semiBold(14),
    color: c.neutral[700],
    textAlign: textStart,
  },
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
  chipText: { ...smallText, color: c.neutral[800], textAlign: textStart },
  field: { minHeight: MESSAGE_LINES * LINE_HEIGHT + 2 * spacing[3], textAlignVertical: 'top' },
  counter: { ...smallText, marginTop: spacing[1], color: c.neutral[500], textAlign: textEnd },
  allowance: { ...smallText, marginTop: spacing[1], color: c.neutral[600], textAlign: textStart },
  capReached: { color: c.warning[700] },
  footer: { gap: spacing[3], paddingTop: spacing[3], paddingHorizontal: spacing[5] },
});
