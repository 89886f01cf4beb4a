import { portraitPath } from '../pictures';
import {
  type Account,
  accounts,
  DAY_MS,
  HOUR_MS,
  MINUTE_MS,
  newAccount,
  type World,
} from '../world';
import type { Look } from './portraits';
import { dice } from './randomness';

/** The authenticator secret of twostep@nuvel.test. */
const SAMPLE_TOTP_SECRET = 'JBSWY3DPEHPK3PXPJBSWY3DPEHPK3PXP';

interface Seller {
  /** The username; the e-mail address too, unless `email` says otherwise. */
  name: string;
  email?: string;
  first: string;
  last: string;
  look: Look;
  city: string;
  title: string;
  bio: string;
  skills: string[];
  level: 'new_seller' | 'level_1' | 'level_2' | 'top_rated';
  experience: 'entry' | 'intermediate' | 'expert';
  /** Null: never answered a first message yet. */
  repliesInHours: number | null;
  completion: number;
  /** Online, or how long ago they were last seen. */
  seen: 'online' | number;
  memberForDays: number;
  more?: Partial<Account>;
}

const SELLERS: readonly Seller[] = [
  {
    name: 'ali_saadi',
    email: 'seller@nuvel.test',
    first: 'علي',
    last: 'الساعدي',
    look: 'beard',
    city: 'Baghdad',
    title: 'مطوّر مواقع ومتاجر إلكترونية',
    bio: 'أبني مواقع ومتاجر سريعة تعمل على كل الشاشات وتدعم العربية بالكامل. عملت مع أكثر من ستين مشروعاً في بغداد والبصرة وأربيل، من المطاعم الصغيرة إلى شركات التوصيل. أسلّم الكود المصدري دائماً، وأبقى معك بعد التسليم.',
    skills: ['React', 'Node.js', 'WordPress', 'متاجر إلكترونية', 'PostgreSQL'],
    level: 'level_2',
    experience: 'expert',
    repliesInHours: 1.2,
    completion: 0.97,
    seen: 'online',
    memberForDays: 640,
    more: { legal_name_locked: true, phone: '+9647701234567' },
  },
  {
    name: 'maryam_hussein',
    email: 'both@nuvel.test',
    first: 'مريم',
    last: 'حسين',
    look: 'scarf',
    city: 'Baghdad',
    title: 'مصممة هويات بصرية',
    bio: 'أصمّم شعارات وهويات تبقى في الذاكرة، وأهتم بالخط العربي قبل أي شيء آخر. أبدأ دائماً بثلاث أفكار مختلفة فعلاً، لا بثلاث نسخ من فكرة واحدة.',
    skills: ['Illustrator', 'خط عربي', 'هوية بصرية', 'Photoshop', 'تغليف'],
    level: 'level_2',
    experience: 'expert',
    repliesInHours: 2,
    completion: 0.98,
    seen: 'online',
    memberForDays: 510,
    more: { phone: '+9647811112233' },
  },
  {
    name: 'noor_hashimi',
    first: 'نور',
    last: 'الهاشمي',
    look: 'scarf',
    city: 'Basra',
    title: 'مصممة جرافيك للمطاعم والمقاهي',
    bio: 'من البصرة، أصمم قوائم الطعام والمنشورات وعبوات المنتجات. أعرف ما يلفت نظر الزبون العراقي، وأسلّم في الموعد دائماً.',
    skills: ['Photoshop', 'Illustrator', 'قوائم طعام', 'سوشيال ميديا'],
    level: 'top_rated',
    experience: 'expert',
    repliesInHours: 0.8,
    completion: 0.99,
    seen: 'online',
    memberForDays: 720,
  },
  {
    name: 'omar_dulaimi',
    first: 'عمر',
    last: 'الدليمي',
    look: 'short',
    city: 'Anbar',
    title: 'مونتير فيديو وصانع ريلز',
    bio: 'أحوّل المقاطع الخام إلى فيديو يُشاهَد حتى آخر ثانية. أعمل على بريمير وأفتر إفكتس، ولدي مكتبة موسيقى مرخّصة لمشاريعك.',
    skills: ['Premiere Pro', 'After Effects', 'DaVinci Resolve', 'ريلز'],
    level: 'level_2',
    experience: 'intermediate',
    repliesInHours: 3,
    completion: 0.95,
    seen: 35 * MINUTE_MS,
    memberForDays: 430,
  },
  {
    name: 'zahraa_kareem',
    first: 'زهراء',
    last: 'كريم',
    look: 'scarf',
    city: 'Najaf',
    title: 'كاتبة محتوى ومترجمة',
    bio: 'أكتب عربية واضحة يفهمها القارئ من أول مرة، وأترجم بين العربية والإنكليزية ترجمة بشرية كاملة. ماجستير لغة عربية من جامعة الكوفة.',
    skills: ['كتابة محتوى', 'ترجمة', 'تدقيق لغوي', 'SEO'],
    level: 'top_rated',
    experience: 'expert',
    repliesInHours: 1.5,
    completion: 1,
    seen: 'online',
    memberForDays: 680,
  },
  {
    name: 'rebin_salih',
    first: 'Rebin',
    last: 'Salih',
    look: 'short',
    city: 'Erbil',
    title: 'Android and iOS developer',
    bio: 'I build phone apps that still work when the network does not. Eight years of experience, twenty apps in the stores, and clean code that your next developer will thank you for. I speak Kurdish, Arabic and English.',
    skills: ['React Native', 'Kotlin', 'Swift', 'Firebase'],
    level: 'level_1',
    experience: 'expert',
    repliesInHours: 4,
    completion: 0.94,
    seen: 'online',
    memberForDays: 300,
  },
  {
    name: 'shilan_ahmed',
    first: 'Shilan',
    last: 'Ahmed',
    look: 'long',
    city: 'Sulaymaniyah',
    title: 'Product designer for apps and websites',
    bio: 'I design interfaces in Arabic, Kurdish and English that people understand without a manual. Every project starts with how your customers really work, and ends with a tidy file that developers can build from.',
    skills: ['Figma', 'UI design', 'User research', 'Prototyping', 'RTL layouts'],
    level: 'top_rated',
    experience: 'expert',
    repliesInHours: 2.4,
    completion: 0.98,
    seen: 3 * HOUR_MS,
    memberForDays: 590,
  },
  {
    name: 'mustafa_jasim',
    first: 'مصطفى',
    last: 'جاسم',
    look: 'beard',
    city: 'Baghdad',
    title: 'مدير حملات إعلانية',
    bio: 'أدير إعلانات ممولة لمتاجر عراقية منذ ست سنوات. أهم رقم عندي هو كلفة الطلب الواحد، وليس عدد الإعجابات. تصلك تقارير أسبوعية بلغة بسيطة.',
    skills: ['إعلانات ممولة', 'تحليل بيانات', 'إدارة حسابات', 'Google Ads'],
    level: 'top_rated',
    experience: 'expert',
    repliesInHours: 6,
    completion: 0.96,
    seen: 'online',
    memberForDays: 700,
  },
  {
    name: 'hiba_abdullah',
    first: 'هبة',
    last: 'عبد الله',
    look: 'scarf',
    city: 'Karbala',
    title: 'مصممة سوشيال ميديا',
    bio: 'أصمم منشورات يومية بأسعار مناسبة للمشاريع المنزلية والمتاجر الجديدة. بدأت حديثاً على نوفيل وأهتم بكل طلب كأنه الأول.',
    skills: ['Canva', 'Photoshop', 'سوشيال ميديا'],
    level: 'new_seller',
    experience: 'entry',
    repliesInHours: 1,
    completion: 1,
    seen: 'online',
    memberForDays: 38,
  },
  {
    name: 'yousif_hanna',
    first: 'Yousif',
    last: 'Hanna',
    look: 'beard',
    city: 'Nineveh',
    title: 'Sound engineer and composer',
    bio: 'Mixing, mastering and original music from a small treated studio near Mosul. I have worked on two albums, many podcasts and the sound of several short films.',
    skills: ['Pro Tools', 'Logic Pro', 'Mixing', 'Mastering', 'Oud'],
    level: 'level_2',
    experience: 'expert',
    repliesInHours: 5,
    completion: 0.97,
    seen: 20 * HOUR_MS,
    memberForDays: 480,
  },
  {
    name: 'rania_khafaji',
    first: 'رانيا',
    last: 'الخفاجي',
    look: 'long',
    city: 'Babil',
    title: 'معلّقة صوتية ومقدمة بودكاست',
    bio: 'صوت عراقي دافئ وفصحى سليمة، لإعلاناتك وكتبك الصوتية وردودك الآلية. أسجل في غرفة معزولة وأسلّم ملفاً نظيفاً جاهزاً للنشر.',
    skills: ['تعليق صوتي', 'لهجة عراقية', 'فصحى', 'بودكاست'],
    level: 'level_1',
    experience: 'intermediate',
    repliesInHours: 2,
    completion: 0.99,
    seen: 'online',
    memberForDays: 260,
  },
  {
    name: 'hassan_mousawi',
    first: 'حسن',
    last: 'الموسوي',
    look: 'bald',
    city: 'Baghdad',
    title: 'محاسب قانوني',
    bio: 'محاسب مجاز بخبرة خمس عشرة سنة في الشركات العراقية. أرتّب حساباتك وفق النظام المحاسبي الموحد، وأشرح لك أرقامك بلا مصطلحات معقدة.',
    skills: ['محاسبة', 'رواتب', 'Excel', 'ضرائب', 'دراسة جدوى'],
    level: 'level_2',
    experience: 'expert',
    repliesInHours: 8,
    completion: 0.98,
    seen: 5 * HOUR_MS,
    memberForDays: 540,
  },
  {
    name: 'dina_qasim',
    first: 'Dina',
    last: 'Qasim',
    look: 'long',
    city: 'Baghdad',
    title: 'Architect, houses and interiors',
    bio: 'I plan homes for real Iraqi families and real Iraqi summers: shade first, then light, then looks. My drawings follow the local building rules and your contractor can read them.',
    skills: ['AutoCAD', 'Revit', '3ds Max', 'Interior design'],
    level: 'top_rated',
    experience: 'expert',
    repliesInHours: 7,
    completion: 0.96,
    seen: 2 * DAY_MS,
    memberForDays: 610,
  },
  {
    name: 'karrar_haider',
    first: 'كرار',
    last: 'حيدر',
    look: 'short',
    city: 'Dhi Qar',
    title: 'مهندس مدني ومصمم ثلاثي الأبعاد',
    bio: 'مخططات إنشائية وحساب كميات وإظهار واقعي لبيتك قبل أن تبدأ البناء. عضو نقابة المهندسين العراقيين.',
    skills: ['AutoCAD', 'SketchUp', 'Lumion', 'حساب كميات'],
    level: 'level_1',
    experience: 'intermediate',
    repliesInHours: 3,
    completion: 0.93,
    seen: 50 * MINUTE_MS,
    memberForDays: 220,
  },
  {
    name: 'sajjad_obaidi',
    first: 'سجاد',
    last: 'العبيدي',
    look: 'short',
    city: 'Wasit',
    title: 'محلل بيانات وخبير إكسل',
    bio: 'أحوّل الجداول الفوضوية إلى ملفات مرتبة تحسب نفسها بنفسها. معادلات، ماكرو، ولوحات مؤشرات تفتحها كل صباح وتعرف وضع عملك في دقيقة.',
    skills: ['Excel', 'Power BI', 'SPSS', 'إدخال بيانات'],
    level: 'level_2',
    experience: 'intermediate',
    repliesInHours: 1.4,
    completion: 0.99,
    seen: 'online',
    memberForDays: 390,
  },
  {
    name: 'lana_omar',
    first: 'Lana',
    last: 'Omar',
    look: 'long',
    city: 'Erbil',
    title: 'Data scientist',
    bio: 'I help shops, clinics and researchers get answers out of their numbers. MSc in statistics, five years in telecoms, and a strong dislike for charts that mislead.',
    skills: ['Python', 'Statistics', 'Power BI', 'Machine learning'],
    level: 'level_1',
    experience: 'expert',
    repliesInHours: 10,
    completion: 0.95,
    seen: 6 * HOUR_MS,
    memberForDays: 240,
  },
  {
    name: 'ammar_tamimi',
    first: 'عمار',
    last: 'التميمي',
    look: 'bald',
    city: 'Baghdad',
    title: 'مستشار أعمال',
    bio: 'ساعدت أكثر من أربعين مشروعاً عراقياً على البدء أو على الخروج من الخسارة. أتكلم بصراحة، وأعطيك خطوات تستطيع تنفيذها الأسبوع القادم.',
    skills: ['خطط عمل', 'استشارات', 'تسعير', 'عروض مستثمرين'],
    level: 'level_2',
    experience: 'expert',
    repliesInHours: 12,
    completion: 0.97,
    seen: 1.5 * DAY_MS,
    memberForDays: 450,
  },
  {
    name: 'ruqaya_salih',
    first: 'رقية',
    last: 'صالح',
    look: 'scarf',
    city: 'Diyala',
    title: 'مدرّسة لغة إنكليزية',
    bio: 'أدرّس الإنكليزية عبر الإنترنت للطلاب والموظفين بأسلوب يعتمد على المحادثة من الدرس الأول. أكثر من ٣٠٠ طالب وطالبة حتى الآن.',
    skills: ['تدريس', 'محادثة', 'IELTS', 'إعداد مناهج'],
    level: 'level_1',
    experience: 'intermediate',
    repliesInHours: 2.6,
    completion: 1,
    seen: 'online',
    memberForDays: 310,
  },
  {
    name: 'haider_kaabi',
    first: 'حيدر',
    last: 'الكعبي',
    look: 'beard',
    city: 'Baghdad',
    title: 'مصور منتجات ومناسبات',
    bio: 'أصوّر الطعام والمنتجات والناس بإضاءة طبيعية قدر الإمكان. استوديو صغير في الكرادة، وأصل إليك داخل بغداد.',
    skills: ['تصوير', 'Lightroom', 'Photoshop', 'إضاءة'],
    level: 'level_2',
    experience: 'expert',
    repliesInHours: 4,
    completion: 0.96,
    seen: 25 * MINUTE_MS,
    memberForDays: 500,
  },
  {
    name: 'tara_jamal',
    first: 'Tara',
    last: 'Jamal',
    look: 'long',
    city: 'Duhok',
    title: 'Photo retoucher',
    bio: 'Clean cut-outs, natural skin and true colours for online shops and family albums. I answer quickly and never overdo it.',
    skills: ['Photoshop', 'Lightroom', 'Retouching'],
    level: 'new_seller',
    experience: 'intermediate',
    repliesInHours: null,
    completion: 1,
    seen: 3 * DAY_MS,
    memberForDays: 21,
  },
  {
    name: 'aya_mahmoud',
    first: 'آية',
    last: 'محمود',
    look: 'long',
    city: 'Baghdad',
    title: 'فنانة موشن جرافيك',
    bio: 'أشرح الأفكار الصعبة في دقيقة واحدة من الرسوم المتحركة. سيناريو ورسم وتحريك في مكان واحد، مع تعليق صوتي عند الحاجة.',
    skills: ['After Effects', 'موشن جرافيك', 'Blender', 'ستوري بورد'],
    level: 'top_rated',
    experience: 'expert',
    repliesInHours: 3.2,
    completion: 0.98,
    seen: 'online',
    memberForDays: 560,
  },
  {
    name: 'bilal_fadhil',
    first: 'بلال',
    last: 'فاضل',
    look: 'short',
    city: 'Kirkuk',
    title: 'مطوّر ووردبريس ودعم تقني',
    bio: 'أصلح المواقع المعطلة، وأنقل الاستضافات، وأسرّع الصفحات البطيئة. في أغلب الأحيان يعود موقعك للعمل في اليوم نفسه.',
    skills: ['WordPress', 'Linux', 'استضافة', 'PHP'],
    level: 'level_1',
    experience: 'intermediate',
    repliesInHours: 0.7,
    completion: 0.95,
    seen: 'online',
    memberForDays: 280,
  },
  {
    name: 'saif_nouri',
    first: 'سيف',
    last: 'نوري',
    look: 'short',
    city: 'Baghdad',
    title: 'مختص أتمتة وذكاء اصطناعي',
    bio: 'أربط أدواتك ببعضها لتعمل وحدها: ردود ذكية على الزبائن، فواتير تُرسل تلقائياً، وتقارير تصل إلى هاتفك كل مساء.',
    skills: ['أتمتة', 'Python', 'روبوتات محادثة', 'API'],
    level: 'level_1',
    experience: 'intermediate',
    repliesInHours: 2,
    completion: 0.96,
    seen: 'online',
    memberForDays: 150,
  },
  {
    name: 'farah_ani',
    first: 'فرح',
    last: 'العاني',
    look: 'scarf',
    city: 'Saladin',
    title: 'مترجمة قانونية',
    bio: 'مترجمة محلّفة للوثائق الرسمية والعقود بين العربية والإنكليزية. دقة في المصطلح، وسرية تامة لملفاتك.',
    skills: ['ترجمة قانونية', 'ترجمة محلفة', 'عقود'],
    level: 'new_seller',
    experience: 'expert',
    repliesInHours: 20,
    completion: 1,
    seen: 4 * DAY_MS,
    memberForDays: 12,
  },
];

interface Buyer {
  name: string;
  email?: string;
  first: string;
  last: string;
  look?: Look;
  city?: string;
  memberForDays?: number;
  more?: Partial<Account>;
}

const BUYERS: readonly Buyer[] = [
  {
    name: 'sara_jubouri',
    email: 'buyer@nuvel.test',
    first: 'سارة',
    last: 'الجبوري',
    look: 'scarf',
    more: { bio: 'صاحبة متجر «بيت الريحان» للصابون الطبيعي في بغداد.', phone: '+9647901112233' },
  },
  {
    name: 'laith_qaisi',
    email: 'twostep@nuvel.test',
    first: 'ليث',
    last: 'القيسي',
    look: 'short',
    more: {
      is_totp_enabled: true,
      totp_secret: SAMPLE_TOTP_SECRET,
      recovery_codes: ['NUVEL-27AAA', 'NUVEL-27BBB', 'NUVEL-27CCC'],
    },
  },
  {
    name: 'new_member',
    email: 'new@nuvel.test',
    first: 'Mina',
    last: 'Toma',
    city: '',
    memberForDays: 0,
    more: { is_email_verified: false, signup_intent: null, locale: 'en', profile_completeness: 20 },
  },
  {
    name: 'support_rusul',
    email: 'agent@nuvel.test',
    first: 'رسل',
    last: 'من فريق نوفيل',
    look: 'scarf',
    more: { is_support: true, always_online: true },
  },
  {
    name: 'nuvel_admin',
    email: 'admin@nuvel.test',
    first: 'Nuvel',
    last: 'Admin',
    more: { is_superuser: true, is_support: true, primary_role: 'admin' },
  },
  {
    name: 'closed_account',
    email: 'deactivated@nuvel.test',
    first: 'كريم',
    last: 'ناصر',
    more: { status: 'deactivated' },
  },
  {
    name: 'suspended_account',
    email: 'suspended@nuvel.test',
    first: 'Sami',
    last: 'Adel',
    more: { status: 'suspended' },
  },
  {
    name: 'deleted_account',
    email: 'deleted@nuvel.test',
    first: 'Deleted',
    last: 'User',
    more: { status: 'deleted' },
  },
  { name: 'hussein_taie', first: 'حسين', last: 'الطائي', look: 'beard', city: 'Basra' },
  { name: 'karwan_aziz', first: 'Karwan', last: 'Aziz', look: 'short', city: 'Erbil' },
  { name: 'abeer_naji', first: 'عبير', last: 'ناجي', look: 'scarf', city: 'Maysan' },
  {
    name: 'rafidain_books',
    first: 'وسام',
    last: 'شاكر',
    look: 'bald',
    city: 'Baghdad',
    more: { display_name: 'مكتبة الرافدين' },
  },
];

/** Names of the many people who only ever bought something and left a review. */
const PASSING_FIRST = {
  ar: ['محمد', 'فاطمة', 'حيدر', 'نبأ', 'كاظم', 'شهد', 'عباس', 'ميس', 'أمير', 'دعاء', 'ياسر', 'رند'],
  en: ['Dilan', 'Sara', 'Hawre', 'Joseph', 'Maya', 'Zaid'],
} as const;
const PASSING_LAST = {
  ar: ['البياتي', 'الشمري', 'عبد الرضا', 'الربيعي', 'العزاوي', 'محسن', 'الأسدي', 'جواد'],
  en: ['Hassan', 'Barzan', 'Petros', 'Karim', 'Najm'],
} as const;
const PASSING_BUYERS = 36;

export const isPassingBuyer = (person: Account) => person.email.startsWith('member');

export function addSamplePeople(world: World): void {
  const before = (ms: number) => world.iso(-ms);

  for (const one of SELLERS) {
    const buysToo = one.email === 'both@nuvel.test';
    accounts(world).add(
      newAccount(world, {
        email: one.email ?? `${one.name}@nuvel.test`,
        username: one.name,
        first_name: one.first,
        last_name: one.last,
        avatar_url: portraitPath(one.look, one.name.replaceAll('_', '')),
        city: one.city,
        title: one.title,
        bio: one.bio,
        skills: one.skills,
        primary_role: buysToo ? 'client' : 'freelancer',
        signup_intent: buysToo ? 'hire' : 'sell',
        is_seller: true,
        onboarding_completed_at: before((one.memberForDays - 1) * DAY_MS),
        created_at: before(one.memberForDays * DAY_MS),
        seller_level: one.level,
        experience_level: one.experience,
        avg_response_time_hours: one.repliesInHours,
        completion_rate: one.completion,
        always_online: one.seen === 'online',
        last_seen_at: before(one.seen === 'online' ? 0 : one.seen),
        profile_completeness: 95,
        ...one.more,
      }),
    );
  }

  for (const one of BUYERS) {
    const days = one.memberForDays ?? 200;
    accounts(world).add(
      newAccount(world, {
        email: one.email ?? `${one.name}@nuvel.test`,
        username: one.name,
        first_name: one.first,
        last_name: one.last,
        avatar_url: one.look ? portraitPath(one.look, one.name.replaceAll('_', '')) : null,
        city: one.city ?? 'Baghdad',
        created_at: before(days * DAY_MS),
        last_seen_at: before(days && 2 * HOUR_MS),
        ...one.more,
      }),
    );
  }

  const chance = dice('passing buyers');
  for (let i = 1; i <= PASSING_BUYERS; i++) {
    const language = chance.next() < 0.75 ? 'ar' : 'en';
    accounts(world).add(
      newAccount(world, {
        email: `member${i}@nuvel.test`,
        first_name: chance.pick(PASSING_FIRST[language]),
        last_name: chance.pick(PASSING_LAST[language]),
        created_at: before(chance.whole(30, 700) * DAY_MS),
        last_seen_at: before(chance.whole(1, 60) * DAY_MS),
        locale: language,
      }),
    );
  }
}

/** A sample person by username. The sample world always has them. */
export function sampler(world: World) {
  return (username: string): Account => {
    const person = accounts(world).named(username);
    if (!person) throw new Error(`The sample world has nobody called ${username}`);
    return person;
  };
}
