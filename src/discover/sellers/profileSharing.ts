import { SITE_ORIGIN } from '@/core/config';
import { t } from '@/core/words';
import { share } from '@/device/share';

export function profileShareUrl(username: string): string {
  return `${SITE_ORIGIN}/profile/${encodeURIComponent(username)}`;
}

export function profileShareMessage(name: string, username: string, own: boolean): string {
  const heading = own
    ? t(
        'ملفي على نوفيل: خدماتي وأعمالي وتقييماتي',
        'My profile on Nuvel: my services, work and reviews',
      )
    : t(`${name} على نوفيل`, `${name} on Nuvel`);
  return `${heading}\n${profileShareUrl(username)}`;
}

/** Opens the share sheet; `own` words the message as one's own profile. */
export function shareProfile(name: string, username: string, own: boolean): void {
  share({ message: profileShareMessage(name, username, own), title: name }).catch(() => {});
}
