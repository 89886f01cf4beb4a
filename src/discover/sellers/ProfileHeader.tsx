import { Text, View } from 'react-native';
import type { PresenceEntry } from '@/core/live/presence';
import type { FreelancerProfile } from '@/core/records/account';
import { useNow } from '@/core/useNow';
import { handleOf, t } from '@/core/words';
import { IconText } from '@/ui/IconText';
import { Pill } from '@/ui/Pill';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { presenceLabel } from '@/ui/people/presenceWords';
import { formatSellerLevel } from '@/ui/people/sellerLevel';
import { ScreenTitle } from '@/ui/ScreenTitle';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, spacing } from '@/ui/tokens';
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
      <ScreenTitle style={styles.name} numberOfLines={1}>
        {name}
      </ScreenTitle>
      <Text style={styles.username} numberOfLines={1}>
        {handleOf(username)}
      </Text>
      <PressLink
        accessibilityLabel={t('مشاركة الملف الشخصي', 'Share profile')}
        onPress={() => shareProfile(name, username, own)}
        style={styles.share}
      >
        <IconText icon="share" iconSize={16} gap={6} style={styles.shareText}>
          {t('مشاركة الملف', 'Share profile')}
        </IconText>
      </PressLink>
      {presenceText && (
        <Text style={[styles.presence, presence.online && styles.online]} numberOfLines={1}>
          {presenceText}
        </Text>
      )}
      <View style={styles.badges}>
        {role && <Pill label={role} />}
        {level && level !== 'new_seller' && <Pill tone="brand" label={formatSellerLevel(level)} />}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), alignItems: 'center', padding: spacing[5] },
  name: {
    ...text.title(c),
    marginTop: spacing[3],
    textAlign: 'center',
  },
  username: { ...text.body(c), textAlign: 'center' },
  share: { minHeight: 44, justifyContent: 'center', paddingHorizontal: spacing[3] },
  shareText: { ...text.label(c), color: c.brand[600] },
  presence: { ...text.note(c), textAlign: 'center' },
  online: { fontFamily: fonts.arabicMobileMedium, color: c.success[700] },
  badges: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: spacing[2],
    marginTop: spacing[2],
  },
});
