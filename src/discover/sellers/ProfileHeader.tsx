import { Pressable, Text, View } from 'react-native';
import type { PresenceEntry } from '@/core/live/presence';
import type { FreelancerProfile } from '@/core/records/account';
import { useNow } from '@/core/useNow';
import { ltrIsolate, t } from '@/core/words';
import { IconText } from '@/ui/IconText';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { presenceLabel } from '@/ui/people/presenceWords';
import { formatSellerLevel } from '@/ui/people/sellerLevel';
import { PRESSED_FX } from '@/ui/pressStyles';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, radii, spacing, typeface } from '@/ui/tokens';
import { shareProfile } from './profileSharing';
import { roleLabel } from './profileTexts';

const AVATAR = 96;

type ProfileHeaderProps = {
  profile: FreelancerProfile;
  name: string;
  presence: PresenceEntry;
  own: boolean;
};

export function ProfileHeader({ profile, name, presence, own }: ProfileHeaderProps) {
  const styles = useThemedStyles(makeStyles);
  const { username, avatar_url, seller_level: level } = profile;
  const presenceText = presenceLabel(presence, useNow());
  const role = roleLabel(profile);
  return (
    <View style={styles.card}>
      <PersonAvatar path={avatar_url} name={name} diameter={AVATAR} online={presence.online} />
      <Text style={styles.name} numberOfLines={1} role="heading" aria-level={1}>
        {name}
      </Text>
      <Text style={styles.username} numberOfLines={1}>
        {ltrIsolate(`@${username}`)}
      </Text>
      <Pressable
        role="button"
        accessibilityLabel={t('مشاركة الملف الشخصي', 'Share profile')}
        onPress={() => shareProfile(name, username, own)}
        style={({ pressed }) => [styles.share, pressed && PRESSED_FX]}
      >
        <IconText icon="share" iconSize={16} gap={6} style={styles.shareText}>
          {t('مشاركة الملف', 'Share profile')}
        </IconText>
      </Pressable>
      {presenceText && (
        <Text style={[styles.presence, presence.online && styles.online]} numberOfLines={1}>
          {presenceText}
        </Text>
      )}
      <View style={styles.badges}>
        {role && <Badge label={role} />}
        {level && level !== 'new_seller' && <Badge label={formatSellerLevel(level)} strong />}
      </View>
    </View>
  );
}

function Badge({ label, strong = false }: { label: string; strong?: boolean }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.badge, strong && styles.strongBadge]}>
      <Text
        style={[styles.badgeText, strong && styles.strongBadgeText]}
        maxFontSizeMultiplier={1.3}
      >
        {label}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), alignItems: 'center', padding: spacing[5], borderRadius: radii['2xl'] },
  name: {
    marginTop: spacing[3],
    ...typeface.semiBold(20),
    color: c.neutral[900],
    textAlign: 'center',
  },
  username: { ...typeface.regular(14), color: c.neutral[600], textAlign: 'center' },
  share: { minHeight: 44, justifyContent: 'center', paddingHorizontal: spacing[3] },
  shareText: { ...typeface.medium(14), color: c.brand[600] },
  presence: { ...typeface.regular(13), color: c.neutral[600], textAlign: 'center' },
  online: { fontFamily: fonts.arabicMobileMedium, color: c.success[700] },
  badges: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: spacing[2],
    marginTop: spacing[2],
  },
  badge: {
    paddingHorizontal: spacing[3],
    paddingVertical: 2,
    backgroundColor: c.neutral[100],
    borderRadius: radii.full,
  },
  strongBadge: { backgroundColor: c.brand[50] },
  badgeText: { ...typeface.medium(12), color: c.neutral[700] },
  strongBadgeText: { color: c.brand[700] },
});
