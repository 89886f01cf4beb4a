import { Text, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import { t, textStart } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { useReadNext } from '@/ui/readingPlace';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { hoursText } from './payoutSetupTexts';
import type { PayoutActions } from './usePayoutSetup';

type PhoneReplacementProps = {
  state: 'none' | 'saved' | 'replacing';
  holdHours: number;
  disabled: boolean;
  actions: PayoutActions;
};

/** The way from the saved phone, which stays in use, to another one. */
export function PhoneReplacement({ state, holdHours, disabled, actions }: PhoneReplacementProps) {
  const styles = useThemedStyles(makeStyles);
  const open = useOpenScreen();
  const hours = hoursText(holdHours);
  if (state === 'replacing') return <Replacing disabled={disabled} onEnd={actions.keepPhone} />;
  if (state === 'none') return null;
  return (
    <View style={styles.block}>
      <Text style={styles.hint}>
        {t(
          `لتغيير رقم الهاتف المحفوظ اضغط «تغيير الرقم». سنرسل رابط تأكيد إلى بريدك، وبعد التأكيد يُتاح السحب إلى البيانات الجديدة بعد ${hours} ساعة حمايةً لأرباحك.`,
          `To replace the saved phone number, press Change number. We'll email you a confirmation link, and after you confirm, withdrawals to the new details open after ${hours} hours to protect your earnings.`,
        )}
      </Text>
      <TextLink role="button" disabled={disabled} onPress={actions.askForPhone}>
        {t('تغيير الرقم', 'Change number')}
      </TextLink>
      <TextLink style={styles.link} onPress={() => open({ kind: 'contact_support' })}>
        {t('لا تستطيع الوصول إلى بريدك؟ تواصل مع الدعم', "Can't reach your email? Contact support")}
      </TextLink>
    </View>
  );
}

function Replacing({ disabled, onEnd }: { disabled: boolean; onEnd: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const hint = useReadNext<Text>();
  return (
    <View style={styles.block}>
      <Text ref={hint} style={styles.hint}>
        {t(
          'أدخل الرقم الجديد ثم اضغط «إرسال رابط التأكيد». الرقم الحالي يبقى كما هو حتى تؤكّد من بريدك.',
          'Enter the new number, then press Send confirmation link. Your current number stays until you confirm from your email.',
        )}
      </Text>
      <TextLink role="button" disabled={disabled} onPress={onEnd}>
        {t('تراجع', 'Never mind')}
      </TextLink>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { alignItems: 'flex-start' },
  hint: text.note(c),
  link: { textAlign: textStart },
});
