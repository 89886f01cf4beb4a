import { SITE_ORIGIN } from '@/core/config';

/** A short film of the website, spoken in Arabic. */
export type ExplainerClip = {
  /** The file's name on the site, without its ending. */
  id: string;
  titleAr: string;
  titleEn: string;
  durationSeconds: number;
  sizeMb: number;
};

export const HOW_BUYER_CLIP: ExplainerClip = {
  id: 'how-buyer-ar-v2',
  titleAr: 'كيف تشتري خدمة على نوفيل',
  titleEn: 'How to buy a service on Nuvel',
  durationSeconds: 53,
  sizeMb: 2.2,
};

export const HOW_SELLER_CLIP: ExplainerClip = {
  id: 'how-seller-ar-v2',
  titleAr: 'كيف تبيع خدماتك على نوفيل',
  titleEn: 'How to sell your services on Nuvel',
  durationSeconds: 48.5,
  sizeMb: 2,
};

export const ESCROW_CLIP: ExplainerClip = {
  id: 'trust-ar-v2',
  titleAr: 'كيف يحمي الضمان مبلغك',
  titleEn: 'How escrow protects your payment',
  durationSeconds: 25,
  sizeMb: 1.2,
};

export const QI_CARD_CLIP: ExplainerClip = {
  id: 'qicard-ar-v1',
  titleAr: 'كيف تدفع بكي كارد',
  titleEn: 'Paying with Qi Card',
  durationSeconds: 30.5,
  sizeMb: 1.5,
};

export const PAYOUT_CLIP: ExplainerClip = {
  id: 'payout-ar-v1',
  titleAr: 'كيف تستلم أرباحك',
  titleEn: 'Getting paid as a seller',
  durationSeconds: 30.5,
  sizeMb: 1.5,
};

export function clipUrls(id: string): { video: string; poster: string } {
  const file = `${SITE_ORIGIN}/videos/${id}`;
  return { video: `${file}.mp4`, poster: `${file}.jpg` };
}

/** "0:49"; the digits are Latin in both languages, as on a player. */
export function clock(seconds: number): string {
  const whole = Math.round(seconds);
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}
