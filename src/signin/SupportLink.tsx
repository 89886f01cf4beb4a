import { Text, View } from 'react-native';
import { SITE_ORIGIN } from '@/core/config';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { openAddress } from '@/device/openAddress';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { SUPPORT_EMAIL } from './closedAccount';

export const SUPPORT_WEB_URL = `${SITE_ORIGIN}/support`;

interface SupportLinkProps {
  label?: string;
  /** Instead of the website's support page. */
  onPress?: () => void;
  testID?: string;
}

export function SupportLink({
  label = t('تواجه مشكلة؟', 'Having trouble?'),
  onPress = openSupportPage,
  testID = 'support-link',
}: SupportLinkProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row}>
      <Text style={styles.lead}>{`${label} `}</Text>
      <TextLink onPress={onPress} style={styles.link} testID={testID}>
        {t('تواصل مع الدعم', 'Contact support')}
      </TextLink>
    </View>
  );
}

function openSupportPage(): void {
  openAddress(SUPPORT_WEB_URL).catch(() =>
    alert({
      title: t('تواصل مع الدعم', 'Contact support'),
      message: t(
        `راسلنا على ${SUPPORT_EMAIL} وسنرد خلال ٨ ساعات عمل.`,
        `Email ${SUPPORT_EMAIL} and we will reply within 8 business hours.`,
      ),
    }),
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: spacing[5],
    paddingTop: spacing[2],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
  lead: text.body(c),
  link: { fontFamily: fonts.arabicMobileSemiBold },
});
