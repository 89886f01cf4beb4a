export type EmailCategory = {
  key: string;
  label_ar: string;
  label_en: string;
  desc_ar: string;
  desc_en: string;
};

export const EMAIL_PREF_CATEGORIES: readonly EmailCategory[] = [
  {
    key: 'orders',
    label_ar: 'الطلبات',
    label_en: 'Orders',
    desc_ar: 'تذكيرات وتنبيهات إضافية عن الطلبات والعقود. تسليم الطلب والإلغاء يصلانك دائماً.',
    desc_en:
      'Extra order and contract reminders. Delivery and cancellation emails always reach you.',
  },
  {
    key: 'messages',
    label_ar: 'الرسائل',
    label_en: 'Messages',
    desc_ar: 'الرسائل الجديدة من المشترين والبائعين.',
    desc_en: 'New messages from buyers and sellers.',
  },
  {
    key: 'reviews',
    label_ar: 'التقييمات',
    label_en: 'Reviews',
    desc_ar: 'تقييمات جديدة وتذكيرات بمراجعتها.',
    desc_en: 'New reviews and reminders to leave one.',
  },
  {
    key: 'marketing',
    label_ar: 'النصائح والعروض',
    label_en: 'Tips and offers',
    desc_ar: 'نصائح المنصة وإشعارات البحث المحفوظة.',
    desc_en: 'Platform tips and saved-search digests.',
  },
];

/** E-mails about money always go out. */
export const HIDDEN_EMAIL_CATEGORIES: ReadonlySet<string> = new Set(['payouts', 'disputes']);

/** The known ones, then whatever else the server has, by its own name. */
export function listedCategories(served: readonly string[]): EmailCategory[] {
  const known = new Set(EMAIL_PREF_CATEGORIES.map(({ key }) => key));
  const others = served.filter((key) => !known.has(key) && !HIDDEN_EMAIL_CATEGORIES.has(key));
  return [
    ...EMAIL_PREF_CATEGORIES,
    ...[...new Set(others)]
      .sort()
      .map((key) => ({ key, label_ar: key, label_en: key, desc_ar: '', desc_en: '' })),
  ];
}
