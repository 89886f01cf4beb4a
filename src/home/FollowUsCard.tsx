import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { openUrl } from '@/core/openUrl';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { IconButton } from '@/ui/IconButton';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import {
  countFollowCardShown,
  FOLLOW_US_OTHER,
  FOLLOW_US_PRIMARY,
  type FollowLink,
  rememberFollowUsDismissed,
  wasFollowUsDismissed,
} from './followUs';
import { KeptRoom } from './KeptRoom';

/** Invites to the social networks until the first tap on it, which sends it away for good. */
export function FollowUsCard() {
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  const [wanted, setWanted] = useState<boolean | null>(null);
  const shown = signedIn && wanted === true;

  useEffect(() => {
    let mounted = true;
    void wasFollowUsDismissed().then((dismissed) => mounted && setWanted(!dismissed));
    return () => {
      mounted = false;
    };
  }, []);
  useEffect(() => {
    if (shown) countFollowCardShown();
  }, [shown]);

  const close = () => {
    setWanted(false);
    void rememberFollowUsDismissed();
  };
  const follow = ({ href }: FollowLink) => {
    close();
    void openUrl(href);
  };
  if (!signedIn) return null;
  return (
    <KeptRoom name="follow" known={wanted !== null}>
      {shown && <Invitation onClose={close} onFollow={follow} />}
    </KeptRoom>
  );
}

type InvitationProps = { onClose: () => void; onFollow: (link: FollowLink) => void };

function Invitation({ onClose, onFollow }: InvitationProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card} testID="home-follow-us">
      <View style={styles.head}>
        <Text style={styles.title} role="heading" aria-level={2}>
          {t('تابع نوفيل على مواقع التواصل', 'Follow Nuvel')}
        </Text>
        <IconButton icon="close" size={18} label={t('إغلاق', 'Close')} onPress={onClose} />
      </View>
      <Text style={styles.text}>
        {t(
          'نشارك فيها نصائح للبائعين والمشترين وأحدث الخدمات.',
          'Tips for buyers and sellers, and the newest services.',
        )}
      </Text>
      <View style={styles.primary}>
        <Button
          role="link"
          label={FOLLOW_US_PRIMARY.label}
          onPress={() => onFollow(FOLLOW_US_PRIMARY)}
        />
      </View>
      <View style={styles.others}>
        <Text style={styles.text}>{t('أو على:', 'Or on:')}</Text>
        {FOLLOW_US_OTHER.map((link) => (
          <TextLink key={link.key} onPress={() => onFollow(link)}>
            {link.label}
          </TextLink>
        ))}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    marginTop: spacing[6],
    marginHorizontal: PAGE_SIDE,
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...text.heading(c), flex: 1 },
  text: text.note(c),
  primary: { marginTop: spacing[3] },
  others: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing[2] },
});
