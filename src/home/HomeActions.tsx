import { Text, View } from 'react-native';
import { useNavStore } from '@/core/navigation';
import { openOn, openTab } from '@/core/openScreen';
import type { ActiveMode } from '@/core/session/activeMode';
import { useAuthStore, whenSignedIn } from '@/core/session/authStore';
import { t } from '@/core/words';
import { switchToSelling } from '@/shell/state/modeNotice';
import { Button } from '@/ui/Button';
import { IconText } from '@/ui/IconText';
import { PressLink, PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import type { HomeViewer } from './homeViewer';

export function PostProjectButton() {
  const styles = useThemedStyles(makeStyles);
  const form = { kind: 'post_job' } as const;
  const press = () => whenSignedIn(() => useNavStore.getState().pushScreen('home', form), form);
  return (
    <PressSurface
      accessibilityLabel={t('انشر مشروعاً', 'Post a project')}
      accessibilityHint={t('لم تجد ما تبحث عنه؟', "Can't find it?")}
      testID="home-post-project"
      onPress={press}
      style={styles.postProject}
    >
      <Text style={styles.postProjectText}>
        {t('لم تجد ما تبحث عنه؟ انشر مشروعاً', "Can't find it? Post a project")}
      </Text>
    </PressSurface>
  );
}

/** The foot of the market's home page: the way into selling, for staff the way to their tickets. */
export function HomeFoot({ viewer, mode }: { viewer: HomeViewer; mode: ActiveMode }) {
  const styles = useThemedStyles(makeStyles);
  if (viewer.staff) {
    return (
      <View style={styles.foot}>
        <Button
          label={t('افتح تذاكر الدعم', 'Open support tickets')}
          accessibilityLabel={t('تذاكر الدعم', 'Support tickets')}
          trailingIcon="arrow-forward"
          testID="home-support-tickets"
          onPress={() => openTab('inbox')}
        />
      </View>
    );
  }
  if (!viewer.guest && !viewer.offerSelling) return null;
  const press = () => {
    if (viewer.signedIn) startSelling(mode);
    else useAuthStore.getState().requestSignIn({ register: true });
  };
  return (
    <PressLink
      role="link"
      accessibilityLabel={t('ابدأ البيع على نوفيل', 'Start selling on Nuvel')}
      testID="home-start-selling"
      onPress={press}
      style={styles.startSelling}
    >
      <IconText style={styles.startSellingText} trailingIcon="arrow-forward">
        {t('تريد أن تبيع خدماتك؟ ابدأ البيع', 'Want to sell your services? Start selling')}
      </IconText>
    </PressLink>
  );
}

function startSelling(mode: ActiveMode): void {
  switchToSelling(mode);
  openOn('profile', { kind: 'create_service' });
}

const makeStyles = (c: Palette) => ({
  postProject: {
    minHeight: 54,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: spacing[4],
    marginHorizontal: PAGE_SIDE,
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[4],
    borderRadius: radii.xl,
    backgroundColor: c.brand[50],
  },
  postProjectText: { ...text.item(c), color: c.brand[700], textAlign: 'center' },
  foot: { marginTop: spacing[8], marginHorizontal: PAGE_SIDE },
  startSelling: {
    ...LINK_HIT,
    alignItems: 'center',
    marginTop: spacing[6],
    marginHorizontal: PAGE_SIDE,
  },
  startSellingText: { ...text.label(c), color: c.brand[600] },
});
