import { SITE_ORIGIN } from '@/core/config';
import { useOpenScreen } from '@/core/openScreen';
import { openUrl } from '@/core/openUrl';
import { type ActiveMode, defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import type { MenuItem } from './MenuRow';
import { MenuScreen } from './MenuScreen';

const openWeb = (path: string) => () => void openUrl(`${SITE_ORIGIN}${path}`);

const BUYER_GUIDE: MenuItem = {
  icon: 'book',
  label: t('دليل المشتري', 'Buyer guide'),
  external: true,
  onPress: openWeb(t('/help/buyers', '/en/help/buyers')),
};
const SELLER_GUIDE: MenuItem = {
  icon: 'book',
  label: t('دليل البائع', 'Seller guide'),
  external: true,
  onPress: openWeb(t('/help/sellers', '/en/help/sellers')),
};
const HELP_CENTER: MenuItem = {
  icon: 'help',
  label: t('مركز المساعدة', 'Help center'),
  external: true,
  onPress: openWeb('/help'),
};
const LEGAL: MenuItem[] = [
  {
    icon: 'terms',
    label: t('شروط الاستخدام', 'Terms'),
    external: true,
    onPress: openWeb('/terms'),
  },
  {
    icon: 'privacy',
    label: t('سياسة الخصوصية', 'Privacy'),
    external: true,
    onPress: openWeb('/privacy'),
  },
];

/** The guide for what the person does now comes first. */
const GUIDES: Record<ActiveMode, MenuItem[]> = {
  client: [BUYER_GUIDE, SELLER_GUIDE],
  freelancer: [SELLER_GUIDE, BUYER_GUIDE],
};

export function HelpLegalScreen() {
  const open = useOpenScreen();
  const user = useAuthStore((state) => state.user);
  const [mode] = useActiveMode(defaultModeFor(user));
  const contact: MenuItem = {
    icon: 'support',
    label: t('تواصل مع الدعم', 'Contact support'),
    onPress: () => open({ kind: 'contact_support' }),
  };
  return (
    <MenuScreen
      title={t('المساعدة والقانوني', 'Help & legal')}
      items={[contact, HELP_CENTER, ...GUIDES[mode], ...LEGAL]}
    />
  );
}
