import { Pressable, Text, View } from 'react-native';
import type { User } from '@/core/records/account';
import { isSellerAccount } from '@/core/session/activeMode';
import { ltrIsolate, t, textStart } from '@/core/words';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { safeDisplayName } from '@/ui/people/names';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing, typeface } from '@/ui/tokens';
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
    <Pressable
      role="button"
      accessibilityLabel={t('تعديل الملف الشخصي', 'Edit profile')}
      onPress={handleHeaderPress}
      testID="profile-header"
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <PersonAvatar path={user.avatar_url} name={name} diameter={AVATAR} online={false} />
      <View style={styles.texts}>
        <Text style={styles.name} numberOfLines={1}>
          {name}
        </Text>
        <Text style={styles.username} numberOfLines={1}>
          {ltrIsolate(`@${user.username}`)}
        </Text>
        <View style={styles.badge}>
          <Text style={styles.badgeText} maxFontSizeMultiplier={1.3}>
            {roleBadge(user)}
          </Text>
        </View>
      </View>
      <View aria-hidden>
        <Icon name="chevron-forward" size={20} tone="faint" />
      </View>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[4],
    padding: spacing[4],
    borderRadius: radii['2xl'],
  },
  pressed: { backgroundColor: c.neutral[50] },
  texts: { flex: 1, alignItems: 'flex-start' },
  name: {
    alignSelf: 'stretch',
    ...typeface.semiBold(18),
    color: c.neutral[900],
    textAlign: textStart,
  },
  username: {
    alignSelf: 'stretch',
    ...typeface.regular(13),
    color: c.neutral[500],
    textAlign: textStart,
  },
  badge: {
    marginTop: spacing[2],
    paddingHorizontal: spacing[2],
    paddingVertical: 2,
    borderRadius: radii.full,
    backgroundColor: c.brand[50],
  },
  badgeText: { ...typeface.medium(12), color: c.brand[700] },
});
