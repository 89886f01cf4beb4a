import { useRef } from 'react';
import { type ScrollView, Text, View } from 'react-native';
import { SITE_ORIGIN } from '@/core/config';
import { openUrl } from '@/core/openUrl';
import { useHardwareBackGuard } from '@/core/tabPlace';
import { t } from '@/core/words';
import { EmailField } from '@/signin/EmailField';
import { Button } from '@/ui/Button';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import { askToDiscard } from '@/ui/isConfirmed';
import { AuthHeader } from '@/ui/pages/AuthHeader';
import { FormPage } from '@/ui/pages/FormPage';
import { PageTitle } from '@/ui/pages/PageTitle';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing, typeface } from '@/ui/tokens';
import { FaqSuggestions } from './FaqSuggestions';
import { isMessageShort, MAX_MESSAGE_LENGTH, MAX_ORDER_REF_LENGTH } from './guestRequest';
import { unsentMessage } from './memberMessage';
import { GUEST_TOPICS } from './supportTopics';
import type { useGuestSupport } from './useGuestSupport';

interface GuestSupportFormProps {
  support: ReturnType<typeof useGuestSupport>;
  onBack: () => void;
}

export function GuestSupportForm({ support, onBack }: GuestSupportFormProps) {
  const styles = useThemedStyles(makeStyles);
  const scroller = useRef<ScrollView>(null);
  const { form, change, error, sending } = support;
  const isWritten = form.message.trim() !== '' && !sending;
  /** The next opening starts empty. */
  const leave = async () => {
    if (!isWritten || (await askToDiscard(unsentMessage))) onBack();
  };
  useHardwareBackGuard(isWritten, leave);
  return (
    <FormPage scroller={scroller}>
      <AuthHeader />
      <PageTitle
        title={t('تواصل مع الدعم', 'Contact support')}
        subtitle={t(
          'لا تحتاج حساباً. اشرح ما حدث وسنرد على بريدك.',
          'No account needed. Tell us what happened and we will reply to your email.',
        )}
      />
      <Tips />
      {error !== null && (
        // The button that failed is a screen further down.
        <View
          style={styles.error}
          onLayout={({ nativeEvent }) =>
            scroller.current?.scrollTo({ y: nativeEvent.layout.y - spacing[6] })
          }
        >
          <ErrorNote message={error} />
        </View>
      )}
      <EmailField
        label={t('بريدك الإلكتروني', 'Your email')}
        value={form.email}
        onChangeText={(email) => change({ email })}
        editable={!sending}
      />
      <ChoiceChips
        label={t('نوع المشكلة', 'What is this about?')}
        choices={GUEST_TOPICS}
        selected={form.topic}
        onSelect={(topic) => change({ topic })}
        disabled={sending}
      />
      {form.topic === 'appeal' && (
        <Input
          label={t('رقم الطلب', 'Order reference')}
          placeholder="NVL-XXXXXXXX"
          helperText={support.lacksOrderRef ? `${APPEAL_RULES}\n${ORDER_REF_NEEDED}` : APPEAL_RULES}
          value={form.orderRef}
          onChangeText={(orderRef) => change({ orderRef })}
          editable={!sending}
          maxLength={MAX_ORDER_REF_LENGTH}
          autoCapitalize="characters"
          autoCorrect={false}
          forceLtr
        />
      )}
      <Input
        label={t('اشرح ما حدث', 'Tell us what happened')}
        placeholder={t(
          'ما الذي كنت تحاول فعله، وما الذي ظهر لك؟',
          'What were you trying to do, and what did you see?',
        )}
        helperText={
          isMessageShort(form.message)
            ? t('اكتب ٢٠ حرفاً على الأقل.', 'At least 20 characters, please.')
            : t(
                'كلما زادت التفاصيل، قلّت الأسئلة المتبادلة.',
                'The more detail you give, the fewer questions we need to ask.',
              )
        }
        value={form.message}
        onChangeText={(message) => change({ message })}
        editable={!sending}
        maxLength={MAX_MESSAGE_LENGTH}
        lines={6}
      />
      <FaqSuggestions text={form.message} onSolved={support.solve} />
      <View style={styles.send}>
        <Button
          label={t('إرسال', 'Send')}
          disabled={!support.canSend}
          loading={sending}
          onPress={support.send}
        />
      </View>
      <PrivacyNotice />
      <View style={styles.back}>
        <Button
          variant="ghost"
          label={t('العودة إلى تسجيل الدخول', 'Back to sign in')}
          disabled={sending}
          onPress={leave}
        />
      </View>
    </FormPage>
  );
}

const APPEAL_RULES = t(
  'اعتراض واحد خلال ٧ أيام من الإشعار، من البريد المسجّل في حسابك. نرد خلال ٣ أيام عمل، والقرار بعد الاعتراض نهائي.',
  'One appeal within 7 days of the notice, from the email on your account. We answer within 3 business days, and the decision on appeal is final.',
);
const ORDER_REF_NEEDED = t(
  'لا يُرسل الاعتراض من دون رقم الطلب. إن لم يكن لديك طلب فاختر «الحساب».',
  'An appeal needs an order reference. Without an order, choose "Account".',
);

const TIPS = [
  t(
    'نسيت كلمة المرور؟ استخدم «نسيت كلمة المرور» في شاشة الدخول.',
    'Forgot your password? Use "Forgot password" on the sign-in screen.',
  ),
  t(
    'حاولت الدخول عدة مرات خلال دقيقة؟ انتظر دقيقة ثم حاول مرة واحدة.',
    'Tried several times in a minute? Wait a minute, then try once.',
  ),
  t(
    'التسجيل مرفوض؟ تأكّد من بريدك، واجعل كلمة المرور ١٠ أحرف على الأقل فيها حرف ورقم.',
    'Registration refused? Check your email address, and use a password of 10+ characters with a letter and a digit.',
  ),
];

/** What helps most people who can't get in. */
function Tips() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.tips}>
      {TIPS.map((tip) => (
        <View key={tip} style={styles.tip}>
          <Text style={styles.tipText} aria-hidden>
            •
          </Text>
          <Text style={[styles.tipText, styles.tipWords]}>{tip}</Text>
        </View>
      ))}
    </View>
  );
}

function PrivacyNotice() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.privacy}>
      <Text style={styles.notice}>
        {t(
          'نحفظ بريدك الإلكتروني ورسالتك لنردّ عليك فقط، ونحذف الطلبات المُجاب عنها بعد ١٢ شهراً.',
          'We keep your email and message only to reply to you, and delete answered requests after 12 months.',
        )}
      </Text>
      <TextLink onPress={() => void openUrl(`${SITE_ORIGIN}/privacy#4`)} style={styles.privacyLink}>
        {t('سياسة الخصوصية (البند ٤.١٢)', 'Privacy Policy (§4.12)')}
      </TextLink>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  tips: {
    marginTop: spacing[4],
    padding: spacing[3],
    gap: spacing[2],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  tip: { flexDirection: 'row', gap: spacing[2] },
  tipText: text.note(c),
  tipWords: { flex: 1 },
  error: { marginTop: spacing[4] },
  send: { marginTop: spacing[5] },
  privacy: { marginTop: spacing[4], alignItems: 'center' },
  notice: { ...text.note(c), textAlign: 'center' },
  privacyLink: typeface.regular(13),
  back: { alignItems: 'center' },
});
