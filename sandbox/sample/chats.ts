import { sendVerification } from '../auth';
import { addMessage, openThread } from '../conversations';
import { services } from '../marketplace';
import { addNotification, type Notice } from '../notifications';
import { addSampleRefund } from '../refundDetails';
import { DAY_MS, HOUR_MS, MINUTE_MS, type World } from '../world';
import { sampler } from './people';

interface Chat {
  /** The one who wrote first; usernames. */
  between: [string, string];
  service?: string;
  /** Who wrote (the place in `between`), how long ago, and what. */
  lines: [0 | 1, number, string][];
  /** The last lines that their reader has not seen yet. */
  unread?: number;
}

const CHATS: readonly Chat[] = [
  {
    between: ['sara_jubouri', 'maryam_hussein'],
    service: 'arabic-logo-identity',
    unread: 2,
    lines: [
      [
        0,
        26 * HOUR_MS,
        'مرحباً مريم، عندي متجر صابون طبيعي اسمه «بيت الريحان» وأحتاج شعاراً بالخط العربي.',
      ],
      [1, 25 * HOUR_MS, 'أهلاً سارة، الاسم جميل! هل تفضلين الخط الديواني أم شيئاً أبسط؟'],
      [0, 24.5 * HOUR_MS, 'أبسط، لأنه سيُطبع على علب صغيرة.'],
      [0, 24.4 * HOUR_MS, 'وهل يشمل السعر ملفات الطباعة؟'],
      [1, 40 * MINUTE_MS, 'نعم، تستلمين ملفات جاهزة للطباعة بكل المقاسات.'],
      [1, 38 * MINUTE_MS, 'أستطيع أن أبدأ غداً إن ناسبك.'],
    ],
  },
  {
    between: ['sara_jubouri', 'ali_saadi'],
    lines: [
      [0, 6 * DAY_MS, 'مرحباً، كم يستغرق متجر إلكتروني بثلاثين منتجاً؟'],
      [1, 6 * DAY_MS - 50 * MINUTE_MS, 'بين أسبوع وعشرة أيام، مع الدفع الإلكتروني والتوصيل.'],
      [0, 5 * DAY_MS, 'ممتاز، سأعود إليك بعد أن أجهّز الصور.'],
    ],
  },
  {
    between: ['karwan_aziz', 'ali_saadi'],
    unread: 1,
    lines: [
      [
        0,
        3 * HOUR_MS,
        'Hi Ali, can you move an old WordPress shop to a faster server without losing orders?',
      ],
      [
        1,
        2.6 * HOUR_MS,
        'Yes, I copy everything first and switch at night. How many orders a day?',
      ],
      [0, 12 * MINUTE_MS, 'Around forty. When could you start?'],
    ],
  },
  {
    between: ['maryam_hussein', 'zahraa_kareem'],
    lines: [
      [0, 2 * DAY_MS, 'زهراء، أحتاج ترجمة دليل هوية من ١٢ صفحة إلى الإنكليزية.'],
      [1, 2 * DAY_MS - HOUR_MS, 'أرسلي الملف وأعطيك الوقت بدقة.'],
    ],
  },
];

/** `from` names who wrote the message that a notice is about. */
const NOTICES: readonly (Notice & { to: string; from?: string; ago: number })[] = [
  {
    to: 'sara_jubouri',
    from: 'maryam_hussein',
    ago: 38 * MINUTE_MS,
    type: 'new_message',
    title: ['رسالة جديدة من مريم', 'New message from Maryam'],
    message: ['أستطيع أن أبدأ غداً إن ناسبك.', 'I can start tomorrow if that suits you.'],
  },
  {
    to: 'sara_jubouri',
    ago: 3 * DAY_MS,
    is_read: true,
    type: 'system_alert',
    title: ['أهلاً بك في نوفيل', 'Welcome to Nuvel'],
    message: [
      'أموالك تبقى في الضمان حتى تستلم العمل وتوافق عليه.',
      'Your money stays in escrow until you have received the work and approved it.',
    ],
  },
  {
    to: 'ali_saadi',
    from: 'karwan_aziz',
    ago: 12 * MINUTE_MS,
    type: 'new_message',
    title: ['رسالة جديدة من Karwan', 'New message from Karwan'],
    message: ['Around forty. When could you start?', 'Around forty. When could you start?'],
  },
  {
    to: 'ali_saadi',
    ago: 2 * DAY_MS,
    type: 'seller_level_upgraded',
    title: ['وصلت إلى المستوى الثاني', 'You reached level 2'],
    message: ['خدماتك تظهر الآن أعلى في البحث.', 'Your services now rank higher in search.'],
  },
  {
    to: 'maryam_hussein',
    ago: 5 * HOUR_MS,
    type: 'review_received',
    title: ['تقييم جديد', 'New review'],
    message: ['حصلت على خمس نجوم.', 'You received five stars.'],
  },
];

/** First contacts, a question to support, and what the people were told lately, by mail too. */
export function addSampleChats(world: World): void {
  const person = sampler(world);
  const chatIds: string[] = [];
  for (const { between, service, lines, unread = 0 } of CHATS) {
    const members = between.map((name) => person(name).id);
    const thread = openThread(
      world,
      'user',
      members,
      { service_id: service ? (services(world).named(service)?.id ?? null) : null },
      world.iso(-(lines[0]?.[1] ?? 0)),
    );
    chatIds.push(thread.id);
    lines.forEach(([writer, ago, content], index) => {
      const isRead = index < lines.length - unread;
      addMessage(world, thread, {
        content,
        sender_id: members[writer] ?? null,
        created_at: world.iso(-ago),
        read_at: isRead ? world.iso(-ago + MINUTE_MS) : null,
      });
    });
  }

  sendVerification(world, person('new_member'));

  const asked = world.iso(-4 * HOUR_MS);
  const customer = person('sara_jubouri');
  const support = openThread(
    world,
    'support',
    [customer.id],
    { support_category: 'payment' },
    asked,
  );
  addMessage(world, support, {
    sender_id: customer.id,
    content: 'دفعت بالبطاقة ولم يظهر الإيصال. أين أجده؟',
    created_at: asked,
  });

  for (const { to, from, ago, ...notice } of NOTICES) {
    const chat = CHATS.findIndex(
      ({ between }) => between.includes(to) && between.includes(from ?? ''),
    );
    addNotification(world, person(to).id, {
      ...notice,
      ...(from && { link_type: 'conversation', link_id: chatIds[chat] }),
      created_at: world.iso(-ago),
    });
  }
  addSampleRefund(world);
}
