import type { ContractStatus, Milestone, ScopeChange } from '@/core/records/projects';

/** Where a milestone stands, with all that belongs to it there. */
export type MilestoneState =
  | 'new'
  | 'being_paid'
  | 'funded'
  | 'in_work'
  | 'submitted'
  | 'sent_back'
  | 'disputed'
  | 'paid'
  | 'refunded';

export type SampleStep = [
  title: string,
  about: string,
  amount: number,
  state: MilestoneState,
  /** `due_date` is told in days from now. */
  more?: Partial<Omit<Milestone, 'due_date'>> & { dueIn?: number },
];

type SampleExtra = Pick<ScopeChange, 'title' | 'amount' | 'status'> &
  Partial<Pick<ScopeChange, 'description' | 'decline_reason' | 'proposed_by_role'>>;

export interface SampleContract {
  project: string;
  /** For a project that nobody tells of elsewhere. */
  between?: { client: string; freelancer: string; title: string; about: string };
  status: ContractStatus;
  days: number;
  steps: SampleStep[];
  /** The newest comes first. */
  extras?: SampleExtra[];
  /** Part of the total that no milestone holds. */
  free?: number;
  awaitsFunding?: boolean;
  /** The staff look at it. */
  isFrozen?: boolean;
}

const OTHERS: readonly SampleContract[] = [
  {
    project: 'soap seo articles',
    status: 'active',
    days: 10,
    steps: [
      ['أول عشرة أوصاف', 'للاتفاق على الأسلوب.', 40000, 'paid'],
      ['خمسة عشر وصفاً', 'الكريمات والزيوت.', 60000, 'submitted'],
      ['الباقي ومراجعة عامة', 'خمسة عشر وصفاً وتوحيد المصطلحات.', 60000, 'new'],
    ],
  },
  {
    project: 'old website',
    status: 'active',
    days: 24,
    steps: [
      ['تنظيف الفهرس', 'توحيد أسماء المؤلفين ودور النشر.', 200000, 'paid'],
      ['صفحة البحث', 'بحث سريع يتحمل أخطاء الكتابة.', 330000, 'in_work'],
      ['الطلبات والتسليم', 'سلة وطلبات ولوحة للموظفين.', 250000, 'new'],
    ],
  },
  {
    project: 'soap stand',
    status: 'completed',
    days: 75,
    steps: [['التصميم وقائمة المواد', 'رسوم ثلاثية الأبعاد وقائمة كاملة.', 290000, 'paid']],
  },
  {
    project: 'portfolio texts',
    status: 'active',
    days: 1,
    steps: [['عشرون قصة', 'بالعربية والإنكليزية.', 120000, 'new']],
    awaitsFunding: true,
  },
  {
    project: 'parts website',
    status: 'disputed',
    days: 30,
    steps: [
      ['قراءة الملف', 'تحديث الكميات كل ساعة.', 180000, 'disputed'],
      ['التنبيهات', 'رسالة عند تأخر الملف.', 120000, 'new'],
    ],
  },
  {
    project: 'sweets website',
    status: 'cancelled',
    days: 60,
    steps: [['الصفحة كاملة', 'مع لوحة الأصناف.', 140000, 'refunded']],
  },
];

const between = (title: string, about: string) => ({
  client: 'sara_jubouri',
  freelancer: 'ali_saadi',
  title,
  about,
});

/** The sample buyer and the sample seller, with something in every state. */
const OURS: readonly SampleContract[] = [
  {
    project: 'shop app',
    between: between(
      'تطبيق الهاتف لمتجر «بيت الريحان»',
      'تطبيق بسيط لأندرويد يعرض المنتجات ويستقبل الطلبات من زبائن المتجر.',
    ),
    status: 'active',
    days: 40,
    free: 40000,
    steps: [
      ['تصميم الشاشات', 'ست شاشات بالعربية، فاتحة وداكنة.', 150000, 'paid'],
      ['قائمة المنتجات', 'بحث وتصفية، وصور تفتح بسرعة على خط بطيء.', 200000, 'submitted'],
      ['السلة والطلب', 'حفظ السلة وإرسال الطلب إلى لوحة المتجر.', 180000, 'sent_back'],
      ['الإشعارات', 'إشعار عند تأكيد الطلب وعند خروجه للتوصيل.', 90000, 'in_work', { dueIn: -9 }],
      ['بطاقات الولاء', 'ختم لكل طلب، وهدية بعد عشرة أختام.', 110000, 'funded', { dueIn: 12 }],
      ['خريطة التوصيل', 'يختار الزبون موقعه على الخريطة.', 75000, 'being_paid'],
      ['الدفع داخل التطبيق', 'ربط كي كارد وزين كاش.', 160000, 'disputed'],
      ['نسخة الآيباد', 'الشاشات نفسها على شاشة أعرض.', 95000, 'refunded'],
      [
        'Store listing',
        'Texts and pictures for the app store, in Arabic and English.',
        45000,
        'new',
      ],
      ['قسم الهدايا', 'تغليف وبطاقة تهنئة.', 60000, 'new'],
    ],
    extras: [
      {
        title: 'ربط التطبيق ببرنامج المخزن',
        amount: 120000,
        status: 'pending',
        description: 'تتغير الكميات في التطبيق عند البيع في المحل.',
      },
      { title: 'Weekly sales report by e-mail', amount: 35000, status: 'pending' },
      { title: 'قسم الهدايا', amount: 60000, status: 'accepted', proposed_by_role: 'client' },
      { title: 'Store listing', amount: 45000, status: 'accepted' },
      {
        title: 'نسخة الآيفون',
        amount: 400000,
        status: 'declined',
        decline_reason: 'نبدأ بأندرويد، ونعود إليها في الصيف.',
      },
      { title: 'لعبة للأطفال', amount: 80000, status: 'withdrawn' },
    ],
  },
  {
    project: 'wholesale page',
    between: between(
      'صفحة طلبات الجملة',
      'صفحة لأصحاب المحلات الذين يشترون بالجملة، بأسعار تتغير مع الكمية.',
    ),
    status: 'active',
    days: 30,
    steps: [
      ['جدول الأسعار', 'سعر لكل كمية، يُحدَّث من ملف.', 130000, 'paid'],
      ['نموذج الطلب', 'يُرسل إلى واتساب المتجر وإلى لوحته.', 140000, 'in_work', { dueIn: -10 }],
    ],
  },
  {
    project: 'season banners',
    between: between('Banners for the spring season', 'Twelve banners that the shop can change.'),
    status: 'active',
    days: 21,
    steps: [
      ['Six banners', 'For the home page and the app.', 85000, 'in_work', { dueIn: -2.5 }],
      ['Six more', 'For social pages.', 85000, 'new'],
    ],
  },
  {
    project: 'courier link',
    between: between('ربط المتجر بشركة التوصيل', 'رقم تتبّع لكل طلب يصل إلى الزبون برسالة.'),
    status: 'active',
    days: 26,
    steps: [['الربط كاملاً', 'مع تجربة على عشرين طلباً.', 170000, 'in_work', { dueIn: -12 }]],
    isFrozen: true,
  },
  {
    project: 'gift lists',
    between: between('قوائم الهدايا للمناسبات', 'يصنع الزبون قائمة ويشاركها مع أهله وأصدقائه.'),
    status: 'active',
    days: 12,
    steps: [['القائمة ورابط المشاركة', 'إضافة وحذف وترتيب، ورابط واحد للجميع.', 125000, 'new']],
    awaitsFunding: true,
  },
  {
    project: 'photo page',
    between: between('معرض صور المنتجات', 'صفحة واحدة بكل الصور، مع تكبير سريع.'),
    status: 'completed',
    days: 55,
    steps: [
      ['الصفحة', 'ترتيب الصور بحسب المجموعة.', 70000, 'paid'],
      ['التكبير والمشاركة', 'تكبير باللمس ورابط لكل صورة.', 50000, 'paid'],
    ],
  },
];

export const CONTRACT_STORIES: readonly SampleContract[] = [...OTHERS, ...OURS];
/** Told again and again where somebody needs many contracts. */
export const REPEATABLE_STORIES = OURS;
