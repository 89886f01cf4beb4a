import { Text } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import { useAuthStore } from '@/core/session/authStore';
import { bidiIsolate, t } from '@/core/words';
import { InlineLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { wholeName } from '@/ui/people/names';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { LegalNameCorrection } from '../legalName/LegalNameCorrection';

/** The name that an account's holder is compared with, and the way to another one. */
export function LegalNameHint() {
  const styles = useThemedStyles(makeStyles);
  const user = useAuthStore((state) => state.user);
  const open = useOpenScreen();
  if (!user) return null;
  const name = wholeName(user);
  const known = t('اسمك القانوني في نوفيل: ', 'Your legal name on Nuvel: ') + bidiIsolate(name);
  const sentence =
    (name && `${known}. `) +
    t(
      'إن كان الحساب لأحد أفراد عائلتك فاختر صلة القرابة أدناه. ',
      "If the account is a family member's, choose the relationship below. ",
    );
  return user.legal_name_locked ? (
    <LegalNameCorrection user={user} variant="link">
      {sentence}
    </LegalNameCorrection>
  ) : (
    <Text style={styles.hint}>
      {sentence}
      <InlineLink onPress={() => open({ kind: 'edit_profile' })}>
        {t('تعديل الاسم', 'Edit name')}
      </InlineLink>
    </Text>
  );
}

const makeStyles = (c: Palette) => ({ hint: text.note(c) });
