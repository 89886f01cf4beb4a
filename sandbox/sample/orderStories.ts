/** The orders that the sample people are busy with. */
import type { OrderStatus } from '@/core/records/orders';
import type { DisputeRow, OrderRow } from '../marketplace';

export interface SampleOrder {
  /** Names the order: its id and its reference come from it. */
  name: string;
  buyer: string;
  service: string;
  /** 0 basic, 1 standard, 2 premium. */
  tier?: number;
  status: OrderStatus;
  /** Placed so many days ago. */
  days: number;
  /** The due date lies so many days ahead; behind when negative. */
  dueIn?: number;
  answers?: string[];
  /** What the seller wrote; a list when the work went back and forth. */
  delivery?: string | string[];
  /** Places in the service's add-ons. */
  extras?: number[];
  /** Never paid, whatever became of it. */
  unpaid?: true;
  dispute?: Partial<DisputeRow>;
  /** Staff have been looking at it for so many days. */
  frozenFor?: number;
  /** The seller asked for so many more days. */
  moreDays?: number;
  change?: Partial<OrderRow>;
  /** Stars that the buyer gave, and the seller. */
  stars?: [number, number?];
  talk?: [who: 'buyer' | 'seller', text: string][];
}

export const SAMPLE_ORDERS: readonly SampleOrder[] = [
  {
    name: 'soap shop',
    buyer: 'sara_jubouri',
    service: 'online-store-full-setup',
    status: 'in_progress',
    days: 4,
    dueIn: 8,
    answers: ['صابون طبيعي وزيوت، نحو ٣٥ منتجاً.', 'لا، نبدأ من الصفر.'],
    talk: [
      ['seller', 'بدأت بالأقسام والسلة. أرسل لك رابط التجربة غداً مساءً.'],
      ['buyer', 'ممتاز! صور المنتجات الباقية تصلك اليوم.'],
    ],
  },
  {
    name: 'soap labels',
    buyer: 'sara_jubouri',
    service: 'product-packaging-design',
    tier: 1,
    status: 'delivered',
    days: 9,
    dueIn: -1,
    answers: ['علبة ٨×٦×٣ سم، والملف مرفق.', 'زيت زيتون، زيت غار، ماء.'],
    delivery: 'العلبة بكل أوجهها مع عرض ثلاثي الأبعاد. جرّبت لونين للغطاء، وأرجّح الأخضر.',
    talk: [['seller', 'سلّمت العمل، وأنتظر رأيك باللون.']],
  },
  {
    name: 'opening reel',
    buyer: 'sara_jubouri',
    service: 'reels-editing-pack',
    status: 'pending_requirements',
    days: 0.2,
  },
  {
    name: 'shop photos',
    buyer: 'sara_jubouri',
    service: 'product-photography-baghdad',
    status: 'revision_requested',
    days: 7,
    dueIn: 1,
    answers: ['خمسة أنواع صابون.', 'أمثلة مرفقة.'],
    delivery: 'عشر صور على خلفية بيضاء.',
    change: { revisions_remaining: 0 },
    talk: [['buyer', 'الصور جميلة، لكن الصورة الرابعة تبدو أغمق من الباقي.']],
  },
  {
    name: 'menu for the market stand',
    buyer: 'sara_jubouri',
    service: 'restaurant-menu-design',
    status: 'completed',
    days: 40,
    answers: ['قائمة الأسعار مرفقة.', 'أخضر وبيج.'],
    delivery: 'النسختان جاهزتان للطباعة والهاتف.',
    stars: [5, 5],
  },
  {
    name: 'product texts',
    buyer: 'sara_jubouri',
    service: 'website-articles-arabic',
    status: 'completed',
    days: 12,
    answers: ['متجر صابون طبيعي.', 'نساء بين ٢٥ و٤٥ سنة.'],
    delivery: 'المقال مع ثلاثة عناوين بديلة.',
  },
  {
    name: 'late advert',
    buyer: 'sara_jubouri',
    service: 'explainer-animation-minute',
    status: 'cancelled',
    days: 60,
    change: { cancellation_reason: 'Mutually cancelled (requested by freelancer): تأخر التصوير' },
  },
  {
    name: 'disputed ads',
    buyer: 'sara_jubouri',
    service: 'paid-ads-campaign-setup',
    status: 'disputed',
    days: 20,
    dueIn: -6,
    answers: ['صابون الغار، ٥٠٠٠ دينار.', '١٥ ألف يومياً.'],
    delivery: 'الحملة انتهت والتقرير مرفق.',
  },
  {
    name: 'brand translation',
    buyer: 'maryam_hussein',
    service: 'arabic-english-translation',
    tier: 1,
    status: 'pending',
    days: 0.1,
    change: { payment_provider: 'zain_cash' },
  },
  {
    name: 'portfolio site',
    buyer: 'maryam_hussein',
    service: 'company-website-arabic-english',
    status: 'in_progress',
    days: 8,
    dueIn: -1,
    answers: ['تصميم هويات.', 'الشعار مرفق.'],
    talk: [['seller', 'أعتذر، تأخرت يوماً بسبب الاستضافة. أسلّم الليلة.']],
  },
  {
    name: 'logo motion',
    buyer: 'maryam_hussein',
    service: 'logo-animation-intro',
    status: 'completed',
    days: 90,
    answers: ['الملف مرفق.'],
    delivery: 'Three versions, one of them transparent.',
    stars: [5, 5],
  },
  {
    name: 'bookshop logo',
    buyer: 'rafidain_books',
    service: 'arabic-logo-identity',
    tier: 1,
    status: 'in_progress',
    days: 2,
    dueIn: 5,
    answers: ['مكتبة الرافدين، نبيع الكتب المستعملة.', 'أمثلة مرفقة.'],
    talk: [['buyer', 'نحب أن يظهر في الشعار شكل كتاب مفتوح، إن أمكن.']],
  },
  {
    name: 'wedding card',
    buyer: 'hussein_taie',
    service: 'wedding-invitation-card',
    status: 'delivered',
    days: 4,
    dueIn: 0.3,
    answers: ['حسين ونبأ، الخميس ١١ شباط، قاعة النخيل.'],
    delivery: 'الدعوة بثلاثة ألوان، اختر ما يناسبك.',
  },
  {
    name: 'café identity',
    buyer: 'karwan_aziz',
    service: 'arabic-logo-identity',
    status: 'completed',
    days: 50,
    answers: ['Café Karwan', 'Attached'],
    delivery: 'الشعار بكل الصيغ مع دليل الألوان.',
    stars: [5, 4],
  },
  {
    name: 'pharmacy site',
    buyer: 'karwan_aziz',
    service: 'company-website-arabic-english',
    tier: 1,
    status: 'pending_requirements',
    days: 1,
  },
  {
    name: 'spare parts shop',
    buyer: 'hussein_taie',
    service: 'online-store-full-setup',
    status: 'revision_requested',
    days: 16,
    dueIn: 2,
    answers: ['قطع غيار، ٥٠ منتجاً.', 'لا.'],
    delivery: 'المتجر يعمل على الرابط المؤقت.',
    change: { revisions_remaining: 1 },
    talk: [['buyer', 'أرجو تكبير خط الأسعار، وإضافة رقم القطعة تحت كل صورة.']],
  },
  {
    name: 'book shop online',
    buyer: 'rafidain_books',
    service: 'online-store-full-setup',
    status: 'delivered',
    days: 13,
    dueIn: 0.5,
    answers: ['كتب مستعملة.', 'لا.'],
    delivery: 'المتجر جاهز، وكلمات المرور في الملف المرفق.',
  },
  {
    name: 'search check',
    buyer: 'abeer_naji',
    service: 'seo-audit-arabic-site',
    status: 'completed',
    days: 33,
    answers: ['abeer-sweets.example', 'حلويات ميسان'],
    delivery: 'التقرير من عشرين نقطة مرتبة بحسب الأهمية.',
    stars: [4, 5],
  },
  {
    name: 'school site',
    buyer: 'abeer_naji',
    service: 'company-website-arabic-english',
    status: 'cancelled',
    days: 70,
    change: { cancellation_reason: 'Auto-cancel: no requirements within 7 days' },
  },
  {
    name: 'gift shop',
    buyer: 'hussein_taie',
    service: 'seo-audit-arabic-site',
    status: 'disputed',
    days: 25,
    dueIn: -15,
    answers: ['gifts.example', 'هدايا البصرة'],
    delivery: 'التقرير الكامل.',
  },
  {
    name: 'honey label',
    buyer: 'abeer_naji',
    service: 'arabic-logo-identity',
    status: 'revision_requested',
    days: 11,
    dueIn: 1,
    answers: ['عسل ميسان، من مناحل العائلة.', 'أمثلة مرفقة.'],
    delivery: 'ثلاث أفكار أولية، الثانية هي الأقرب إلى ما وصفت.',
    change: { revisions_remaining: 1 },
    talk: [['buyer', 'أعجبتني الفكرة الثانية، وأتمنى أن تصبح النحلة أصغر.']],
  },
  {
    name: 'graduation card',
    buyer: 'hussein_taie',
    service: 'wedding-invitation-card',
    tier: 1,
    status: 'pending_requirements',
    days: 0.5,
  },
  {
    name: 'gym identity',
    buyer: 'karwan_aziz',
    service: 'arabic-logo-identity',
    tier: 2,
    status: 'disputed',
    days: 30,
    dueIn: -9,
    answers: ['Zagros Gym', 'Attached'],
    delivery: 'الهوية كاملة مع دليل الاستخدام.',
  },
  {
    name: 'old invitation',
    buyer: 'rafidain_books',
    service: 'wedding-invitation-card',
    status: 'cancelled',
    days: 100,
    change: { cancellation_reason: 'Mutually cancelled (requested by client): تأجل الموعد' },
  },
  {
    name: 'brand film',
    buyer: 'maryam_hussein',
    service: 'event-highlights-video',
    status: 'delivered',
    days: 3,
    dueIn: -0.5,
    answers: ['الرابط مرفق.', 'فريق العمل والضيوف.'],
    delivery: 'Two minutes, with names in Arabic and English.',
  },
];
