import { promotions } from '../listings/promotions';
import { type ServiceRow, services } from '../marketplace';
import { DAY_MS, idFor, type World } from '../world';
import type { SampleListing } from './listings/listing';
import { serviceFrom } from './services';

/** Services of seller@nuvel.test in every state of moderation. Buyers see the live and the paused ones. */
const OWN: Record<string, Omit<SampleListing, 'by' | 'orders' | 'reviews'>> = {
  draft: {
    slug: 'restaurant-booking-page',
    part: 'web-development',
    title: 'صفحة حجز طاولات لمطعمك',
    about: 'صفحة بسيطة يحجز منها الزبون طاولته ويصلك تأكيد على الهاتف.',
    tags: ['حجز', 'مطعم'],
    packages: [['الأساسية', 'صفحة حجز واحدة مع رسالة تأكيد.', 90000, 5, 2]],
  },
  inReview: {
    slug: 'delivery-tracking-map',
    part: 'web-development',
    scene: 'mobile-apps',
    title: 'خريطة تتبّع لمندوبي التوصيل',
    about: `يرى الزبون أين وصل طلبه على خريطة مباشرة، وترى أنت كل المندوبين في صفحة واحدة. يعمل التتبع من هاتف المندوب نفسه بلا أجهزة إضافية، ولا يستهلك البطارية لأنه يرسل الموقع عند الحركة فقط.

أركّب النظام وأجرّبه معك ليومين كاملين قبل التسليم.`,
    tags: ['توصيل', 'خريطة', 'تتبع', 'مندوب'],
    packages: [
      ['٥ مندوبين', 'خريطة لخمسة مندوبين مع رابط للزبون.', 220000, 9, 2],
      ['٣٠ مندوباً', 'ثلاثون مندوباً وتقارير يومية بالمسافات.', 480000, 16, 3],
    ],
  },
  firstEdits: {
    slug: 'clinic-appointments-system',
    part: 'web-development',
    scene: 'business',
    title: 'نظام مواعيد للعيادات',
    about: `ينظّم مواعيد عيادتك ويذكّر المراجعين برسالة قبل الموعد بيوم، فتقل المواعيد الفائتة إلى النصف. تعمل عليه السكرتيرة من الحاسوب، ويراه الطبيب على هاتفه أينما كان.

أنقل إليه سجل المراجعين من دفترك أو من ملف إكسل.`,
    tags: ['عيادة', 'مواعيد', 'طبيب'],
    packages: [['عيادة واحدة', 'نظام لطبيب واحد مع رسائل تذكير.', 250000, 10, 2]],
  },
  lastEdits: {
    slug: 'school-grades-portal',
    part: 'web-development',
    scene: 'education-training',
    title: 'بوابة درجات للمدارس الأهلية',
    about: `يدخل المعلم الدرجات مرة واحدة، ويراها ولي الأمر في حسابه مع ملاحظات المعلم والغياب. تُطبع الشهادات بضغطة زر وبالشكل المعتمد لدى المدرسة.

أدرّب الكادر في جلستين، وأبقى متاحاً طوال أول امتحان شهري.`,
    tags: ['مدرسة', 'درجات', 'شهادات'],
    packages: [['مدرسة واحدة', 'حتى ٥٠٠ طالب مع طباعة الشهادات.', 700000, 20, 3]],
  },
  rejected: {
    slug: 'followers-for-your-page',
    part: 'web-development',
    scene: 'social-management',
    title: 'زيادة متابعين لصفحتك خلال يوم',
    about: `أضيف آلاف المتابعين إلى صفحتك خلال أربع وعشرين ساعة من بدء الطلب، لكل الصفحات ولكل أنواع الحسابات، مع ضمان عدم النقصان لمدة شهر كامل من تاريخ التسليم.`,
    tags: ['متابعين'],
    packages: [['ألف متابع', 'ألف متابع خلال يوم واحد فقط.', 10000, 1, 0]],
  },
  archived: {
    slug: 'flash-banners',
    oldPictures: true,
    part: 'web-development',
    scene: 'digital-marketing',
    title: 'بنرات إعلانية متحركة للمواقع القديمة',
    about: `أصمم بنرات متحركة خفيفة تعمل في المواقع القديمة والجديدة بالمقاسات المعروفة كلها، وأسلّمها مع كود جاهز للنسخ واللصق في موقعك من دون الحاجة إلى مبرمج.`,
    tags: ['بنر', 'إعلان'],
    packages: [['بنر واحد', 'بنر متحرك واحد بثلاثة مقاسات.', 15000, 2, 1]],
  },
  overdue: {
    slug: 'school-bus-messages',
    part: 'web-development',
    scene: 'chatbots',
    title: 'رسائل وصول باص المدرسة لأولياء الأمور',
    about: `يصل ولي الأمر إشعار عندما يقترب باص المدرسة من البيت، وآخر عندما يصل الطالب إلى المدرسة. يعمل من هاتف السائق، ولا يحتاج إلى تركيب أي جهاز داخل الباص.`,
    tags: ['مدرسة', 'باص', 'إشعارات'],
    packages: [['باص واحد', 'نظام لباص واحد حتى ثلاثين طالباً.', 120000, 7, 2]],
  },
  paused: {
    slug: 'custom-website-theme',
    part: 'web-development',
    scene: 'design-creative',
    title: 'قالب ووردبريس عربي مصمم خصيصاً لك',
    about: `قالب خفيف مكتوب من الصفر لموقعك وحده، يدعم العربية والكتابة من اليمين في كل تفصيلة، ويحصل على درجة عالية في اختبارات السرعة. تستطيع تغيير الألوان والصور بنفسك من لوحة التحكم.

الخدمة موقوفة حالياً حتى أنهي مشروعاً كبيراً.`,
    tags: ['ووردبريس', 'قالب', 'wordpress theme'],
    packages: [
      ['قالب واحد', 'قالب بثلاث صفحات رئيسية ومدونة.', 300000, 14, 3],
      ['قالب ومتجر', 'القالب مع صفحات متجر كاملة.', 520000, 21, 4],
    ],
  },
  editInReview: {
    slug: 'speed-up-your-website',
    part: 'support-servers',
    title: 'تسريع موقعك إلى أقل من ثانيتين',
    about: `أقيس سرعة موقعك من داخل العراق لا من خارجه، ثم أضغط الصور وأرتب الملفات وأفعّل التخزين المؤقت. تستلم جدولاً بالأرقام قبل العمل وبعده لكل صفحة مهمة، وإن لم يتحسن الموقع بوضوح أعيد لك المبلغ.`,
    tags: ['سرعة الموقع', 'تسريع', 'website speed', 'أداء'],
    packages: [
      ['موقع صغير', 'حتى عشر صفحات مع تقرير الأرقام.', 45000, 3, 1],
      ['متجر', 'متجر كامل مع ضغط كل صور المنتجات.', 110000, 6, 2],
    ],
  },
  editNeedsChanges: {
    slug: 'payment-gateway-connection',
    part: 'online-stores',
    title: 'ربط متجرك بالدفع بالبطاقة والمحافظ',
    about: `أربط متجرك الحالي ببوابات الدفع المحلية، وأختبر كل حالة قبل الإطلاق: دفع ناجح، بطاقة مرفوضة، انقطاع إنترنت في منتصف العملية. لا يضيع طلب ولا يُسجَّل مبلغ مرتين.

أساعدك أيضاً في أوراق التقديم لدى شركة الدفع.`,
    tags: ['دفع إلكتروني', 'بوابة دفع', 'payment', 'متجر'],
    packages: [
      ['بوابة واحدة', 'ربط بوابة دفع واحدة مع اختبارها.', 130000, 6, 2],
      ['ثلاث بوابات', 'ثلاث بوابات مع لوحة لمتابعة الدفعات.', 280000, 12, 3],
    ],
  },
};

/** One runs with a renewal behind it; the other waits until its service is back. */
function addPromotions(world: World): void {
  const days = (count: number) => world.iso(count * DAY_MS);
  const samples: [slug: string, from: number, to: number, stopped: number | null, views: number][] =
    [
      ['company-website-arabic-english', -12, 18, null, 1840],
      ['company-website-arabic-english', 18, 48, null, 0],
      ['custom-website-theme', -20, 10, -6, 312],
    ];
  for (const [slug, from, to, stopped, views_before] of samples)
    promotions(world).add({
      id: idFor(`promotions/${slug}/${from}`),
      service_id: idFor(`services/${slug}`),
      starts_at: days(from),
      ends_at: days(to),
      stopped_at: stopped === null ? null : days(stopped),
      views_before,
    });
}

export function addOwnServices(world: World): void {
  const ago = (days: number) => world.iso(-days * DAY_MS);
  const ahead = (days: number) => world.iso(days * DAY_MS);
  const unpublished = { published_at: null };

  const changes: Record<keyof typeof OWN, Partial<ServiceRow>> = {
    draft: { ...unpublished, status: 'draft', images: [], updated_at: ago(6) },
    inReview: {
      ...unpublished,
      status: 'pending_review',
      updated_at: ago(0.3),
      submitted_for_review_at: ago(0.3),
    },
    firstEdits: {
      ...unpublished,
      status: 'needs_revision',
      revision_round: 1,
      revision_note:
        'اذكر في وصف الباقة ما الذي يحدث لبيانات المراجعين، وأضف صورة للشاشة الرئيسية.',
      revision_due_at: ahead(6),
      review_history: [
        {
          event: 'edits_requested',
          at: ago(1),
          note: 'اذكر في وصف الباقة ما الذي يحدث لبيانات المراجعين، وأضف صورة للشاشة الرئيسية.',
        },
      ],
    },
    lastEdits: {
      ...unpublished,
      status: 'needs_revision',
      revision_round: 3,
      revision_note: 'ما زال السعر في الوصف يختلف عن سعر الباقة. اجعلهما متطابقين.',
      revision_due_at: ahead(2),
      review_history: [
        { event: 'edits_requested', at: ago(15), note: 'أضف صوراً من النظام نفسه، لا صوراً عامة.' },
        { event: 'edits_requested', at: ago(8), note: 'السعر في الوصف لا يطابق سعر الباقة.' },
        { event: 'category_moved', at: ago(7) },
        {
          event: 'edits_requested',
          at: ago(1),
          note: 'ما زال السعر في الوصف يختلف عن سعر الباقة. اجعلهما متطابقين.',
        },
      ],
    },
    rejected: {
      ...unpublished,
      status: 'rejected',
      rejection_reason: 'بيع المتابعين الوهميين مخالف لسياسة المنصة.',
    },
    archived: { status: 'archived', completed_orders_count: 4, orders_count: 4 },
    overdue: {
      ...unpublished,
      status: 'archived',
      revision_round: 2,
      revision_note: 'أضف موافقة ولي الأمر على مشاركة موقع الطالب.',
      revision_due_at: ago(3),
      revision_archived_at: ago(3),
      review_history: [
        { event: 'edits_requested', at: ago(20), note: 'وضّح من يرى موقع الطالب.' },
        {
          event: 'edits_requested',
          at: ago(10),
          note: 'أضف موافقة ولي الأمر على مشاركة موقع الطالب.',
        },
      ],
    },
    paused: { status: 'paused', completed_orders_count: 12, orders_count: 12 },
    editInReview: {
      completed_orders_count: 17,
      orders_count: 18,
      pending_edit: { state: 'in_review', submitted_at: ago(0.2) },
      proposed: { title: 'تسريع موقعك أو متجرك إلى أقل من ثانيتين' },
    },
    editNeedsChanges: {
      completed_orders_count: 8,
      orders_count: 8,
      pending_edit: {
        state: 'needs_edits',
        round: 2,
        note: 'العنوان الجديد يذكر شركات لم تُربط بعد. اذكر المتوفر منها فقط.',
        due_at: ahead(4),
        submitted_at: ago(3),
      },
      proposed: { title: 'ربط متجرك بكل بوابات الدفع والمحافظ في العراق' },
    },
  };

  for (const [state, listing] of Object.entries(OWN))
    services(world).add(
      serviceFrom(
        world,
        { ...listing, by: 'ali_saadi', orders: 0, reviews: 0, age: 24 },
        changes[state],
      ),
    );
  addPromotions(world);
}
