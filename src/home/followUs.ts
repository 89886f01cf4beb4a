import { api } from '@/core/api/client';
import { SITE_ORIGIN } from '@/core/config';
import { t } from '@/core/words';
import { deviceValue } from '@/device/deviceValue';

export const FOLLOW_US_KEY = 'nuvel_follow_us_v1';
/** Tells the site where its visitor came from. */
export const FOLLOW_US_SRC = 'card_app';

export type FollowLink = { key: string; label: string; href: string };

/** A page of the site that leads on to the network's own. */
const link = (key: string, label: string): FollowLink => ({
  key,
  label,
  href: `${SITE_ORIGIN}/go/${key}?src=${FOLLOW_US_SRC}`,
});

export const FOLLOW_US_PRIMARY = link('facebook', t('تابعنا على فيسبوك', 'Follow us on Facebook'));
export const FOLLOW_US_OTHER: readonly FollowLink[] = [
  link('instagram', 'Instagram'),
  link('tiktok', 'TikTok'),
  link('linkedin', 'LinkedIn'),
  link('youtube', 'YouTube'),
];

/** For this device, whoever uses it. */
const dismissedAt = deviceValue(FOLLOW_US_KEY, String);
export const wasFollowUsDismissed = async () => (await dismissedAt.read()) !== null;
export const rememberFollowUsDismissed = () => dismissedAt.write(new Date().toISOString());

let counted = false;

/** Once a run of the app. */
export function countFollowCardShown(): void {
  if (counted) return;
  counted = true;
  api.post('/metrics/follow-card-shown', { src: FOLLOW_US_SRC }).catch(() => {});
}
