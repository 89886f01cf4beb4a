import type { SampleListing } from './listing';

export const DESIGN_LISTINGS: readonly SampleListing[] = [
  {
    slug: 'arabic-logo-identity',
    by: 'maryam_hussein',
    part: 'logo-design',
    title: 'تصميم شعار عربي بخط مرسوم خصيصاً لاسمك',
    about: `أرسم اسم مشروعك حرفاً حرفاً، فلا يشبه شعارك أي خط جاهز. تبدأ معي بثلاث أفكار مختلفة بالأبيض والأسود، ثم نختار واحدة ونلوّنها ونجرّبها على اللافتة والكيس وصفحة الإنستغرام قبل أن تعتمدها.

ما أحتاجه منك: اسم المشروع، ما تبيعه، وثلاثة شعارات تعجبك مع سبب إعجابك بها.

تستلم الشعار بكل الصيغ، مع دليل من صفحة واحدة يشرح الألوان والمسافات لمن سيطبع لك لاحقاً.`,
    tags: ['شعار', 'لوغو', 'logo', 'هوية بصرية', 'خط عربي', 'branding'],
    packages: [
      ['شعار فقط', 'ثلاث أفكار أولية، وشعار نهائي واحد بصيغ PNG وSVG.', 60000, 5, 2],
      ['شعار ودليل', 'الشعار مع دليل استخدام من صفحة واحدة وبطاقة عمل.', 110000, 7, 3],
      ['هوية كاملة', 'شعار ودليل من ٢٠ صفحة وأكياس ولافتة وقوالب منشورات.', 260000, 14, -1],
    ],
    extras: { soon: 25000, source: 20000, english: 30000 },
    formats: ['png', 'svg', 'pdf', 'ai'],
    sourceFiles: true,
    quantity: '٣ أفكار أولية وشعار نهائي واحد',
    asks: ['ما اسم المشروع وما معناه بالنسبة لك؟', 'أرفق ثلاثة شعارات تعجبك'],
    faq: [
      [
        'هل أملك حقوق الشعار بعد التسليم؟',
        'نعم، تنتقل إليك كل الحقوق عند اكتمال الطلب، ويمكنك تسجيل الشعار كعلامة تجارية.',
        'Do I own the logo afterwards?',
        'Yes. All rights pass to you when the order is completed, and you can register the logo as a trademark.',
      ],
      [
        'ماذا لو لم تعجبني الأفكار الثلاث؟',
        'أرسم فكرتين جديدتين مرة واحدة بلا مقابل، بعد أن نتفق على ما لم يعجبك.',
        'What if I like none of the three ideas?',
        'I draw two new ones once, free of charge, after we talk about what did not work.',
      ],
    ],
    orders: 84,
    reviews: 41,
    promoted: true,
    pictures: 4,
    scene: 'arabic-lettering',
  },
  {
    slug: 'modern-logo-startups',
    by: 'shilan_ahmed',
    part: 'logo-design',
    title: 'Simple logo that works in Arabic, Kurdish and English',
    about: `One mark, three scripts, one family. I design logos for businesses whose customers read from both sides, so your name looks equally at home on a shop front in Sulaymaniyah and on a business card in Dubai.

You get two directions to choose from, each shown on real things: an app icon, a delivery box and a social profile. After your choice I refine it until it is clean at 16 pixels and at two metres.

Please tell me who buys from you and which feeling they should leave with.`,
    tags: ['logo', 'شعار', 'لوغو', 'multilingual', 'startup', 'brand'],
    packages: [
      ['One script', 'Two directions, one final logo in the script of your choice.', 75000, 5, 2],
      ['Two scripts', 'The final logo in two scripts that share one character.', 120000, 7, 3],
      [
        'Three scripts',
        'Arabic, Kurdish and English, with an app icon and a short guide.',
        185000,
        10,
        4,
      ],
    ],
    extras: { soon: 30000, source: 15000, printing: 10000 },
    formats: ['png', 'svg', 'pdf'],
    sourceFiles: true,
    quantity: '2 directions, 1 final logo',
    asks: ['What does your business do, in one sentence?', 'Which colours should I avoid?'],
    orders: 52,
    reviews: 27,
  },
  {
    slug: 'restaurant-menu-design',
    by: 'noor_hashimi',
    part: 'print-design',
    title: 'قائمة طعام تفتح الشهية، جاهزة للطباعة والواتساب',
    about: `أصمم قوائم للمطاعم والمقاهي بترتيب يساعد الزبون على الاختيار بسرعة، ويبرز الأصناف الأكثر ربحاً لك. تستلم نسختين: واحدة للطباعة بدقة عالية، وأخرى خفيفة ترسلها للزبائن على الهاتف أو تضعها خلف رمز QR على الطاولة.

أرسل لي الأصناف والأسعار كما هي، حتى لو كانت مكتوبة بخط اليد، وسأرتبها وأدقق أسماءها بالعربية والإنكليزية. إن لم تكن لديك صور للأطباق فأنا أختار رسومات تناسب مطبخك.`,
    tags: ['منيو', 'قائمة طعام', 'مطعم', 'مقهى', 'menu', 'restaurant'],
    packages: [
      ['صفحتان', 'قائمة من صفحتين حتى ٤٠ صنفاً، للطباعة وللهاتف.', 35000, 3, 2],
      ['أربع صفحات', 'أربع صفحات حتى ٩٠ صنفاً مع رمز QR.', 60000, 4, 3],
      ['كتيّب كامل', 'كتيّب حتى ١٢ صفحة بلغتين ولوح للحائط.', 120000, 7, 4],
    ],
    extras: { express: 20000, english: 15000, printing: 5000 },
    formats: ['pdf', 'png'],
    sourceFiles: false,
    quantity: 'ملف للطباعة وملف للهاتف',
    asks: ['أرفق الأصناف والأسعار', 'ما ألوان المطعم؟'],
    orders: 65,
    reviews: 58,
    promoted: true,
    pictures: 3,
    scene: 'menus',
  },
  {
    slug: 'instagram-posts-monthly',
    by: 'hiba_abdullah',
    part: 'social-media-design',
    title: 'تصميم ١٠ منشورات إنستغرام متناسقة لمتجرك',
    about: `منشورات مرتبة بألوان متجرك وخط واحد واضح، حتى يعرف الزبون صفحتك من أول نظرة. أكتب لك أيضاً جملة قصيرة لكل منشور، ويمكنك تغيير النصوص بنفسك بعد ذلك لأني أسلّم القالب مفتوحاً.

مناسب للمشاريع المنزلية: حلويات، ملابس، إكسسوارات، عطور. أرسل صور المنتجات كما هي من هاتفك وأنا أتولى الباقي.`,
    tags: ['انستغرام', 'منشورات', 'سوشيال ميديا', 'بوستات', 'instagram'],
    packages: [
      ['٥ منشورات', 'خمسة منشورات بمقاس واحد مع نص قصير لكل منها.', 15000, 2, 2],
      ['١٠ منشورات', 'عشرة منشورات ومعها نسخ للستوري وقالب مفتوح.', 25000, 4, 2],
      ['شهر كامل', 'عشرون منشوراً وثمانية أغلفة للهايلايت وخطة نشر.', 45000, 8, 3],
    ],
    extras: { express: 10000, source: 5000 },
    formats: ['png', 'jpg'],
    sourceFiles: true,
    quantity: '١٠ منشورات بمقاس ١٠٨٠×١٣٥٠',
    asks: ['أرفق صور المنتجات', 'ما الألوان المفضلة لديك؟'],
    orders: 9,
    reviews: 6,
    age: 30,
  },
  {
    slug: 'mobile-app-interface-design',
    by: 'shilan_ahmed',
    part: 'ui-ux-design',
    title: 'App design in Figma, ready for Arabic and English',
    about: `I design phone apps screen by screen, in both reading directions, with every state that developers will ask about: empty, loading, error and offline. Before drawing anything we spend half an hour on what your customers do today without your app.

You receive a tidy Figma file with components, a clickable prototype to test with five people, and notes for your developer. I have designed delivery, clinic and booking apps that are in daily use in Erbil and Baghdad.`,
    tags: ['ui', 'ux', 'figma', 'تصميم تطبيق', 'واجهات', 'app design'],
    packages: [
      ['5 screens', 'Five screens in one language, with components.', 150000, 7, 2],
      ['12 screens', 'Twelve screens in Arabic and English, with a prototype.', 340000, 14, 3],
      ['Whole app', 'Up to thirty screens, a design system and two test sessions.', 750000, 28, -1],
    ],
    extras: { meeting: 25000, soon: 60000 },
    formats: ['Figma', 'pdf'],
    sourceFiles: true,
    quantity: 'One Figma file with all screens',
    asks: [
      'What should people be able to do with the app?',
      'Is there an app that you like to use?',
    ],
    orders: 38,
    reviews: 22,
    pictures: 5,
    scene: 'design-creative',
  },
  {
    slug: 'product-packaging-design',
    by: 'noor_hashimi',
    part: 'print-design',
    title: 'تصميم عبوة منتج تقف على الرف بثقة',
    about: `عبوات للعسل والتمر والقهوة والصابون ومستحضرات العناية. أبدأ من مقاس العلبة الحقيقي الذي يعطيك إياه المعمل، وأراعي مكان الباركود وتاريخ الانتهاء والمكونات كما تطلبها الجهات المختصة.

أريك العبوة بشكل ثلاثي الأبعاد قبل الطباعة حتى لا تدفع ثمن الخطأ مرتين، وأتواصل مع المطبعة مباشرة إذا رغبت بذلك.`,
    tags: ['تغليف', 'عبوة', 'علبة', 'packaging', 'منتج', 'ملصق'],
    packages: [
      ['ملصق', 'ملصق واحد لقنينة أو برطمان، جاهز للطباعة.', 40000, 4, 2],
      ['علبة', 'علبة كاملة بكل أوجهها مع عرض ثلاثي الأبعاد.', 90000, 7, 3],
      ['مجموعة', 'ثلاثة منتجات بتصميم متناسق مع عرض لكل منها.', 200000, 12, 3],
    ],
    extras: { source: 20000, english: 15000, printing: 10000 },
    formats: ['pdf', 'ai', 'png'],
    sourceFiles: true,
    quantity: 'ملف طباعة وصورة ثلاثية الأبعاد',
    asks: ['أرفق مقاسات العلبة من المعمل', 'ما المكونات والمعلومات الإلزامية؟'],
    orders: 47,
    reviews: 24,
  },
  {
    slug: 'children-book-illustration',
    by: 'aya_mahmoud',
    part: 'illustration',
    title: 'رسوم ملوّنة لقصص الأطفال والكتب المدرسية',
    about: `أرسم شخصيات يحبها الأطفال وتبقى على شكلها من الصفحة الأولى حتى الأخيرة. نبدأ برسم الشخصية الرئيسية وحدها حتى توافق عليها، ثم أرسل المشاهد بالأبيض والأسود قبل التلوين.

رسمت حتى الآن أحد عشر كتاباً لدور نشر في بغداد وبيروت. الرسوم بدقة الطباعة، وأترك مكاناً مريحاً للنص العربي في كل صفحة.`,
    tags: ['رسم', 'قصص أطفال', 'illustration', 'شخصيات', 'كتاب'],
    packages: [
      ['مشهد واحد', 'مشهد ملوّن بصفحة كاملة بدقة الطباعة.', 30000, 3, 2],
      ['قصة قصيرة', 'ثمانية مشاهد وغلاف مع رسم الشخصيات.', 230000, 18, 2],
      ['كتاب كامل', 'ستة عشر مشهداً وغلاف وتنسيق النصوص داخل الصفحات.', 420000, 30, 3],
    ],
    extras: { source: 40000, revision: 15000 },
    formats: ['png', 'pdf', 'psd'],
    sourceFiles: false,
    quantity: 'بعدد مشاهد الباقة',
    asks: ['أرفق نص القصة', 'ما عمر القراء؟'],
    orders: 26,
    reviews: 15,
  },
  {
    slug: 'wedding-invitation-card',
    by: 'maryam_hussein',
    part: 'print-design',
    title: 'دعوة زفاف إلكترونية ومطبوعة بخط الثلث',
    about: `دعوة أنيقة تُرسل على الواتساب وتُطبع بالجودة نفسها. أكتب الأسماء بخط الثلث أو الديواني، وأضيف إطاراً من الزخرفة البغدادية أو زهوراً مائية حسب ذوقك.

يمكن إضافة خريطة القاعة ورمز لتأكيد الحضور. أسلّم خلال أربعة أيام، وأقل من ذلك إن كان الموعد قريباً.`,
    tags: ['دعوة زفاف', 'بطاقة', 'خط الثلث', 'invitation', 'wedding'],
    packages: [
      ['إلكترونية', 'صورة واحدة للإرسال على الهاتف بثلاثة ألوان للاختيار.', 20000, 3, 2],
      ['إلكترونية ومطبوعة', 'النسختان معاً مع ظرف ورمز خريطة القاعة.', 40000, 4, 3],
    ],
    extras: { express: 15000, english: 10000, printing: 5000 },
    formats: ['png', 'pdf'],
    quantity: 'دعوة واحدة بصيغتين',
    asks: ['ما الأسماء كما تُكتب في الدعوة، والموعد واسم القاعة؟'],
    orders: 71,
    reviews: 33,
    scene: 'invitations',
  },
  {
    slug: 'تصميم-لافتة-محل',
    by: 'noor_hashimi',
    part: 'logo-design',
    title: 'تصميم لافتة محل تُقرأ من آخر الشارع',
    about: `لافتة واضحة نهاراً وليلاً، مرسومة على صورة محلك الحقيقية حتى ترى النتيجة قبل أن تدفع للحداد والخطاط. أحسب حجم الحروف بحسب عرض الشارع، وأعطيك ملف القص والإنارة الذي تطلبه ورشة التنفيذ.

أرسل صورة أمامية للمحل ومقاس الواجهة التقريبي، ويكفي ذلك للبدء.`,
    tags: ['لافتة', 'محل', 'واجهة', 'شعار', 'signboard'],
    packages: [
      ['تصميم اللافتة', 'لافتة واحدة على صورة محلك مع ملف التنفيذ.', 30000, 2, 2],
      ['لافتة وواجهة', 'اللافتة وملصقات الزجاج ولوحة أوقات الدوام.', 55000, 4, 3],
    ],
    extras: { express: 15000 },
    formats: ['pdf', 'ai'],
    sourceFiles: true,
    quantity: 'تصميم واحد مع ملف القص',
    asks: ['أرفق صورة واجهة المحل', 'ما مقاس الواجهة؟'],
    orders: 29,
    reviews: 14,
    liked: 4,
    scene: 'arabic-lettering',
  },
];
