import type { OrderStatus } from '@/core/records/orders';
import { addMessage, openThread } from '../conversations';
import { type OrderRow, orders, reviews, services } from '../marketplace';
import { addNotification, type Notice } from '../notifications';
import { type Account, DAY_MS, HOUR_MS, idFor, MINUTE_MS, type World } from '../world';
import { sampler } from './people';
import { BUYER_COMMENTS } from './reviewTexts';

interface SampleOrder {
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
  delivery?: string;
  change?: Partial<OrderRow>;
  /** Stars that the buyer gave, and the seller. */
  stars?: [number, number?];
  talk?: [who: 'buyer' | 'seller', text: string][];
}

const SAMPLE_ORDERS: readonly SampleOrder[] = [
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
    change: { cancellation_reason: 'اتفق الطرفان على الإلغاء. / Both sides agreed to cancel.' },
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
    change: {
      cancellation_reason:
        'أُلغي لعدم إرسال المتطلبات. / Cancelled because no requirements were sent.',
    },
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
    change: { cancellation_reason: 'اتفق الطرفان على الإلغاء. / Both sides agreed to cancel.' },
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

const WORKING: readonly OrderStatus[] = [
  'in_progress',
  'revision_requested',
  'delivered',
  'completed',
  'disputed',
];

/** What the two people are told about an order in each state. */
const NOTICES: Partial<Record<OrderStatus, Notice & { to: 'buyer' | 'seller' }>> = {
  delivered: {
    to: 'buyer',
    type: 'order_delivered',
    title: ['سلّم البائع طلبك', 'Your order was delivered'],
    message: [
      'راجع التسليم واقبله أو اطلب تعديلاً.',
      'Look at the work, then accept it or ask for a revision.',
    ],
  },
  revision_requested: {
    to: 'seller',
    type: 'order_revision_requested',
    title: ['طلب المشتري تعديلاً', 'The buyer asked for a revision'],
    message: ['اقرأ الملاحظة وابدأ بالتعديل.', 'Read the note and start with the changes.'],
  },
  pending_requirements: {
    to: 'buyer',
    type: 'order_requirements_pending',
    title: ['البائع ينتظر تفاصيلك', 'The seller waits for your details'],
    message: [
      'أجب عن الأسئلة حتى يبدأ العمل على طلبك.',
      'Answer the questions so that the work can start.',
    ],
  },
  in_progress: {
    to: 'seller',
    type: 'order_placed',
    title: ['لديك طلب جديد', 'You have a new order'],
    message: ['وصلت المتطلبات، ويمكنك البدء الآن.', 'The requirements are in: you can start.'],
  },
};

export const publicRef = (name: string) =>
  `NVL-${idFor(`reference/${name}`).slice(0, 8).toUpperCase()}`;

export function addSampleOrders(world: World): void {
  const person = sampler(world);
  for (const sample of SAMPLE_ORDERS) {
    const order = orderFrom(world, sample, person(sample.buyer));
    orders(world).add(order);
    if (sample.status !== 'pending') addOrderTalk(world, order, sample);
    if (sample.stars) addOrderReviews(world, order, sample.stars);
    const notice = NOTICES[sample.status];
    if (notice)
      addNotification(world, notice.to === 'buyer' ? order.client_id : order.freelancer_id, {
        ...notice,
        link_type: 'service_order',
        link_id: order.id,
        created_at: order.updated_at,
        is_read: sample.days > 5,
      });
  }
}

function orderFrom(world: World, sample: SampleOrder, buyer: Account): OrderRow {
  const service = services(world).named(sample.service);
  const bought = service?.packages[sample.tier ?? 0];
  if (!service || !bought) throw new Error(`No sample service is called ${sample.service}`);
  const placed = -sample.days * DAY_MS;
  const isWorking = WORKING.includes(sample.status);
  const isPaid = sample.status !== 'pending';
  const delivered = sample.delivery ? world.iso(placed * 0.25) : null;
  const id = idFor(`orders/${sample.name}`);
  return {
    id,
    public_ref: publicRef(sample.name),
    status: sample.status,
    client_id: buyer.id,
    freelancer_id: service.freelancer_id,
    service_id: service.id,
    package_id: bought.id,
    price_paid: bought.price,
    payment_provider: 'qi_card',
    pay_by: isPaid ? null : world.iso(placed + DAY_MS),
    can_pay: !isPaid,
    addons: [],
    delivery_days: bought.delivery_days,
    revisions_remaining: bought.revisions,
    due_date: isWorking ? world.iso((sample.dueIn ?? sample.days * -0.2) * DAY_MS) : null,
    delivered_at: delivered,
    completed_at: sample.status === 'completed' ? world.iso(placed * 0.2) : null,
    created_at: world.iso(placed),
    updated_at: delivered ?? world.iso(placed * 0.6),
    requirements: null,
    requirement_answers: sample.answers
      ? service.requirement_questions.map(({ question }, i) => ({
          question,
          answer: sample.answers?.[i] ?? '',
          files: [],
        }))
      : null,
    requirements_submitted_at: sample.answers ? world.iso(placed * 0.95) : null,
    brief_open: sample.status === 'pending_requirements',
    frozen_at: null,
    cancellation_requested_by: null,
    cancellation_request_reason: null,
    cancellation_reason: null,
    has_tipped: false,
    deliveries:
      delivered && sample.delivery
        ? [
            {
              id: idFor(`deliveries/${sample.name}`),
              revision_number: 0,
              created_at: delivered,
              message: sample.delivery,
              files: service.images.slice(0, 1),
            },
          ]
        : [],
    ...sample.change,
  };
}

/** The order's own thread: what happened, then what the two said. */
function addOrderTalk(world: World, order: OrderRow, sample: SampleOrder): void {
  const thread = openThread(
    world,
    'order',
    [order.client_id, order.freelancer_id],
    { order_id: order.id },
    order.created_at,
  );
  const tell = (event: string, created_at: string, params: Record<string, unknown> = {}) =>
    addMessage(world, thread, {
      sender_id: null,
      content: '',
      created_at,
      read_at: created_at,
      attachments: [
        {
          type: 'order_event',
          event,
          params: { order_id: order.id, buyer_id: order.client_id, ...params },
        },
      ],
    });
  const waits = !order.requirements_submitted_at;
  tell('order_started', order.created_at, {
    awaiting_requirements: waits,
    questions: services(world)
      .get(order.service_id)
      ?.requirement_questions.map((one) => one.question),
  });
  if (order.requirements_submitted_at)
    tell('requirements_submitted', order.requirements_submitted_at);
  if (order.delivered_at)
    tell('order_delivered', order.delivered_at, { note: sample.delivery, file_count: 1 });
  if (order.status === 'completed' && order.completed_at)
    tell('order_completed', order.completed_at);

  sample.talk?.forEach(([who, content], i, all) => {
    const at = Date.parse(order.delivered_at ?? order.updated_at) + (i + 1) * 20 * MINUTE_MS;
    const created_at = new Date(Math.min(at, world.now() - MINUTE_MS)).toISOString();
    const isNew = i === all.length - 1 && sample.days < 10;
    addMessage(world, thread, {
      sender_id: who === 'buyer' ? order.client_id : order.freelancer_id,
      content,
      created_at,
      read_at: isNew ? null : created_at,
    });
  });
}

function addOrderReviews(world: World, order: OrderRow, [ofSeller, ofBuyer]: [number, number?]) {
  const doneAt = Date.parse(order.completed_at ?? order.updated_at);
  const at = new Date(doneAt + 3 * HOUR_MS).toISOString();
  const shared = {
    order_id: order.id,
    contract_id: null,
    created_at: at,
    edited_at: null,
    reviewee_response: null,
    responded_at: null,
    visible_at: at,
  };
  reviews(world).add({
    ...shared,
    id: idFor(`reviews/${order.id}/seller`),
    role: 'seller',
    reviewer_id: order.client_id,
    reviewee_id: order.freelancer_id,
    service_id: order.service_id,
    rating: ofSeller,
    comment: ofSeller === 5 ? 'عمل ممتاز وتعامل راقٍ، شكراً جزيلاً.' : 'جيد، مع تأخير بسيط.',
  });
  if (!ofBuyer) return;
  const texts = BUYER_COMMENTS;
  reviews(world).add({
    ...shared,
    id: idFor(`reviews/${order.id}/buyer`),
    role: 'buyer',
    reviewer_id: order.freelancer_id,
    reviewee_id: order.client_id,
    service_id: null,
    rating: ofBuyer,
    comment: texts[order.public_ref.charCodeAt(4) % texts.length] ?? null,
  });
}
