import { Image, Text, View } from 'react-native';
import type { ServerRead } from '@/core/reads/serverRead';
import type { User } from '@/core/records/account';
import { bidiIsolate, t } from '@/core/words';
import { announced } from '@/device/announced';
import { ActionSheet } from '@/ui/ActionSheet';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { wholeName } from '@/ui/people/names';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import type { LegalNameRequest } from './legalNameRequestApi';
import { useNameCorrection } from './useNameCorrection';

type SheetProps = {
  user: User;
  request: ServerRead<LegalNameRequest | null>;
  onClose: () => void;
};

export function LegalNameCorrectionSheet({ user, request, onClose }: SheetProps) {
  const styles = useThemedStyles(makeStyles);
  const correction = useNameCorrection({ user, request, onSent: onClose });
  const { form, change, sending, error } = correction;
  const name = wholeName(user);
  return (
    <ActionSheet
      title={t('تصحيح الاسم القانوني', 'Correct your legal name')}
      intro={EXPLANATION}
      onClose={onClose}
      busy={sending}
      error={error}
      primary={{ label: t('إرسال الطلب', 'Send request'), onPress: correction.send }}
    >
      <Text style={styles.current}>
        {t('الاسم الحالي: ', 'Current name: ')}
        <Text style={styles.name}>{bidiIsolate(name)}</Text>
      </Text>
      <Input
        label={t('الاسم الأول', 'First name')}
        value={form.first}
        onChangeText={(first) => change({ first })}
        maxLength={100}
        autoCapitalize="words"
        editable={!sending}
      />
      <Input
        label={t('اسم العائلة', 'Last name')}
        value={form.last}
        onChangeText={(last) => change({ last })}
        maxLength={100}
        autoCapitalize="words"
        editable={!sending}
      />
      <IdPhoto {...correction} />
      <Input
        label={t('ملاحظة (اختياري)', 'Note (optional)')}
        value={form.note}
        onChangeText={(note) => change({ note })}
        maxLength={1000}
        lines={3}
        editable={!sending}
      />
    </ActionSheet>
  );
}

type IdPhotoProps = Pick<
  ReturnType<typeof useNameCorrection>,
  'form' | 'checking' | 'needsNoPhoto' | 'showsPhoto' | 'askForPhoto' | 'choosePhoto' | 'sending'
>;

function IdPhoto({
  form,
  checking,
  needsNoPhoto,
  showsPhoto,
  askForPhoto,
  choosePhoto,
  sending,
}: IdPhotoProps) {
  const styles = useThemedStyles(makeStyles);
  const choose = t('اختر صورة وجه الهوية الأمامي', 'Choose a photo of the front of your ID');
  return (
    <>
      {checking && (
        <Text style={styles.checking} {...announced}>
          {t('نتحقق مما إذا كانت الهوية مطلوبة…', 'Checking whether an ID is needed…')}
        </Text>
      )}
      {needsNoPhoto && (
        <View style={styles.small}>
          <Text style={styles.smallText}>
            {t('تصحيح بسيط: لا نحتاج صورة الهوية.', 'A small correction: no ID photo needed.')}
          </Text>
          {!showsPhoto && (
            <TextLink role="button" onPress={askForPhoto}>
              {t('إرفاق صورة على أي حال (اختياري)', 'Attach one anyway (optional)')}
            </TextLink>
          )}
        </View>
      )}
      {showsPhoto && (
        <View style={styles.photoBlock}>
          <PressSurface
            accessibilityLabel={choose}
            onPress={choosePhoto}
            disabled={sending}
            style={styles.photo}
          >
            {form.photo ? (
              <Image source={{ uri: form.photo.uri }} style={styles.picture} resizeMode="contain" />
            ) : (
              <>
                <Icon name="camera" tone="muted" />
                <Text style={styles.choose}>{choose}</Text>
              </>
            )}
          </PressSurface>
          <Text style={styles.note}>{PHOTO_NOTE}</Text>
        </View>
      )}
    </>
  );
}

const EXPLANATION = t(
  'اسمك القانوني مقفل لأنك استلمت أرباحاً، فنحن نطابقه مع اسم صاحب حساب استلام الأرباح قبل كل تحويل. اكتب اسمك كما هو في هويتك ويراجعه فريقنا. نطلب صورة الهوية فقط للتغييرات الكبيرة.',
  "Your legal name is locked because you've received earnings: we match it with your payout account holder before every transfer. Type your name exactly as on your ID and our team will review it. We ask for a photo of your ID only for big changes.",
);
const PHOTO_NOTE = t(
  'البطاقة الوطنية أو جواز السفر أو إجازة السوق. يراها فريق نوفيل فقط، وتُحذف بعد ٣٠ يوماً من البت في الطلب.',
  "National ID card, passport or driving license. Only the Nuvel team sees it, and it's deleted 30 days after we decide.",
);

const makeStyles = (c: Palette) => ({
  current: { ...text.body(c), marginTop: spacing[3] },
  name: text.label(c),
  checking: { ...text.note(c), marginTop: spacing[3] },
  note: text.note(c),
  small: {
    marginTop: spacing[3],
    alignItems: 'flex-start',
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.success[50],
  },
  smallText: { ...text.body(c), color: c.success[700] },
  photoBlock: { gap: spacing[2], marginTop: spacing[3] },
  photo: {
    minHeight: 120,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing[2],
    padding: spacing[3],
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: c.neutral[300],
    borderRadius: radii.lg,
  },
  picture: { width: '100%', height: 180 },
  choose: { ...text.item(c), textAlign: 'center' },
});
