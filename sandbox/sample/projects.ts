/*
 * Fills a world with a fixed set of projects and the bids on them. The table holds short entries
 * whose times are ages in days, and addSampleProjects turns each entry into one job row and one
 * proposal row per bid, putting defaults where an entry is silent. Clients and bidders are written
 * as usernames and looked up in the world, so their accounts have to exist first. A job goes in
 * before its bids because they carry its id. Ids are built from the entries' names, which ties
 * them to the wording in the table.
 */
import type {
  ExperienceLevel,
  JobAttachment,
  JobStatus,
  ProjectDuration,
  ProposalStatus,
} from '@/core/records/projects';
import { arDays, enDays } from '@/ui/baghdadTime';
import { type JobRow, jobs, newJob, proposals } from '../marketplace';
import { scenePath } from '../pictures';
import { DAY_MS, idFor, type World } from '../world';
import { sampler } from './people';

/**
 * A bid as written in the table. It carries no time of its own: its position in the project's list
 * decides when it was sent and whether the client has viewed it.
 */
interface SampleBid {
  /**
   * The bidder's username. It finds the account and also ends the proposal's id, so a person
   * should appear only once among the bids of a project.
   */
  by: string;
  /**
   * The full sum, stored as it stands, unlike the market ideas, whose budgets are multiplied by a
   * thousand.
   */
  amount: number;
  /**
   * How long the work would take, not the age of the bid. It is stored as words, in the language
   * of the letter.
   */
  days: number;
  /**
   * Its first character chooses the language of the duration, so an English letter has to begin
   * with a Latin letter.
   */
  letter: string;
  /** To the project's questions. */
  answers?: string[];
  /**
   * Pending when left out. Nothing compares it with the project's status, so the table has to keep
   * the two in step: here each project in progress or completed has exactly one accepted bid, and
   * no open project has one.
   */
  status?: ProposalStatus;
  /** Names of the pictures that show earlier work. */
  samples?: string[];
}

/**
 * A project as written in the table. Optional fields that are left out turn into defaults when the
 * row is built, mostly null, so an entry needs to name only what is special about it.
 */
interface SampleProject {
  /**
   * Never shown as the title. It goes into the id of the job and of each of its proposals, so it
   * must be unique, and renaming an entry changes all those ids.
   */
  name: string;
  client: string;
  category: string;
  title: string;
  about: string;
  /**
   * Open when left out.
   */
  status?: JobStatus;
  /**
   * Either this or `range` is given, and each entry in the table has exactly one of the two. The
   * type does not enforce it: with both, the row would carry a fixed price and a budget together.
   */
  price?: number;
  /**
   * Lowest and highest budget, where null leaves that end open: [null, 150000] sets only a
   * ceiling, and [500000, null] only a floor.
   */
  range?: [number | null, number | null];
  level?: ExperienceLevel;
  duration?: ProjectDuration;
  /**
   * The two parts are stored separately and the word is not inflected here, so it must already fit
   * its number, as 'lessons' does with 24.
   */
  unit: [quantity: number, unit: string];
  purpose: string;
  /**
   * Days that the client allows for the work. `days` below is something else: the age of the
   * project.
   */
  deliverIn: number;
  skills: string[];
  /**
   * Bidders' answers belong to these by position: two questions call for two answers in the same
   * order. Nothing checks that the counts agree.
   */
  questions?: string[];
  /** File names. */
  pictures?: string[];
  /**
   * Age of the project in days, and fractions are fine: 0.4 is 9.6 hours. The dates of the
   * project, its view count and the times of its bids are all computed from this one number, so
   * changing it moves the whole story together.
   */
  days: number;
  bids?: SampleBid[];
  /**
   * Laid over the finished row last, so it wins over everything computed. The draft and the
   * project still in review use it to set `published_at` to null, which would otherwise equal the
   * creation time.
   */
  change?: Partial<JobRow>;
}

/**
 * Projects in many stages, from draft to cancelled, so that each stage has something to show. When
 * adding one, give it a name of its own, use usernames that exist in the world, and list its bids
 * from the oldest to the newest. The projects that are a draft or in review have no bids, in
 * keeping with their missing publication date.
 */
const PROJECTS: readonly SampleProject[] = [
  {
    name: 'soap packaging line',
    client: 'sara_jubouri',
    category: 'Design & Creative',
    title: 'تصميم ست عبوات لصابون طبيعي',
    about:
      'لدينا ستة أنواع صابون ونريد عبوات متناسقة لها، مع مكان للباركود والمكونات بالعربية والإنكليزية. الشعار جاهز، ومقاسات العلب من المعمل متوفرة. نبحث عن شخص سبق له تصميم منتجات مطبوعة.',
    price: 250000,
    level: 'intermediate',
    duration: '1_to_4_weeks',
    unit: [6, 'عبوات'],
    purpose: 'بيع في المتاجر وعبر الإنترنت',
    deliverIn: 14,
    skills: ['تغليف', 'Illustrator', 'طباعة'],
    questions: ['هل طُبع لك منتج من قبل؟ أرسل مثالاً.'],
    pictures: ['الصابون الستة.jpg', 'عبوة نحبها.jpg'],
    days: 2,
    bids: [
      {
        by: 'noor_hashimi',
        amount: 240000,
        days: 12,
        status: 'shortlisted',
        letter:
          'أهلاً سارة، صممت عبوات لتمور وعسل في البصرة، وأعرف متطلبات الباركود والمكونات. أقترح أن نبدأ بعبوة واحدة نتفق عليها، ثم نطبقها على البقية.',
        answers: ['نعم، عبوات تمور البرحي لمعمل في البصرة، وطُبع منها عشرة آلاف علبة.'],
      },
      {
        by: 'maryam_hussein',
        amount: 280000,
        days: 14,
        samples: ['honeyjars', 'dates'],
        letter:
          'يسعدني العمل على «بيت الريحان»، فأنا أعرف شعاركم جيداً. أرسم نبتة مختلفة لكل نوع بالأسلوب نفسه، وتستلمين ملفات جاهزة للمطبعة.',
        answers: ['طُبعت لي علب عسل وأكياس قهوة، وأرفقت صورتين منها.'],
      },
      {
        by: 'hiba_abdullah',
        amount: 150000,
        days: 10,
        letter: 'أستطيع تصميم العبوات الست خلال عشرة أيام بسعر مناسب، مع تعديلات مفتوحة.',
        answers: ['ليس بعد، لكنني أعرف تجهيز الملفات للمطبعة.'],
      },
    ],
  },
  {
    name: 'soap seo articles',
    client: 'sara_jubouri',
    category: 'Writing & Translation',
    title: 'كتابة وصف لأربعين منتج عناية طبيعي',
    about:
      'نحتاج وصفاً قصيراً وجذاباً لكل منتج، مع طريقة الاستخدام والمكونات بكلمات بسيطة. نرسل المعلومات في جدول، ونريد أسلوباً واحداً للجميع.',
    status: 'in_progress',
    price: 160000,
    level: 'entry',
    duration: '1_to_4_weeks',
    unit: [40, 'وصفاً'],
    purpose: 'صفحات المتجر الإلكتروني',
    deliverIn: 10,
    skills: ['كتابة محتوى', 'عربي'],
    days: 15,
    bids: [
      {
        by: 'zahraa_kareem',
        amount: 160000,
        days: 9,
        status: 'accepted',
        letter:
          'أكتب لمتاجر العناية منذ ثلاث سنوات، وأرسل لك أول خمسة أوصاف لتتفقي معي على الأسلوب.',
      },
    ],
  },
  {
    name: 'soap stand',
    client: 'sara_jubouri',
    category: 'Engineering & Architecture',
    title: 'تصميم جناح صغير لمعرض بغداد',
    about:
      'جناح بمساحة ٩ أمتار لعرض الصابون الطبيعي، سهل التركيب والنقل. نريد رسماً ثلاثي الأبعاد وقائمة مواد يستطيع نجار محلي تنفيذها.',
    status: 'completed',
    price: 300000,
    unit: [1, 'تصميم'],
    purpose: 'معرض بغداد الدولي',
    deliverIn: 12,
    skills: ['SketchUp', 'تصميم أجنحة'],
    days: 80,
    bids: [
      {
        by: 'karrar_haider',
        amount: 290000,
        days: 10,
        status: 'accepted',
        letter: 'صممت ثلاثة أجنحة لمعارض في الناصرية والبصرة، وأرسل قائمة المواد بأسعار السوق.',
      },
    ],
  },
  {
    name: 'clinic app',
    client: 'karwan_aziz',
    category: 'Programming & Tech',
    title: 'Booking website for a dental clinic in Erbil',
    about:
      'Patients should see free times and book them in Arabic, Kurdish or English. Two dentists, one front desk. We have a logo and texts, and we want reminders by SMS the day before.',
    range: [400000, 700000],
    level: 'expert',
    duration: '1_to_3_months',
    unit: [1, 'website'],
    purpose: 'Fewer phone calls and missed appointments',
    deliverIn: 30,
    skills: ['React', 'Node.js', 'RTL'],
    questions: ['Which booking system did you build before?', 'Who hosts the website afterwards?'],
    days: 1,
    bids: [
      {
        by: 'ali_saadi',
        amount: 620000,
        days: 25,
        letter:
          'Hello Karwan, I built a booking system for a clinic in Baghdad last year. I suggest starting with one dentist for two weeks, and adding the second one when the front desk is happy.',
        answers: [
          'One of my own for a clinic in Mansour: two doctors, about 60 visits a day.',
          'I can, for 15,000 a month, or I hand it over to your own hosting.',
        ],
      },
      {
        by: 'bilal_fadhil',
        amount: 450000,
        days: 20,
        letter:
          'I can do this with WordPress and a booking plugin, and look after the hosting too.',
        answers: [
          'A plugin that I changed for a beauty salon in Erbil.',
          'I look after the hosting; the first year is included.',
        ],
      },
    ],
  },
  {
    name: 'old website',
    client: 'rafidain_books',
    category: 'Programming & Tech',
    title: 'نقل فهرس ١٢ ألف كتاب من إكسل إلى موقع مع بحث سريع',
    about:
      'لدينا ملف إكسل يضم اثني عشر ألف عنوان، ونريد موقعاً يبحث فيه القارئ بالعنوان أو المؤلف أو الناشر، ويتحمل أخطاء الكتابة مثل الهمزات والتاء المربوطة.',
    status: 'in_progress',
    price: 800000,
    level: 'expert',
    duration: '1_to_3_months',
    unit: [1, 'موقع'],
    purpose: 'بيع الكتب المستعملة',
    deliverIn: 40,
    skills: ['PostgreSQL', 'بحث عربي', 'React'],
    days: 30,
    bids: [
      {
        by: 'ali_saadi',
        amount: 780000,
        days: 35,
        status: 'accepted',
        letter: 'البحث العربي هوايتي: أوحّد الهمزات والتاء المربوطة وأرتب النتائج بحسب الأقرب.',
      },
      {
        by: 'saif_nouri',
        amount: 650000,
        days: 30,
        status: 'rejected',
        letter: 'أستطيع بناء بحث ذكي يفهم وصف الكتاب أيضاً.',
      },
    ],
  },
  {
    name: 'wedding film',
    client: 'hussein_taie',
    category: 'Video & Editing',
    title: 'مونتاج فيلم قصير عن صيادي شط العرب',
    about:
      'عندي خمس ساعات تصوير مع ثلاثة صيادين في البصرة، وأحتاج فيلماً من ثماني دقائق بأسلوب هادئ مع ترجمة إنكليزية. أحب أن يبقى صوت الماء مسموعاً.',
    range: [150000, 250000],
    level: 'intermediate',
    duration: '1_to_4_weeks',
    unit: [1, 'فيلم'],
    purpose: 'مهرجان أفلام قصيرة',
    deliverIn: 20,
    skills: ['مونتاج', 'ترجمة', 'صوت'],
    days: 4,
    bids: [
      {
        by: 'omar_dulaimi',
        amount: 220000,
        days: 15,
        letter: 'الموضوع قريب من قلبي. أرسل لك مشهداً من دقيقتين خلال ثلاثة أيام لنتفق على الإيقاع.',
      },
    ],
  },
  {
    name: 'menu translation',
    client: 'abeer_naji',
    category: 'Writing & Translation',
    title: 'ترجمة قائمة حلويات إلى الإنكليزية والكردية',
    about:
      'قائمة من ستين صنفاً مع وصف قصير لكل منها. نريد أسماء يفهمها السائح ولا تضيع معناها المحلي.',
    price: 40000,
    level: 'entry',
    duration: 'less_than_1_week',
    unit: [60, 'صنفاً'],
    purpose: 'قائمة مطبوعة',
    deliverIn: 4,
    skills: ['ترجمة', 'كردي', 'إنكليزي'],
    days: 0.4,
  },
  {
    name: 'stock count',
    client: 'hussein_taie',
    category: 'Data',
    title: 'تنظيم مخزون قطع الغيار في جدول واحد',
    about:
      'أربعة ملفات إكسل من أربعة موظفين، وكل واحد يكتب اسم القطعة بطريقته. نريد جدولاً واحداً بأسماء موحدة وتنبيه عند النقص.',
    price: 75000,
    level: 'intermediate',
    duration: 'less_than_1_week',
    unit: [1, 'ملف'],
    purpose: 'متابعة المخزون يومياً',
    deliverIn: 6,
    skills: ['Excel', 'Power Query'],
    days: 3,
    bids: [
      {
        by: 'sajjad_obaidi',
        amount: 70000,
        days: 4,
        letter: 'هذا بالضبط ما أفعله كل أسبوع. أوحّد الأسماء وأضيف صفحة تنبيهات بالألوان.',
      },
    ],
  },
  {
    name: 'brand photos',
    client: 'maryam_hussein',
    category: 'Photography',
    title: 'تصوير معرض أعمالي المطبوع في بغداد',
    about:
      'عشرون قطعة مطبوعة: بطاقات وأكياس وعلب. أحتاج صوراً بإضاءة ناعمة وخلفية واحدة لموقعي الشخصي، ويمكن التصوير في مكتبي بالمنصور.',
    range: [null, 150000],
    level: 'intermediate',
    duration: 'less_than_1_week',
    unit: [20, 'صورة'],
    purpose: 'موقع شخصي',
    deliverIn: 7,
    skills: ['تصوير منتجات', 'إضاءة'],
    days: 5,
    bids: [
      {
        by: 'haider_kaabi',
        amount: 120000,
        days: 5,
        letter: 'أحضر مع معدات الإضاءة إلى مكتبك، وتختارين الصور معي في اليوم نفسه.',
      },
    ],
  },
  {
    name: 'english course texts',
    client: 'karwan_aziz',
    category: 'Education & Training',
    title: 'English course for ten hotel receptionists',
    about:
      'Ten people, beginners, in Erbil. Three evenings a week for two months, online. We want role plays about check-in, complaints and directions rather than grammar.',
    range: [500000, null],
    level: 'intermediate',
    duration: '1_to_3_months',
    unit: [24, 'lessons'],
    purpose: 'Better service for foreign guests',
    deliverIn: 60,
    skills: ['English', 'Teaching'],
    days: 6,
  },
  {
    name: 'shop opening hours sign',
    client: 'sara_jubouri',
    category: 'Design & Creative',
    title: 'لوحة خشبية محفورة لباب الورشة',
    about:
      'لوحة بطول متر فيها اسم الورشة وأوقات الزيارة. نحتاج ملفاً جاهزاً لآلة الحفر، بخط يناسب الشعار.',
    price: 60000,
    unit: [1, 'لوحة'],
    purpose: 'باب الورشة في الكرادة',
    deliverIn: 5,
    skills: ['حفر', 'خط عربي'],
    days: 16,
    bids: [
      {
        by: 'hiba_abdullah',
        amount: 55000,
        days: 3,
        letter: 'أجهّز لك ملف الحفر بثلاثة أوزان للخط لتختاري قبل القص.',
      },
      {
        by: 'karrar_haider',
        amount: 70000,
        days: 4,
        letter: 'أعمل مع ورشة حفر في بغداد، وأستطيع متابعة القص حتى تستلمي اللوحة.',
      },
    ],
  },
  {
    name: 'closed mural',
    client: 'abeer_naji',
    category: 'Design & Creative',
    title: 'رسم جدارية لواجهة محل حلويات',
    about: 'جدارية بعرض أربعة أمتار مستوحاة من أهوار ميسان. أُغلق المشروع بعد الاتفاق مع رسام قريب.',
    status: 'closed',
    price: 200000,
    unit: [1, 'جدارية'],
    purpose: 'واجهة المحل',
    deliverIn: 15,
    skills: ['رسم'],
    days: 45,
  },
  {
    name: 'held project',
    client: 'sara_jubouri',
    category: 'Digital Marketing',
    title: 'حملة إعلانية لإطلاق متجر الصابون',
    about: 'نريد من يدير حملة الإطلاق لمدة شهر، ويعرف منتجات العناية الطبيعية وجمهورها في بغداد.',
    status: 'pending_review',
    price: 220000,
    unit: [1, 'حملة'],
    purpose: 'إطلاق المتجر',
    deliverIn: 30,
    skills: ['إعلانات ممولة'],
    days: 0.1,
    change: { published_at: null },
  },
  {
    name: 'draft for a stand',
    client: 'sara_jubouri',
    category: 'Photography',
    title: 'تصوير ورشة الصابون',
    about: 'صور للعمل اليدوي داخل الورشة: الخلط والصب والتقطيع.',
    status: 'draft',
    price: 90000,
    unit: [30, 'صورة'],
    purpose: 'صفحة «من نحن» في المتجر',
    deliverIn: 7,
    skills: ['تصوير'],
    days: 3,
    change: { published_at: null },
  },
  {
    name: 'cancelled radio advert',
    client: 'sara_jubouri',
    category: 'Audio & Music',
    title: 'إعلان إذاعي قصير لافتتاح المتجر',
    about: 'إعلان من عشرين ثانية بصوت نسائي هادئ. تأجل الافتتاح فأُلغي المشروع.',
    status: 'cancelled',
    price: 50000,
    unit: [1, 'إعلان'],
    purpose: 'افتتاح المتجر',
    deliverIn: 5,
    skills: ['تعليق صوتي'],
    days: 50,
    bids: [
      {
        by: 'rania_khafaji',
        amount: 45000,
        days: 2,
        letter: 'يسعدني تسجيل الإعلان بنبرتين لتختاري.',
      },
    ],
  },
  {
    name: 'portfolio texts',
    client: 'maryam_hussein',
    category: 'Writing & Translation',
    title: 'كتابة قصص قصيرة لأعمالي في معرض الأعمال',
    about:
      'عشرون عملاً، ولكل عمل قصة من خمسين كلمة بالعربية والإنكليزية: ما طلبه الزبون، وما الذي جربناه، وكيف انتهى.',
    status: 'in_progress',
    price: 120000,
    unit: [20, 'قصة'],
    purpose: 'موقعي الشخصي ومعرض الأعمال',
    deliverIn: 12,
    skills: ['كتابة', 'ترجمة'],
    days: 9,
    bids: [
      {
        by: 'zahraa_kareem',
        amount: 120000,
        days: 10,
        status: 'accepted',
        letter: 'أحب هذا النوع من الكتابة. أرسل لك قصتين أولاً لنتفق على النبرة.',
      },
    ],
  },
  {
    name: 'parts website',
    client: 'hussein_taie',
    category: 'Programming & Tech',
    title: 'ربط موقع قطع الغيار ببرنامج المخزن',
    about:
      'نريد أن تتغير الكميات في الموقع عندما نبيع من المحل. برنامج المخزن يصدّر ملف CSV كل ساعة.',
    status: 'in_progress',
    price: 300000,
    unit: [1, 'ربط'],
    purpose: 'كميات صحيحة في الموقع',
    deliverIn: 14,
    skills: ['Node.js', 'CSV'],
    days: 35,
    bids: [
      {
        by: 'ali_saadi',
        amount: 300000,
        days: 12,
        status: 'accepted',
        letter: 'أقرأ الملف كل ساعة وأحدّث ما تغيّر فقط، مع تنبيه إذا تأخر الملف.',
      },
    ],
  },
  {
    name: 'sweets website',
    client: 'abeer_naji',
    category: 'Programming & Tech',
    title: 'صفحة طلبات لمحل حلويات في العمارة',
    about: 'صفحة بسيطة للطلبات في المناسبات. توقف المشروع بسبب سفر صاحبة المحل.',
    status: 'cancelled',
    price: 150000,
    unit: [1, 'صفحة'],
    purpose: 'طلبات الأعياد والمناسبات',
    deliverIn: 10,
    skills: ['HTML'],
    days: 65,
    bids: [
      {
        by: 'ali_saadi',
        amount: 140000,
        days: 8,
        status: 'accepted',
        letter: 'أنجزها في أسبوع مع لوحة بسيطة لتغيير الأصناف.',
      },
    ],
  },
  {
    name: 'school records',
    client: 'karwan_aziz',
    category: 'Data',
    title: 'Move ten years of clinic records into one database',
    about:
      'Three generations of spreadsheets, many double entries and two spellings for most names. We need one clean database and a form to add new patients.',
    range: [300000, 450000],
    level: 'expert',
    duration: '1_to_4_weeks',
    unit: [1, 'database'],
    purpose: 'One place for all patient records',
    deliverIn: 21,
    skills: ['SQL', 'Excel', 'Data cleaning'],
    days: 7,
    bids: [
      {
        by: 'lana_omar',
        amount: 420000,
        days: 18,
        status: 'shortlisted',
        letter:
          'I begin with the names: a matching list that your front desk checks in an afternoon.',
      },
      {
        by: 'ali_saadi',
        amount: 390000,
        days: 14,
        status: 'withdrawn',
        letter: 'I can build the form and import everything in two weeks.',
      },
    ],
  },
];

/**
 * Given straight to `map`, so the second parameter is the position within one project's list and
 * starts at 0 again for the next project. The filename is only a label: the picture itself is
 * chosen by position, which means that reordering the names pairs them with other images.
 */
function pictureNamed(filename: string, index: number): JobAttachment {
  const url = scenePath('portfolio', 'print-design', `reference${index}`);
  // Relies on '.jpg' being in the path, and replaces its first occurrence only: a path ending in
  // reference1.jpg gets a thumbnail ending in reference1_t.jpg. Without '.jpg' the thumbnail would
  // be the same address as the picture.
  const thumb_url = url.replace('.jpg', '_t.jpg');
  // The size is invented from the position, not measured: 640,000 bytes for the first picture and
  // 731,000 for the second. The type is fixed too, so names in the table should end in .jpg.
  return {
    url,
    thumb_url,
    filename,
    mime_type: 'image/jpeg',
    size_bytes: 640_000 + index * 91_000,
  };
}

/** Buyers who have been quiet for longer were asked before this world began. */
const DAYS_UNTIL_ASKED = 14;

/**
 * Adds the projects in table order, each followed by its own bids. The table is only read; all
 * writes go to the world that is passed in.
 */
export function addSampleProjects(world: World): void {
  // Bound to this world once and used for clients and bidders alike, since both are written as
  // usernames.
  const person = sampler(world);
  for (const sample of PROJECTS) {
    // A negative offset, so a larger age lies further back. The same moment serves as creation,
    // publication and, for older projects, the time the buyer was asked.
    const at = world.iso(-sample.days * DAY_MS);
    // The defaults use `??`, so only null and undefined are replaced and a price of 0 would stay
    // 0. Views grow with age: 2 days give 12 + 18 = 30, and 0.4 days give 12 + 4 = 16 after
    // rounding. A project is marked as asked only when it is older than 14 days, so one of 15 days
    // is and one of exactly 14 is not; its status plays no part. The spread of `change` has to
    // stay last, or the computed values would overwrite it.
    const job = jobs(world).add(
      newJob(world, {
        id: idFor(`jobs/${sample.name}`),
        client_id: person(sample.client).id,
        title: sample.title,
        description: sample.about,
        category: sample.category,
        status: sample.status ?? 'open',
        fixed_price: sample.price ?? null,
        budget_min: sample.range?.[0] ?? null,
        budget_max: sample.range?.[1] ?? null,
        experience_level: sample.level ?? null,
        duration: sample.duration ?? null,
        deliverable_quantity: sample.unit[0],
        deliverable_unit: sample.unit[1],
        purpose: sample.purpose,
        delivery_days: sample.deliverIn,
        skills_required: sample.skills,
        screening_questions: sample.questions ?? null,
        attachments: (sample.pictures ?? []).map(pictureNamed),
        created_at: at,
        published_at: at,
        view_count: 12 + Math.round(sample.days * 9),
        asked_at: sample.days > DAYS_UNTIL_ASKED ? at : null,
        ...sample.change,
      }),
    );
    // Projects without bids skip this step altogether. The index counts within one project, so the
    // timing below starts afresh for each.
    sample.bids?.forEach((bid, i) => {
      // The first bid comes after a fifth of the project's age, and each later one a further fifth
      // on. For a project of 2 days that is 1.6, 1.2 and 0.8 days ago. A fifth bid would land on
      // the present moment and a sixth in the future, so a list should hold four at most.
      const sent = world.iso(-sample.days * DAY_MS * (0.8 - i * 0.2));
      // Only the first bid has been viewed, at half the project's age. That falls after its own
      // sending at 0.8 of the age: for 2 days, sent 1.6 days ago and viewed 1 day ago. A letter
      // that begins with a Latin letter gets its duration from enDays, and any other beginning,
      // even a digit or a quotation mark, gets arDays. Earlier work is stored as plain paths, not
      // as the records with thumbnails that a job's attachments use.
      proposals(world).add({
        id: idFor(`proposals/${sample.name}/${bid.by}`),
        job_id: job.id,
        freelancer_id: person(bid.by).id,
        status: bid.status ?? 'pending',
        bid_amount: bid.amount,
        estimated_duration: (/^[a-z]/i.test(bid.letter) ? enDays : arDays)(bid.days),
        cover_letter: bid.letter,
        screening_answers: bid.answers ?? [],
        attachments: (bid.samples ?? []).map((one) => scenePath('portfolio', 'print-design', one)),
        submitted_at: sent,
        updated_at: sent,
        viewed_at: i === 0 ? world.iso(-sample.days * DAY_MS * 0.5) : null,
        update_requested_at: null,
        invited: false,
      });
    });
  }
}
