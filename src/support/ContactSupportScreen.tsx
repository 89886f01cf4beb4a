import { Text, View } from 'react-native';
import type { SupportCategory } from '@/core/records/support';
import { ltrIsolate, t, textEnd } from '@/core/words';
import { Button } from '@/ui/Button';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { ErrorNote } from '@/ui/ErrorNote';
import { FormBody } from '@/ui/FormBody';
import { Input } from '@/ui/Input';
import { NoteBox } from '@/ui/NoteBox';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { FaqSuggestions } from './FaqSuggestions';
import { isMessageComplete, MAX_MESSAGE_LENGTH, messageCounter } from './memberMessage';
import { MEMBER_TOPICS } from './supportTopics';
import { useContactSupport } from './useContactSupport';

interface ContactSupportScreenProps {
  orderId?: string;
  initialCategory?: SupportCategory;
}

/** Begins a conversation with the support team, which goes on in the inbox. */
export function ContactSupportScreen({
  orderId,
  initialCategory = 'other',
}: ContactSupportScreenProps) {
  const styles = useThemedStyles(makeStyles);
  const support = useContactSupport(initialCategory, orderId);
  const { message, error, sending } = support;
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={t('تواصل مع الدعم', 'Contact support')}
        onBack={support.leave}
        backLabel={t('عودة', 'Back')}
      />
      <FormBody contentStyle={styles.content}>
        <NoteBox tone="brand" icon="support" texts={[REPLY_TIME]} />
        <ChoiceChips
          label={t('الفئة', 'Category')}
          choices={MEMBER_TOPICS}
          selected={support.category}
          onSelect={support.setCategory}
        />
        {orderId && <LinkedOrder id={orderId} />}
        <Input
          label={t('رسالتك', 'Your message')}
          accessibilityLabel={t('رسالة الدعم', 'Support message')}
          placeholder={t('اشرح المشكلة بالتفصيل…', 'Describe the issue in detail…')}
          value={message}
          onChangeText={support.setMessage}
          editable={!sending}
          maxLength={MAX_MESSAGE_LENGTH}
          lines={5}
        />
        <Text style={[styles.counter, !isMessageComplete(message) && styles.missing]}>
          {messageCounter(message)}
        </Text>
        <FaqSuggestions text={message} onSolved={support.solve} />
        {error !== null && (
          <View style={styles.error}>
            <ErrorNote message={error} />
          </View>
        )}
        <View style={styles.send}>
          <Button
            label={t('إرسال إلى الدعم', 'Send to support')}
            accessibilityLabel={t('إرسال', 'Send')}
            trailingIcon="arrow-forward"
            disabled={!support.canSend}
            loading={sending}
            onPress={support.send}
          />
        </View>
        <Text style={styles.privacy}>
          {t(
            'نحتفظ بسجلات الدعم لتحسين الخدمة. اطّلع على سياسة الخصوصية.',
            'Support records are kept to improve service. See the privacy policy.',
          )}
        </Text>
      </FormBody>
    </View>
  );
}

const REPLY_TIME = t(
  'فريق الدعم العراقي يجيب خلال ٨ ساعات عمل (٨ صباحاً – ٨ مساءً بتوقيت بغداد).',
  'Our Iraqi support team replies within 8 business hours (8 AM – 8 PM Baghdad).',
);

const SHOWN_ID_LENGTH = 8;

function LinkedOrder({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const shownId = ltrIsolate(id.slice(0, SHOWN_ID_LENGTH));
  return (
    <View style={styles.order}>
      <Text style={styles.orderText}>
        {`${t('سيُربط الطلب:', 'Order will be linked:')} ${shownId}`}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { padding: PAGE_SIDE, paddingBottom: spacing[8] },
  order: {
    alignSelf: 'flex-start',
    marginTop: spacing[4],
    paddingVertical: spacing[1],
    paddingHorizontal: spacing[3],
    borderRadius: radii.md,
    backgroundColor: c.neutral[100],
  },
  orderText: text.note(c),
  counter: {
    ...text.caption(c),
    marginTop: spacing[1],
    textAlign: textEnd,
  },
  missing: { color: c.warning[700] },
  error: { marginTop: spacing[4] },
  send: { marginTop: spacing[5] },
  privacy: {
    ...text.note(c),
    marginTop: spacing[4],
    textAlign: 'center',
  },
});
