import { SITE_ORIGIN } from '@/core/config';
import { isAr, t } from '@/core/words';

const UUID_DIGITS = /^[0-9a-f]{32}$/;
const SHORT_CODE_LENGTH = 8;
const ARABIC_CHARACTER = /[\u0600-\u06ff]/;

/** Both forms lead back into the app where it is installed. */
export function serviceShareUrl(slug: string, serviceId: string | null | undefined): string {
  const digits = (serviceId ?? '').replaceAll('-', '').toLowerCase();
  if (UUID_DIGITS.test(digits)) return `${SITE_ORIGIN}/s/${digits.slice(0, SHORT_CODE_LENGTH)}`;
  const language = isAr ? '' : '/en';
  return `${SITE_ORIGIN}${language}/services/${encodeURIComponent(slug)}#src=share`;
}

/** An Arabic title gets Arabic words, whoever shares it. */
export function serviceShareText(title: string): string {
  const arabic = `${title}: اطلب الآن من نوفيل`;
  return ARABIC_CHARACTER.test(title) ? arabic : t(arabic, `${title}: Order on Nuvel`);
}
