import type { HolderRelationship, QiCardTarget } from '@/core/records/money';

/** What can be chosen about a payout account, and what is said beside it. */

type Bilingual = { ar: string; en: string };

export const QICARD_TARGET_QUESTION: Bilingual = {
  ar: 'أين نرسل أرباحك في كي كارد؟',
  en: 'Where should we send your Qi Card earnings?',
};

export const QICARD_TARGET_OPTIONS: readonly {
  value: QiCardTarget;
  label: Bilingual;
  hint: Bilingual;
}[] = [
  {
    value: 'superqi_wallet',
    label: {
      ar: 'محفظة سوبر كي (برقم الهاتف)',
      en: 'SuperQi wallet (by phone number)',
    },
    hint: {
      ar: 'نحوّل إلى محفظة سوبر كي المسجّلة برقم هاتفك. لا تحتاج رقم حساب.',
      en: 'We transfer to the SuperQi wallet registered to your phone number. No account number needed.',
    },
  },
  {
    value: 'card_account',
    label: {
      ar: 'بطاقة كي كارد (ماستركارد) برقم الحساب',
      en: 'Qi Card (Mastercard) by account number',
    },
    hint: {
      ar: 'نحوّل إلى البطاقة برقم حسابها: ١٠ أو ١٢ رقماً، مطبوع على البطاقة (على وجهها أو ظهرها) وموجود في التطبيق، وليس رقم الماستركارد المكوّن من ١٦ رقماً. بطاقة ماستركارد مصرف الرافدين المضافة في سوبر كي مقبولة أيضاً.',
      en: 'We transfer to the card by its account number: 10 or 12 digits, printed on the card (front or back) and shown in the app, not the 16-digit Mastercard number. A Rafidain Bank Mastercard added in SuperQi works too.',
    },
  },
];

export const QICARD_TARGET_NOTE: Bilingual = {
  ar: 'قد يكون لديك الاثنان في تطبيق سوبر كي: محفظة برقم هاتفك وبطاقة برقم حسابها. اختر أين تريد الاستلام، ورقم الهاتف مطلوب في الحالتين.',
  en: 'You may have both in the SuperQi app: a wallet on your phone number and a card with its account number. Choose where to receive; the phone number is needed either way.',
};

export function qiCardTargetLabel(target: string | null | undefined, ar: boolean): string | null {
  const option = QICARD_TARGET_OPTIONS.find(({ value }) => value === target);
  return option?.label[ar ? 'ar' : 'en'] ?? null;
}

export const HOLDER_RELATIONSHIP_OPTIONS: readonly ({ value: HolderRelationship } & Bilingual)[] = [
  { value: 'self', ar: 'أنا صاحب الحساب', en: "It's my own account" },
  { value: 'parent', ar: 'أب أو أم', en: 'Parent' },
  { value: 'spouse', ar: 'زوج أو زوجة', en: 'Spouse' },
  { value: 'sibling', ar: 'أخ أو أخت', en: 'Sibling' },
  { value: 'child', ar: 'ابن أو ابنة', en: 'Child' },
  { value: 'relative', ar: 'قريب آخر', en: 'Other relative' },
];

export const HOLDER_RELATIONSHIP_HELP: Bilingual = {
  ar: 'يجب أن يكون الحساب باسمك أو باسم أحد أفراد عائلتك وبموافقته. لا نحوّل الأرباح إلى أصدقاء أو أشخاص آخرين، وأنت مسؤول عن استلام المبلغ.',
  en: "The account must be in your name or a family member's name, with their consent. We don't pay earnings to friends or other people, and you are responsible for receiving the money.",
};

export const HOLDER_RELATIONSHIP_REQUIRED: Bilingual = {
  ar: 'اختر لمن يعود هذا الحساب: لك أنت أو لأحد أفراد عائلتك.',
  en: 'Choose whose account this is: yours, or a member of your family.',
};
