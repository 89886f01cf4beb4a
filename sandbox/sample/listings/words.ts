import type { SampleListing } from './listing';

export const WORD_LISTINGS: readonly SampleListing[] = [
  {
    slug: 'arabic-english-translation',
    by: 'zahraa_kareem',
    part: 'translation',
    title: 'ترجمة بشرية بين العربية والإنكليزية، بلا ترجمة آلية',
    about: `أترجم المعنى لا الكلمات، وأراعي القارئ الذي ستصل إليه: زبون، أستاذ جامعة، أو موظف دائرة. أسلّم النص منسقاً بالشكل نفسه الذي وصلني، مع قائمة بالمصطلحات التي اعتمدتها.

أعمل في التسويق والتعليم والصحة والتقنية. أرسل صفحة واحدة قبل الطلب إن أردت أن ترى أسلوبي.`,
    tags: ['ترجمة', 'translation', 'انكليزي', 'عربي', 'english'],
    packages: [
      ['حتى ٥٠٠ كلمة', 'صفحتان تقريباً مع مراجعة ثانية.', 15000, 1, 1],
      ['حتى ٢٠٠٠ كلمة', 'ثماني صفحات تقريباً مع تنسيق الملف.', 50000, 3, 2],
      ['حتى ٨٠٠٠ كلمة', 'بحث أو كتيب كامل مع قائمة مصطلحات.', 170000, 9, 2],
    ],
    extras: { express: 15000 },
    formats: ['docx', 'pdf'],
    quantity: 'ملف Word منسّق',
    asks: ['أرفق الملف المراد ترجمته', 'من سيقرأ النص؟'],
    faq: [
      [
        'هل تترجمين ملفات PDF الممسوحة ضوئياً؟',
        'نعم، أعيد كتابتها وترجمتها معاً. يضاف يوم واحد إلى المدة.',
        'Do you translate scanned PDF files?',
        'Yes, I type and translate them. It takes one day more.',
      ],
    ],
    orders: 80,
    reviews: 72,
    promoted: true,
  },
  {
    slug: 'certified-legal-translation',
    by: 'farah_ani',
    part: 'translation',
    title: 'ترجمة محلّفة للوثائق الرسمية والعقود',
    about: `شهادات، عقود، وكالات، وأحكام محاكم، بصيغة تقبلها السفارات والجامعات. تحمل كل صفحة ختم المترجم المحلّف، وتصلك نسخة إلكترونية أولاً لتراجع كتابة الأسماء كما في جواز السفر.

أرسل صوراً واضحة للوثائق، وأخبرني إلى أي جهة ستقدّمها.`,
    tags: ['ترجمة محلفة', 'ترجمة قانونية', 'وثائق', 'certified', 'سفارة'],
    packages: [
      ['وثيقة واحدة', 'شهادة أو هوية من صفحة واحدة مع الختم.', 15000, 2, 1],
      ['ملف كامل', 'حتى خمس وثائق لمعاملة واحدة.', 60000, 4, 1],
    ],
    extras: { express: 10000 },
    formats: ['pdf'],
    quantity: 'نسخة إلكترونية مختومة',
    asks: ['أرفق صور الوثائق', 'كيف تُكتب الأسماء في جواز السفر؟'],
    orders: 0,
    reviews: 0,
    age: 10,
  },
  {
    slug: 'website-articles-arabic',
    by: 'zahraa_kareem',
    part: 'content-writing',
    title: 'مقالات عربية يجدها الباحث ويكملها القارئ',
    about: `أكتب مقالات مبنية على أسئلة حقيقية يبحث عنها الناس في العراق، بلغة سلسة وأمثلة محلية. كل مقال أصلي ومدقق، وفيه عناوين فرعية ومقدمة تجيب عن السؤال فوراً.

تستلم مع المقال وصفاً لنتائج البحث وثلاثة عناوين بديلة. يمكنني أيضاً اقتراح خطة مواضيع لثلاثة أشهر.`,
    tags: ['مقالات', 'كتابة محتوى', 'content', 'seo', 'مدونة'],
    packages: [
      ['مقال واحد', 'مقال من ٨٠٠ كلمة مع وصف لمحركات البحث.', 20000, 2, 2],
      ['٥ مقالات', 'خمسة مقالات مترابطة بموضوع واحد.', 90000, 8, 2],
      ['شهر كامل', 'اثنا عشر مقالاً وخطة مواضيع.', 200000, 30, 3],
    ],
    extras: { express: 10000, english: 20000 },
    formats: ['docx', 'google_doc'],
    quantity: '٨٠٠ كلمة للمقال',
    asks: ['ما موضوع الموقع؟', 'من الجمهور المستهدف؟'],
    orders: 124,
    reviews: 49,
  },
  {
    slug: 'thesis-proofreading',
    by: 'zahraa_kareem',
    part: 'proofreading',
    title: 'تدقيق لغوي لرسائل الماجستير والبحوث',
    about: `أصحح النحو والإملاء وعلامات الترقيم وصياغة الجمل الثقيلة، وأترك كل تعديل ظاهراً لتقبله أو ترفضه. لا أغيّر أفكارك ولا أكتب عنك، فالعمل العلمي عملك.

أراجع أيضاً توحيد المصطلحات وترقيم الجداول والهوامش وفق دليل جامعتك.`,
    tags: ['تدقيق لغوي', 'رسالة ماجستير', 'بحث', 'proofreading', 'تصحيح'],
    packages: [
      ['٢٠ صفحة', 'فصل واحد أو بحث قصير مع تعديلات ظاهرة.', 25000, 3, 1],
      ['١٠٠ صفحة', 'رسالة كاملة مع توحيد المصطلحات.', 100000, 9, 2],
    ],
    extras: { soon: 20000 },
    formats: ['docx'],
    quantity: 'ملف Word بتعديلات ظاهرة',
    asks: ['أرفق الملف ودليل الكتابة في جامعتك'],
    orders: 88,
    reviews: 35,
    scene: 'education-training',
  },
  {
    slug: 'cv-for-international-jobs',
    by: 'ruqaya_salih',
    part: 'cv-writing',
    title: 'An English CV that gets you the interview',
    about: `One page, strong verbs and numbers instead of adjectives. I ask you twelve questions, find what employers abroad care about, and write it so that both people and screening software can read it. You also get a short cover letter and a text for your online profile.

I have helped nurses, engineers and new graduates from Iraq into jobs in the Gulf, in Europe and with aid organisations.`,
    tags: ['cv', 'سيرة ذاتية', 'resume', 'وظيفة', 'cover letter'],
    packages: [
      ['CV alone', 'One page in English, as Word and PDF.', 20000, 2, 2],
      ['CV and letter', 'With a cover letter for one job advert.', 32000, 3, 2],
      ['Everything', 'CV, letter, profile text and a practice interview.', 60000, 5, 3],
    ],
    extras: { express: 10000, arabic: 10000 },
    formats: ['docx', 'pdf'],
    quantity: 'One page, two formats',
    asks: ['Attach your old CV or write down your jobs', 'Which job do you want?'],
    orders: 73,
    reviews: 38,
    scene: 'business',
  },
  {
    slug: 'english-conversation-lessons',
    by: 'ruqaya_salih',
    part: 'languages',
    title: 'دروس محادثة إنكليزية للمبتدئين والموظفين',
    about: `نتكلم من الدرس الأول، ولا نضيع الوقت في حفظ القواعد. كل درس حول موقف حقيقي: مقابلة عمل، مكالمة مع زبون، أو سفر. أرسل بعد الدرس ملخصاً وتسجيلاً قصيراً لأخطائك الثلاثة الأهم.

الأوقات مرنة بعد الخامسة عصراً، والدرس الملغى قبل يوم يُعوّض.`,
    tags: ['انكليزي', 'محادثة', 'دروس', 'english lessons', 'تعليم'],
    packages: [
      ['درس تجريبي', 'أربعون دقيقة لتحديد المستوى وخطة بسيطة.', 8000, 3, 0],
      ['٨ دروس', 'ثمانية دروس خلال شهر مع تمارين قصيرة.', 70000, 30, 0],
      ['٢٤ درساً', 'ثلاثة أشهر مع اختبار في البداية والنهاية.', 190000, 90, 0],
    ],
    formats: ['Zoom'],
    quantity: 'درس مباشر من ٤٠ دقيقة',
    asks: ['ما مستواك الآن؟', 'ما الأوقات التي تناسبك؟'],
    orders: 66,
    reviews: 34,
    promoted: true,
  },
  {
    slug: 'sixth-grade-maths-revision',
    by: 'sajjad_obaidi',
    part: 'school-lessons',
    title: 'مراجعة رياضيات السادس الإعدادي قبل الوزاري',
    about: `أشرح الفصول الستة بأسئلة الوزاري للسنوات العشر الماضية، وأركز على ما يتكرر. كل درس مسجل فيمكن للطالب إعادته، وبعده ورقة من عشرة أسئلة أصححها بنفسي.

خلال الشهر الأخير نحل امتحاناً كاملاً كل أسبوع بالوقت الحقيقي.`,
    tags: ['رياضيات', 'السادس', 'وزاري', 'دروس', 'maths'],
    packages: [
      ['فصل واحد', 'أربعة دروس مسجلة مع أوراق الأسئلة.', 30000, 14, 0],
      ['المنهج كاملاً', 'كل الفصول وثلاثة امتحانات تجريبية مصححة.', 140000, 60, 0],
    ],
    formats: ['pdf', 'mp4'],
    quantity: 'دروس مسجلة وأوراق أسئلة',
    asks: ['أي فصل هو الأصعب؟'],
    orders: 31,
    reviews: 17,
    scene: 'finance-accounting',
  },
  {
    slug: 'training-course-materials',
    by: 'ruqaya_salih',
    part: 'training-materials',
    title: 'إعداد حقيبة تدريبية كاملة لدورتك',
    about: `دليل للمدرّب، وكتيّب للمتدرب، وشرائح عرض، وتمارين عملية، واستبيان تقييم. أبني كل جلسة على ما سيستطيع المتدرب فعله في اليوم التالي، لا على كمية المعلومات.

أعددت حقائب لمنظمات محلية وغرف تجارة في ثلاث محافظات.`,
    tags: ['حقيبة تدريبية', 'دورة', 'تدريب', 'training', 'عرض'],
    packages: [
      ['يوم واحد', 'حقيبة ليوم تدريبي من ست ساعات.', 90000, 7, 2],
      ['ثلاثة أيام', 'حقيبة كاملة لثلاثة أيام مع اختبارات.', 220000, 14, 3],
    ],
    extras: { english: 60000 },
    formats: ['docx', 'pdf', 'PPTX'],
    sourceFiles: true,
    quantity: '٤ ملفات قابلة للتعديل',
    asks: ['من المتدربون وما خبرتهم؟'],
    orders: 15,
    reviews: 9,
  },
  {
    slug: 'social-media-management-month',
    by: 'mustafa_jasim',
    part: 'social-management',
    title: 'إدارة صفحاتك لشهر كامل: محتوى وردود وتقارير',
    about: `أتولى صفحتك كأنها صفحتي: خطة شهرية، ثلاثة منشورات في الأسبوع، ردود على الرسائل خلال ساعة في أوقات الدوام، وتقرير بسيط كل أسبوع يقول ما نجح وما سنغيّره.

أعمل مع عدد محدود من المتاجر في الوقت نفسه حتى يأخذ كل واحد حقه، ولذلك قد أغلق الطلبات أحياناً.`,
    tags: ['إدارة حسابات', 'سوشيال ميديا', 'social media', 'محتوى', 'فيسبوك'],
    packages: [
      ['صفحة واحدة', 'اثنا عشر منشوراً وردود على التعليقات.', 180000, 30, 2],
      ['صفحتان', 'عشرون منشوراً وردود على الرسائل وتقارير أسبوعية.', 320000, 30, 3],
    ],
    extras: { meeting: 15000 },
    quantity: 'شهر كامل من الإدارة',
    asks: ['ما روابط الصفحات؟', 'ما الذي لا تريد أن يُنشر أبداً؟'],
    orders: 97,
    reviews: 42,
    busy: true,
  },
  {
    slug: 'paid-ads-campaign-setup',
    by: 'mustafa_jasim',
    part: 'paid-ads',
    title: 'حملة إعلانية ممولة تقيس كلفة كل طلب',
    about: `أجهّز الحملة كاملة: الجمهور والنص والتصميم وتتبع الطلبات، وأشغّلها أسبوعين مع تعديلات يومية. الميزانية تدفعها أنت مباشرة للمنصة، وأنا لا ألمسها.

في نهاية الحملة تعرف بالضبط كم كلّفك كل زبون، وهل تستحق الحملة التوسيع أم الإيقاف.`,
    tags: ['إعلانات', 'إعلان ممول', 'ads', 'فيسبوك', 'تسويق', 'مبيعات'],
    packages: [
      ['حملة واحدة', 'إعداد حملة بثلاثة إعلانات ومتابعة أسبوع.', 60000, 8, 2],
      ['حملة كاملة', 'خمسة إعلانات وتتبع الطلبات ومتابعة أسبوعين.', 130000, 16, 3],
    ],
    extras: { express: 20000, meeting: 15000 },
    quantity: 'حملة تعمل وتقرير نهائي',
    asks: ['ما المنتج وما سعره؟', 'ما الميزانية اليومية؟'],
    orders: 62,
    reviews: 55,
    promoted: true,
    busy: true,
  },
  {
    slug: 'seo-audit-arabic-site',
    by: 'ali_saadi',
    part: 'search-optimisation',
    title: 'فحص موقعك وخطة للظهور في نتائج البحث',
    about: `أفحص الموقع كما يراه محرك البحث وكما يراه زبون يبحث من هاتفه، وأكتب لك قائمة مرتبة: ما الذي يجب إصلاحه اليوم، وما الذي ينتظر. كل نقطة فيها مثال وصورة وطريقة التنفيذ، فيستطيع أي مطور تطبيقها.

لا أعد أحداً بالمرتبة الأولى، لكني أريك أرقام الزيارات قبل العمل وبعده.`,
    tags: ['سيو', 'seo', 'محركات البحث', 'جوجل', 'فحص موقع'],
    packages: [
      ['الفحص', 'تقرير من عشرين نقطة مرتبة بحسب الأهمية.', 50000, 4, 1],
      ['الفحص والتنفيذ', 'التقرير وتنفيذ أهم عشر نقاط على الموقع.', 150000, 10, 2],
    ],
    extras: { meeting: 15000 },
    formats: ['pdf'],
    quantity: 'تقرير واحد',
    asks: ['ما رابط الموقع؟', 'بأي كلمات تريد أن يجدك الناس؟'],
    orders: 22,
    reviews: 12,
    scene: 'data',
  },
  {
    slug: 'launch-marketing-plan',
    by: 'ammar_tamimi',
    part: 'marketing-plans',
    title: 'A 90-day marketing plan that you can really follow',
    about: `Most plans are forty pages that nobody opens twice. Mine is a calendar: what to do on which day, what it costs, and how you know whether it worked. I start from your budget, your free hours and the customers you already have.

Written for shops, restaurants and training centres in Iraqi cities, with local prices for design, photos and adverts.`,
    tags: ['marketing plan', 'خطة تسويقية', 'تسويق', 'launch', 'calendar'],
    packages: [
      ['30 days', 'A calendar for one month with budget and texts.', 60000, 4, 1],
      ['90 days', 'Three months, with weekly numbers to watch.', 140000, 7, 2],
    ],
    extras: { arabic: 20000, meeting: 20000 },
    formats: ['pdf', 'google_sheet'],
    quantity: 'One calendar and one budget sheet',
    asks: ['What do you sell and what is your monthly budget?'],
    orders: 18,
    reviews: 10,
    liked: 4,
    scene: 'business',
  },
];
