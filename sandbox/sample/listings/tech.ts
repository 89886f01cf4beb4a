import type { SampleListing } from './listing';

export const TECH_LISTINGS: readonly SampleListing[] = [
  {
    slug: 'online-store-full-setup',
    by: 'ali_saadi',
    part: 'online-stores',
    title: 'متجر إلكتروني كامل مع الدفع عند الاستلام والبطاقة',
    about: `متجر جاهز للبيع خلال أسبوعين: أقسام ومنتجات وسلة وحساب أجور التوصيل بحسب المحافظة، مع الدفع عند الاستلام أو بالبطاقة. لوحة تحكم بالعربية تضيف منها منتجاتك من الهاتف، وتصلك رسالة عند كل طلب جديد.

أرفع لك أول خمسين منتجاً، وأدرّبك على الباقي في مكالمة واحدة. الاستضافة لأول سنة ضمن السعر في الباقتين الأعلى.

ما أحتاجه منك: صور المنتجات وأسعارها، وشعار المتجر إن وجد.`,
    tags: ['متجر', 'متجر إلكتروني', 'online store', 'ecommerce', 'بيع', 'توصيل'],
    packages: [
      ['انطلاقة', 'متجر حتى ٥٠ منتجاً مع الدفع عند الاستلام.', 350000, 12, 2],
      ['نمو', 'منتجات بلا حد، دفع بالبطاقة، كوبونات خصم واستضافة سنة.', 650000, 18, 4],
      ['احتراف', 'كل ما سبق مع تطبيق أندرويد للمتجر وربط شركة التوصيل.', 1400000, 35, -1],
    ],
    extras: { support: 75000, meeting: 20000, english: 60000 },
    formats: ['source_code', 'deployed_link'],
    sourceFiles: true,
    quantity: 'متجر واحد يعمل على نطاقك',
    asks: ['ما الذي تبيعه وكم منتجاً لديك؟', 'هل لديك نطاق أو موقع حالي؟'],
    faq: [
      [
        'هل أدفع شيئاً كل شهر؟',
        'لا توجد رسوم شهرية لي. تدفع سنوياً للاستضافة والنطاق فقط، ونحو ٦٠ ألف دينار تكفي لمعظم المتاجر.',
        'Is there a monthly fee?',
        'None to me. You only pay for hosting and the domain once a year; about 60,000 IQD is enough for most shops.',
      ],
      [
        'هل أستطيع تعديل الأسعار بنفسي؟',
        'نعم، من هاتفك وفي ثوانٍ. أشرح لك ذلك في مكالمة التسليم.',
        'Can I change prices myself?',
        'Yes, from your phone and in seconds. I show you how in the hand-over call.',
      ],
    ],
    orders: 46,
    reviews: 25,
    promoted: true,
    pictures: 5,
  },
  {
    slug: 'company-website-arabic-english',
    by: 'ali_saadi',
    part: 'web-development',
    title: 'موقع تعريفي سريع لشركتك بالعربية والإنكليزية',
    about: `موقع من خمس صفحات يفتح خلال ثانيتين حتى على إنترنت ضعيف، ويظهر في نتائج البحث باسم شركتك وخدماتك. يتحول بين العربية والإنكليزية بضغطة، ويوصل الزائر إلى رقمك وموقعك على الخريطة بلا عناء.

أكتب معك النصوص إن لم تكن جاهزة، وأسلّمك كل كلمات المرور في ورقة واحدة. موقعك ملكك، ولا أربطك بي.`,
    tags: ['موقع', 'موقع شركة', 'website', 'تصميم موقع', 'react'],
    packages: [
      ['صفحة واحدة', 'صفحة هبوط واحدة بلغة واحدة مع نموذج تواصل.', 120000, 5, 2],
      ['خمس صفحات', 'خمس صفحات بلغتين مع مدونة بسيطة.', 280000, 10, 3],
      ['موقع متكامل', 'حتى ١٥ صفحة، حجز مواعيد، وربط بخرائط البحث.', 560000, 20, 4],
    ],
    extras: { support: 50000, soon: 70000 },
    formats: ['source_code', 'deployed_link'],
    sourceFiles: true,
    quantity: 'موقع منشور وملفاته',
    asks: ['ما خدمات الشركة؟', 'أرفق الشعار وصور الشركة'],
    orders: 63,
    reviews: 31,
    pictures: 3,
  },
  {
    slug: 'fix-wordpress-same-day',
    by: 'bilal_fadhil',
    part: 'support-servers',
    title: 'إصلاح موقع ووردبريس معطل في اليوم نفسه',
    about: `شاشة بيضاء، رسالة خطأ، موقع مخترق أو بطيء جداً؟ آخذ نسخة احتياطية أولاً، ثم أجد السبب وأصلحه وأشرح لك ما حدث وكيف تتجنبه. إن لم أستطع إصلاح العطل فلن تدفع شيئاً.

أعمل كل يوم حتى منتصف الليل، وأغلب الأعطال تنتهي خلال ثلاث ساعات.`,
    tags: ['ووردبريس', 'wordpress', 'إصلاح موقع', 'اختراق', 'بطء'],
    packages: [
      ['عطل واحد', 'إصلاح عطل واحد مع نسخة احتياطية كاملة.', 25000, 1, 1],
      ['إصلاح وتسريع', 'إصلاح الأعطال وتسريع الصفحات وتحديث الإضافات.', 55000, 2, 2],
      ['تنظيف اختراق', 'إزالة الملفات الضارة وإغلاق الثغرات ومراقبة أسبوعين.', 90000, 3, 2],
    ],
    extras: { support: 30000 },
    formats: ['deployed_link'],
    quantity: 'موقع واحد يعمل من جديد',
    asks: ['ما رابط الموقع وما الذي تراه عند فتحه؟'],
    orders: 118,
    reviews: 47,
  },
  {
    slug: 'react-native-mobile-app',
    by: 'rebin_salih',
    part: 'mobile-apps',
    title: 'Android and iOS app from one code base',
    about: `From a rough idea to both stores. We start with the two or three things your customers do most, build those properly, and put the app into real hands after three weeks. Everything else comes after people use it.

Your app will work in Arabic, Kurdish and English, remember its content without a connection, and send notifications. You own the code, the store accounts and the data from the first day.

Have a look at my portfolio for a pharmacy finder and a taxi app that are live in Erbil.`,
    tags: ['mobile app', 'تطبيق', 'android', 'ios', 'react native', 'تطبيق جوال'],
    packages: [
      ['First version', 'Up to 6 screens, one language, Android only.', 900000, 21, 2],
      ['Both stores', 'Up to 15 screens, two languages, Android and iOS.', 2200000, 45, 4],
      [
        'With a dashboard',
        'Everything above, with a web dashboard for your team.',
        3800000,
        70,
        -1,
      ],
    ],
    extras: { support: 150000, meeting: 25000 },
    formats: ['source_code', 'zip'],
    sourceFiles: true,
    quantity: 'One app, its code and store pages',
    asks: ['What should people do with the app first?', 'Do you have designs already?'],
    orders: 14,
    reviews: 9,
    promoted: true,
    pictures: 4,
  },
  {
    slug: 'publish-app-to-play-store',
    by: 'rebin_salih',
    part: 'mobile-apps',
    title: 'I will publish your app and fix a rejected release',
    about: `Store reviews can be frustrating. I prepare your listing, privacy form, screenshots and signing, send the release, and answer the reviewers until it is live. If your update was rejected, send me the message and I will tell you within a day what has to change.

I have released more than twenty apps from Iraq and know which questions come up for local developer accounts.`,
    tags: ['play store', 'app store', 'نشر تطبيق', 'رفع تطبيق', 'release'],
    packages: [
      ['One store', 'Listing, forms and release on one store.', 60000, 4, 1],
      ['Both stores', 'Android and iOS, with screenshots in two languages.', 110000, 7, 2],
    ],
    extras: { express: 25000, arabic: 15000 },
    formats: ['deployed_link'],
    quantity: 'One published release',
    asks: ['Attach the app file and any message from the store'],
    orders: 33,
    reviews: 16,
    liked: 4,
  },
  {
    slug: 'whatsapp-order-website',
    by: 'bilal_fadhil',
    part: 'online-stores',
    title: 'صفحة طلبات بسيطة ترسل السلة إلى واتساب',
    about: `لا تحتاج متجراً كبيراً إن كنت تبيع من البيت. صفحة واحدة فيها منتجاتك، يختار الزبون ما يريد، وتصلك قائمة مرتبة على واتساب مع العنوان والمجموع. تعدّل الأسعار من جدول بسيط على هاتفك.

تناسب الحلويات والطبخ المنزلي والملابس. تعمل مجاناً بلا استضافة شهرية.`,
    tags: ['واتساب', 'صفحة طلبات', 'متجر بسيط', 'whatsapp', 'مشروع منزلي'],
    packages: [
      ['حتى ٢٠ منتجاً', 'صفحة واحدة مع سلة وحساب المجموع تلقائياً.', 45000, 2, 2],
      ['حتى ١٠٠ منتج', 'أقسام وبحث وأجور توصيل لكل محافظة.', 80000, 4, 3],
    ],
    extras: { express: 15000, english: 15000 },
    formats: ['deployed_link'],
    quantity: 'صفحة واحدة ورابط قصير',
    asks: ['أرفق المنتجات والأسعار', 'ما رقم واتساب الطلبات؟'],
    orders: 57,
    reviews: 29,
  },
  {
    slug: 'unity-casual-game',
    by: 'rebin_salih',
    part: 'game-development',
    title: 'Small 2D phone game with your own characters',
    about: `A complete casual game for Android: runner, puzzle, quiz or match. I build it with simple art that can be exchanged later, twenty levels to begin with, and sound. Great for campaigns, schools and for testing whether an idea is fun before spending real money.

You can try a playable version after the first week and steer from there.`,
    tags: ['game', 'لعبة', 'unity', 'برمجة ألعاب', '2d'],
    packages: [
      ['Prototype', 'A playable idea with three levels, to see whether it is fun.', 250000, 8, 1],
      ['Small game', 'Twenty levels, sound, menus and a store-ready file.', 800000, 30, 3],
    ],
    extras: { source: 100000, arabic: 40000 },
    formats: ['zip'],
    sourceFiles: false,
    quantity: 'One Android game',
    asks: ['Which game is closest to what you have in mind?'],
    orders: 0,
    reviews: 0,
    age: 9,
  },
  {
    slug: 'server-move-and-backup',
    by: 'bilal_fadhil',
    part: 'support-servers',
    title: 'نقل موقعك إلى استضافة جديدة بلا انقطاع',
    about: `أنقل الموقع والبريد وقواعد البيانات إلى الاستضافة الجديدة، وأجرّب كل شيء هناك قبل أن أحوّل النطاق، فلا يلاحظ زوارك أي توقف. تحصل أيضاً على نسخة احتياطية أسبوعية تلقائية تُحفظ في مكان منفصل.

إن كنت لا تعرف أي استضافة تناسبك، أرسل لي رابط الموقع وسأنصحك بصراحة، ولا أتقاضى عمولة من أحد.`,
    tags: ['استضافة', 'نقل موقع', 'hosting', 'نسخة احتياطية', 'سيرفر'],
    packages: [
      ['موقع واحد', 'نقل موقع واحد مع بريده ونسخة احتياطية.', 40000, 2, 1],
      ['حتى خمسة مواقع', 'نقل خمسة مواقع وضبط الحماية والنسخ الأسبوعية.', 130000, 5, 2],
    ],
    extras: { support: 30000 },
    formats: ['deployed_link'],
    quantity: 'موقع يعمل في مكانه الجديد',
    asks: ['ما رابط الموقع وحجمه التقريبي؟'],
    orders: 41,
    reviews: 18,
  },
  {
    slug: 'customer-chatbot-arabic',
    by: 'saif_nouri',
    part: 'chatbots',
    title: 'روبوت محادثة يرد على زبائنك باللهجة العراقية',
    about: `يرد على الأسئلة المتكررة عن الأسعار والتوصيل وأوقات الدوام في ثوانٍ، ويسلّم المحادثة لموظف حقيقي عندما لا يعرف الجواب. أدرّبه على محادثاتك السابقة وقائمة منتجاتك، وأجرّبه معك أسبوعاً قبل أن يكلّم أي زبون.

لا يعطي الروبوت أسعاراً من عنده ولا وعوداً، فهو يجيب من القائمة التي توافق عليها فقط.`,
    tags: ['روبوت محادثة', 'chatbot', 'ذكاء اصطناعي', 'ai', 'خدمة زبائن', 'رد آلي'],
    packages: [
      ['صفحة واحدة', 'روبوت لصفحة واحدة يعرف حتى ٥٠ سؤالاً.', 150000, 6, 2],
      ['كل القنوات', 'ثلاث قنوات وربط بالمنتجات والأسعار مباشرة.', 380000, 12, 3],
    ],
    extras: { support: 50000, meeting: 20000 },
    formats: ['deployed_link'],
    quantity: 'روبوت واحد مدرّب على نشاطك',
    asks: ['ما أكثر عشرة أسئلة تصلك؟'],
    orders: 21,
    reviews: 13,
    promoted: true,
  },
  {
    slug: 'automate-daily-reports',
    by: 'saif_nouri',
    part: 'ai-automation',
    title: 'أتمتة التقارير والفواتير بين أدواتك',
    about: `إن كان موظفك ينسخ الأرقام كل مساء من مكان إلى آخر، فهذا عمل يستطيع الحاسوب إنجازه وحده. أربط جدول المبيعات بالبريد وواتساب والمحاسبة، فيصلك تقرير كل مساء وتُرسل الفاتورة فور تسجيل الطلب.

نبدأ بمهمة واحدة تأخذ منك أكثر الوقت، ونقيس كم ساعة وفّرت قبل أن ننتقل إلى غيرها.`,
    tags: ['أتمتة', 'automation', 'تقارير', 'فواتير', 'api'],
    packages: [
      ['مهمة واحدة', 'أتمتة مهمة يومية واحدة بين أداتين.', 90000, 4, 2],
      ['ثلاث مهام', 'ثلاث مهام مع تنبيه عند أي خلل.', 220000, 9, 3],
    ],
    extras: { support: 40000, meeting: 15000 },
    formats: ['source_code'],
    sourceFiles: true,
    quantity: 'بعدد المهام في الباقة',
    asks: ['صف المهمة التي تريد أتمتتها خطوة بخطوة'],
    orders: 12,
    reviews: 7,
  },
  {
    slug: 'ai-product-pictures',
    by: 'saif_nouri',
    part: 'ai-pictures',
    title: 'صور إعلانية لمنتجك بخلفيات من الذكاء الاصطناعي',
    about: `أرسل صورة عادية لمنتجك من هاتفك، وأضعه في مشهد يناسبه: مطبخ بغدادي، حديقة عند الغروب، أو طاولة رخام. المنتج نفسه لا يتغير، لا لونه ولا شكله ولا كتابته، وما يُولَّد هو الخلفية فقط.

أراجع كل صورة بنفسي وأصحح الظلال والانعكاسات يدوياً حتى تبدو حقيقية.`,
    tags: ['صور منتجات', 'ذكاء اصطناعي', 'ai pictures', 'إعلان', 'خلفيات'],
    packages: [
      ['٥ صور', 'خمس صور لمنتج واحد بخلفيات مختلفة.', 20000, 1, 2],
      ['٢٠ صورة', 'عشرون صورة حتى خمسة منتجات بمقاسات المنشورات والستوري.', 60000, 3, 2],
    ],
    extras: { express: 10000 },
    formats: ['jpg', 'png'],
    quantity: '٥ أو ٢٠ صورة بحسب الباقة',
    asks: ['أرفق صور المنتج من أكثر من جهة'],
    orders: 35,
    reviews: 19,
    scene: 'photography',
  },
  {
    slug: 'private-document-assistant',
    by: 'lana_omar',
    part: 'chatbots',
    title: 'An assistant that answers from your own documents',
    about: `Your team asks the same questions about contracts, manuals and rules every week. I set up a private assistant that reads those documents and answers in Arabic or English, always naming the page it took the answer from. When the documents say nothing, it says so.

Your files stay on a server that you control. I bring twenty test questions with known answers and we only finish when it gets them right.`,
    tags: ['ai', 'documents', 'assistant', 'ذكاء اصطناعي', 'مساعد', 'search'],
    packages: [
      ['Up to 50 documents', 'One language, a simple chat page for your team.', 300000, 10, 2],
      [
        'Up to 500 documents',
        'Arabic and English, user accounts and usage reports.',
        700000,
        21,
        3,
      ],
    ],
    extras: { support: 90000, meeting: 20000 },
    formats: ['deployed_link', 'source_code'],
    sourceFiles: true,
    quantity: 'One assistant on your server',
    asks: ['What kind of documents are they, and in which languages?'],
    orders: 6,
    reviews: 4,
  },
];
