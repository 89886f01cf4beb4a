import { Text, View } from 'react-native';
import type { User } from '@/core/records/account';
import { t } from '@/core/words';
import { LegalNameCorrection } from '@/money/legalName/LegalNameCorrection';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { FieldJump } from '@/ui/useFieldJump';
import type { ProfileForm } from './profileRules';

type LegalNameFieldsProps = {
  user: User | null;
  form: ProfileForm;
  change: (typed: Partial<ProfileForm>) => void;
  errors: Record<string, string>;
  track: FieldJump<'first_name' | 'last_name'>['track'];
  editable: boolean;
};

const BLANK = t('مطلوب: لا يمكن حفظه فارغًا.', 'Required: can’t be saved empty.');
const NO_FAMILY_NAME = t(
  'إن لم يكن في هويتك اسم عائلة، اكتب اسم أبيك واسم جدّك.',
  "If your ID has no family name, write your father's and grandfather's names.",
);

/** The names that stay private, and what holds for them at this account. */
export function LegalNameFields({
  user,
  form,
  change,
  errors,
  track,
  editable,
}: LegalNameFieldsProps) {
  const styles = useThemedStyles(makeStyles);
  const locked = user?.legal_name_locked === true;
  const field = { editable: editable && !locked, autoCapitalize: 'words' } as const;
  const { first_name, last_name } = form;
  return (
    <View>
      <View style={styles.notes}>
        <Text style={styles.note}>{PRIVATE}</Text>
        {!locked && user?.is_payout_ready && <Text style={styles.note}>{MATCHES}</Text>}
        {locked && <Text style={styles.note}>{LOCKED}</Text>}
        <LegalNameCorrection user={user} />
      </View>
      <View ref={track('first_name')}>
        <Input
          {...field}
          label={t('الاسم الأول (قانوني)', 'Legal first name')}
          autoComplete="given-name"
          value={first_name}
          onChangeText={(typed) => change({ first_name: typed })}
          helperText={first_name.trim() ? undefined : BLANK}
          errorText={errors.first_name}
        />
      </View>
      <View ref={track('last_name')}>
        <Input
          {...field}
          label={t('اسم العائلة (قانوني)', 'Legal last name')}
          autoComplete="family-name"
          value={last_name}
          onChangeText={(typed) => change({ last_name: typed })}
          helperText={last_name.trim() ? NO_FAMILY_NAME : `${BLANK} ${NO_FAMILY_NAME}`}
          errorText={errors.last_name}
        />
      </View>
    </View>
  );
}

const PRIVATE = t(
  'اكتب اسمك الحقيقي كما في هويتك وبطاقة استلام الأرباح. يبقى خاصاً: يُستخدم للدفع والعقود والتحقّق ولا يظهر كاملاً للآخرين.',
  'Enter your real name as on your ID and payout card. It stays private: used for payouts, contracts and verification, never shown in full to others.',
);
const MATCHES = t(
  'تأكّد أن اسمك يطابق اسم صاحب حساب استلام الأرباح. يمكنك تعديله الآن؛ يُقفَل بعد أول أرباح تستلمها، وسنرسل لك إشعاراً عند أي تغيير.',
  'Make sure this matches your payout account holder name. You can edit it now; it locks after your first earnings, and we notify you of any change.',
);
const LOCKED = t(
  'اسمك القانوني مقفل لأنك استلمت أرباحاً. نطابقه مع اسم صاحب حساب استلام الأرباح قبل كل تحويل. لتصحيحه أرسل طلباً مع صورة هويتك.',
  'Your legal name is locked because you have received earnings. We match it to your payout account holder before every transfer. To correct it, send a request with a photo of your ID.',
);

const makeStyles = (c: Palette) => ({
  notes: {
    gap: spacing[2],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  note: text.body(c),
});
