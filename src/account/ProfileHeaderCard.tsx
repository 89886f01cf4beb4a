import { Text, View } from 'react-native';
import type { User } from '@/core/records/account';
import { isSellerAccount } from '@/core/session/activeMode';
import { handleOf, spokenList, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { OneLineText } from '@/ui/OneLineText';
import { Pill } from '@/ui/Pill';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { safeDisplayName } from '@/ui/people/names';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { openFromProfile } from './profileMenu';

const AVATAR = 64;

function roleBadge(user: User): string {
  if (user.is_superuser) return t('مدير', 'Admin');
  if (user.is_support) return t('دعم', 'Support');
  return isSellerAccount(user) ? t('بائع', 'Seller') : t('مشترٍ', 'Buyer');
}

export function ProfileHeaderCard({ user }: { user: User }) {
  const styles = useThemedStyles(makeStyles);
  const name = safeDisplayName(user);
  const handleHeaderPress = () => openFromProfile({ kind: 'edit_profile' });
  return (
    <PressSurface
      accessibilityLabel={t('تعديل الملف الشخصي', 'Edit profile')}
      accessibilityHint={spokenList([name, `@${user.username}`, roleBadge(user)])}
      onPress={handleHeaderPress}
      testID="profile-header"
      style={styles.card}
    >
      <PersonAvatar path={user.avatar_url} name={name} diameter={AVATAR} online={false} />
      <View style={styles.texts}>
        <OneLineText style={styles.name} minScale={0.7} maxFontScale={1.5}>
          {name}
        </OneLineText>
        <Text style={styles.username} numberOfLines={1}>
          {handleOf(user.username)}
        </Text>
        <View style={styles.role}>
          <Pill tone="brand" label={roleBadge(user)} />
        </View>
      </View>
      <View aria-hidden>
        <Icon name="chevron-forward" size={20} tone="faint" />
      </View>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[4],
    padding: spacing[4],
  },
  texts: { flex: 1 },
  role: { marginTop: spacing[2] },
  name: text.title(c),
  username: text.note(c),
});
