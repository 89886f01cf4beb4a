import type { SampleListing } from './listing';

export const OFFICE_LISTINGS: readonly SampleListing[] = [
  {
    slug: 'investor-presentation',
    by: 'ammar_tamimi',
    part: 'presentations',
    title: 'عرض تقديمي يقنع المستثمر في عشر شرائح',
    about: `أرتب قصتك قبل أن أفتح برنامج العروض: المشكلة، الحل، الأرقام، والطلب الواضح في النهاية. ثم أصمم الشرائح بخط كبير ورسوم بسيطة، وأكتب لك ما ستقوله مع كل واحدة.

يشمل السعر جلسة تدريب على الإلقاء والأسئلة الصعبة المتوقعة في الباقة الأعلى.`,
    tags: ['عرض تقديمي', 'بوربوينت', 'presentation', 'مستثمر', 'pitch'],
    packages: [
      ['١٠ شرائح', 'تصميم عشر شرائح من محتواك الجاهز.', 50000, 4, 2],
      ['قصة وتصميم', 'كتابة القصة وتصميم ١٥ شريحة مع نص الإلقاء.', 120000, 7, 3],
    ],
    extras: { soon: 25000, english: 30000 },
    formats: ['PPTX', 'pdf'],
    sourceFiles: true,
    quantity: 'ملف عرض قابل للتعديل',
    asks: ['أرفق ما لديك من معلومات', 'أمام من ستعرض؟'],
    orders: 36,
    reviews: 19,
  },
  {
    slug: 'virtual-assistant-hours',
    by: 'hiba_abdullah',
    part: 'virtual-assistance',
    title: 'مساعدة افتراضية: رسائل ومواعيد وجداول',
    about: `أرد على الرسائل والمكالمات المكتوبة، وأرتب مواعيدك، وأتابع الطلبات مع المندوبين، وأسلّمك كل مساء قائمة قصيرة بما تم وما ينتظر قرارك. مناسبة للأطباء والمحامين وأصحاب المتاجر الذين لا وقت لديهم للهاتف.

أوقّع تعهداً بالسرية قبل البدء.`,
    tags: ['مساعدة افتراضية', 'سكرتارية', 'virtual assistant', 'مواعيد'],
    packages: [
      ['٥ ساعات', 'خمس ساعات موزعة على أسبوع كما يناسبك.', 25000, 7, 0],
      ['٢٠ ساعة', 'عشرون ساعة خلال شهر مع تقرير يومي.', 90000, 30, 0],
    ],
    quantity: 'ساعات عمل مسجلة',
    asks: ['ما المهام التي تأخذ وقتك؟'],
    orders: 7,
    reviews: 5,
    age: 34,
  },
  {
    slug: 'business-plan-bank-loan',
    by: 'ammar_tamimi',
    part: 'business-plans',
    title: 'خطة عمل لمشروعك الصغير أو لقرض مصرفي',
    about: `خطة واضحة بالأرقام العراقية: الإيجار والرواتب والكهرباء والمولدة، لا أرقام من كتب أجنبية. أكتبها بالصيغة التي تطلبها مبادرات القروض، وأشرحها لك حتى تستطيع الدفاع عنها في المقابلة.

تتضمن الخطة ثلاثة احتمالات: متفائل وواقعي وصعب، حتى تعرف كم تحتمل قبل أن تبدأ.`,
    tags: ['خطة عمل', 'قرض', 'مشروع صغير', 'business plan'],
    packages: [
      ['خطة مختصرة', 'عشر صفحات مع جدول الكلف والإيرادات.', 80000, 6, 1],
      ['خطة كاملة', 'خمس وعشرون صفحة بثلاثة احتمالات وجلسة شرح.', 190000, 12, 2],
    ],
    extras: { meeting: 20000, english: 50000 },
    formats: ['docx', 'xlsx'],
    sourceFiles: true,
    quantity: 'خطة مكتوبة وجدول مالي',
    asks: ['ما المشروع وفي أي مدينة؟', 'كم رأس المال المتوفر؟'],
    orders: 49,
    reviews: 23,
    pictures: 2,
  },
  {
    slug: 'monthly-bookkeeping',
    by: 'hassan_mousawi',
    part: 'bookkeeping',
    title: 'مسك حسابات متجرك شهرياً بلا تعقيد',
    about: `صوّر الفواتير بهاتفك وأرسلها، وأنا أرتبها وأسجلها وأعطيك في نهاية كل شهر ورقة واحدة: كم دخل، كم خرج، وكم ربحت فعلاً. تعرف أيضاً أي منتج يربح وأي منتج يأخذ من جيبك.

كل السجلات وفق النظام المحاسبي المعتمد، فلا تبدأ من الصفر عند الحاجة إلى ميزانية رسمية.`,
    tags: ['محاسبة', 'حسابات', 'مسك دفاتر', 'accounting', 'فواتير'],
    packages: [
      ['حتى ١٠٠ قيد', 'شهر واحد لمتجر صغير مع ملخص الأرباح.', 60000, 7, 1],
      ['حتى ٤٠٠ قيد', 'شهر واحد مع المخزون وحسابات الموردين.', 130000, 10, 1],
    ],
    extras: { meeting: 15000 },
    formats: ['xlsx', 'pdf'],
    sourceFiles: true,
    quantity: 'ملف شهري وملخص من صفحة',
    asks: ['ما نوع النشاط وكم فاتورة في الشهر تقريباً؟'],
    orders: 102,
    reviews: 40,
  },
  {
    slug: 'feasibility-study-restaurant',
    by: 'hassan_mousawi',
    part: 'feasibility-studies',
    title: 'دراسة جدوى لمطعم أو مقهى قبل توقيع الإيجار',
    about: `قبل أن تدفع مقدمة الإيجار، اعرف كم زبوناً تحتاج كل يوم حتى لا تخسر. أحسب كلفة كل طبق، ورواتب العاملين، والكهرباء والغاز والمولدة، وأقارن الموقع الذي اخترته بموقعين آخرين في المنطقة نفسها.

أقول لك النتيجة كما هي، حتى لو كانت: لا تفتح هذا المشروع.`,
    tags: ['دراسة جدوى', 'مطعم', 'مقهى', 'feasibility', 'مشروع'],
    packages: [
      ['دراسة أولية', 'حساب نقطة التعادل وكلفة أول ستة أشهر.', 100000, 6, 1],
      ['دراسة كاملة', 'دراسة مفصلة مع مقارنة المواقع وجلسة شرح.', 250000, 14, 2],
    ],
    extras: { meeting: 20000 },
    formats: ['docx', 'xlsx'],
    quantity: 'تقرير وجدول حساب',
    asks: ['ما الموقع والإيجار المطلوب؟', 'ما الأطباق الرئيسية؟'],
    orders: 28,
    reviews: 16,
    promoted: true,
  },
  {
    slug: 'payroll-spreadsheet-iraq',
    by: 'hassan_mousawi',
    part: 'payroll',
    title: 'Payroll sheet with Iraqi tax and social security',
    about: `Type in salaries and absences, and the sheet works out income tax, social security, advances and the net amount for each person, with a payslip in Arabic and English. The rates stand in one place, so you can change them when the law does.

Made for teams of up to two hundred people. I fill in your staff for the first month and check the result against your old payroll.`,
    tags: ['payroll', 'رواتب', 'ضريبة', 'excel', 'ضمان اجتماعي'],
    packages: [
      ['Up to 30 people', 'The sheet, payslips and a short manual.', 70000, 3, 2],
      ['Up to 200 people', 'With departments, overtime and bank transfer lists.', 150000, 6, 3],
    ],
    extras: { support: 30000, arabic: 15000 },
    formats: ['xlsx'],
    sourceFiles: true,
    quantity: 'One workbook without locked cells',
    asks: ['How many people, and how do you pay them today?'],
    orders: 20,
    reviews: 11,
  },
  {
    slug: 'excel-cleanup-automation',
    by: 'sajjad_obaidi',
    part: 'excel-sheets',
    title: 'ترتيب ملف إكسل وجعله يحسب نفسه',
    about: `أرسل الملف كما هو، مهما كان فوضوياً. أزيل المكرر وأوحّد الأسماء والتواريخ، ثم أكتب المعادلات حتى تدخل الرقم مرة واحدة فقط ويظهر في كل مكان. أشرح لك كل شيء في فيديو قصير حتى لا تحتاج إليّ كل مرة.

ملفاتك سرية، وأحذفها بعد أسبوع من التسليم.`,
    tags: ['اكسل', 'excel', 'معادلات', 'ترتيب بيانات', 'جداول'],
    packages: [
      ['ملف صغير', 'حتى ألف صف مع المعادلات الأساسية.', 15000, 1, 2],
      ['ملف كبير', 'حتى خمسين ألف صف مع تقارير جاهزة للطباعة.', 45000, 3, 3],
      ['نظام مصغر', 'إدخال وبحث وتقارير بأزرار، لعدة مستخدمين.', 120000, 7, -1],
    ],
    extras: { express: 10000, meeting: 10000 },
    formats: ['xlsx', 'google_sheet'],
    sourceFiles: true,
    quantity: 'ملف واحد وفيديو شرح',
    asks: ['أرفق ملف البيانات المصدر', 'ما السؤال الذي تريد أن يجيب عنه الملف؟'],
    orders: 176,
    reviews: 61,
    promoted: true,
  },
  {
    slug: 'sales-dashboard-power-bi',
    by: 'lana_omar',
    part: 'dashboards',
    title: 'A sales dashboard you can read in one minute',
    about: `Five numbers, two charts, one page. I connect your sales, stock and advertising data and build a dashboard that updates every morning and opens on your phone. If a number needs a footnote, I leave it out.

We begin with a call about the decisions you make every week, because a dashboard that changes no decision is only decoration.`,
    tags: ['power bi', 'dashboard', 'لوحة مؤشرات', 'data', 'مبيعات'],
    packages: [
      ['One source', 'One page from one source, refreshed daily.', 110000, 5, 2],
      ['Four sources', 'Three pages, four sources and alerts by e-mail.', 260000, 10, 3],
    ],
    extras: { support: 50000, arabic: 25000 },
    formats: ['deployed_link', 'xlsx'],
    sourceFiles: true,
    quantity: 'One dashboard of 1 to 3 pages',
    asks: ['Where does your data live today?', 'Which decision should get easier?'],
    orders: 16,
    reviews: 10,
    pictures: 3,
  },
  {
    slug: 'accurate-data-entry',
    by: 'sajjad_obaidi',
    part: 'data-entry',
    title: 'إدخال بيانات دقيق من الورق أو الصور',
    about: `أنقل القوائم والاستمارات والكتب الورقية إلى جدول منظم، بالعربية والإنكليزية. أدخل كل صفحة مرتين وأقارن النتيجتين آلياً، ولذلك تبقى نسبة الخطأ أقل من واحد بالألف.

مناسب للعيادات والمكتبات والمنظمات التي تريد التخلص من الورق.`,
    tags: ['إدخال بيانات', 'data entry', 'اكسل', 'استمارات'],
    packages: [
      ['٥٠٠ صف', 'خمسمئة صف بعشرة أعمدة مع مراجعة مزدوجة.', 20000, 2, 1],
      ['٣٠٠٠ صف', 'ثلاثة آلاف صف مع توحيد الأسماء.', 95000, 7, 2],
    ],
    extras: { express: 15000 },
    formats: ['xlsx', 'csv'],
    quantity: 'ملف واحد مدقق',
    asks: ['أرفق عينة من الأوراق'],
    orders: 54,
    reviews: 25,
  },
  {
    slug: 'statistics-for-thesis',
    by: 'lana_omar',
    part: 'statistics',
    title: 'Statistics for your thesis, explained so you can defend it',
    about: `I run the right tests in SPSS or Python, write the results section in plain words, and spend an hour with you until you can answer every question of the committee yourself. You receive the data file, all tables in your university's style and the exact steps.

I will also tell you honestly when your sample is too small for what you want to show, and what can be said instead.`,
    tags: ['statistics', 'احصاء', 'spss', 'تحليل احصائي', 'thesis', 'بحث'],
    packages: [
      ['Descriptive', 'Tables, charts and one comparison test.', 45000, 3, 2],
      ['Full analysis', 'Up to five hypotheses with written results.', 130000, 7, 3],
    ],
    extras: { soon: 30000, arabic: 25000, meeting: 15000 },
    formats: ['xlsx', 'docx'],
    sourceFiles: true,
    quantity: 'Results chapter and data file',
    asks: ['Attach your data and your research questions'],
    orders: 25,
    reviews: 15,
  },
  {
    slug: 'house-plan-200-metres',
    by: 'dina_qasim',
    part: 'house-plans',
    title: 'House plan for a 200 m² plot, cool in summer',
    about: `A plan that begins with the sun: bedrooms away from the west, a shaded court or stairwell that pulls the heat out, and windows where the evening breeze comes from. I draw two versions for your family, with the guest room separate if you wish, and we decide together.

The set follows local building rules and has everything your contractor asks for: walls, doors, stairs, water and electricity points.`,
    tags: ['house plan', 'مخطط بيت', 'خريطة بيت', 'architecture', 'تصميم بيت'],
    packages: [
      ['Floor plans', 'Two versions, then one final plan of each floor.', 150000, 8, 3],
      ['Plans and facade', 'With elevations and a 3D view of the front.', 290000, 14, 3],
      ['Complete set', 'All drawings for building, with structure and services.', 650000, 28, 4],
    ],
    extras: { soon: 60000, arabic: 20000 },
    formats: ['pdf', 'DWG'],
    sourceFiles: true,
    quantity: 'PDF at 1:100 and the drawing file',
    asks: ['Attach the plot papers or its measures', 'How many people will live there?'],
    orders: 31,
    reviews: 18,
    promoted: true,
    pictures: 5,
  },
  {
    slug: 'living-room-interior',
    by: 'dina_qasim',
    part: 'interior-design',
    title: 'Living room design with a shopping list from local shops',
    about: `Send a video of the room and its measures. I return a layout, colours and lighting in three realistic views, and a list of furniture with prices from shops in Baghdad or Erbil, so that you can really buy what you see.

I work around what you want to keep. Your grandmother's carpet usually makes the room better.`,
    tags: ['interior design', 'تصميم داخلي', 'ديكور', 'غرفة معيشة', 'living room'],
    packages: [
      ['One room', 'Layout, colours, three views and the list.', 90000, 6, 2],
      ['Three rooms', 'Three connected rooms with one idea behind them.', 230000, 14, 3],
    ],
    extras: { soon: 35000, arabic: 10000 },
    formats: ['pdf', 'jpg'],
    quantity: '3 views for each room and a list',
    asks: ['Attach photos and measures of the room', 'What is your budget for furniture?'],
    orders: 27,
    reviews: 16,
  },
  {
    slug: 'realistic-exterior-render',
    by: 'karrar_haider',
    part: '3d-views',
    title: 'إظهار ثلاثي الأبعاد لواجهة بيتك نهاراً وليلاً',
    about: `أحوّل المخطط إلى صورة واقعية حتى تختار الحجر والألوان والإنارة قبل أن تشتريها. أجرّب لك ثلاثة أنواع من التغليف المتوفر في السوق المحلية، مع كلفة تقريبية لكل واحد.

أرسل المخطط بأي صيغة، وحتى صورة واضحة بالهاتف تكفي للبدء.`,
    tags: ['واجهة', 'ثلاثي الأبعاد', '3d', 'إظهار معماري', 'render', 'بيت'],
    packages: [
      ['صورة واحدة', 'زاوية واحدة نهاراً بدقة عالية.', 50000, 4, 2],
      ['٤ صور', 'أربع زوايا نهاراً وليلاً مع ثلاثة بدائل للتغليف.', 130000, 7, 3],
    ],
    extras: { express: 30000, source: 40000 },
    formats: ['jpg'],
    quantity: '١ أو ٤ صور بدقة 4K',
    asks: ['أرفق المخطط', 'أرفق واجهات تعجبك'],
    orders: 43,
    reviews: 20,
    pictures: 4,
  },
  {
    slug: 'building-quantities-cost',
    by: 'karrar_haider',
    part: 'quantities',
    title: 'حساب كميات البناء وكلفتها حتى آخر طابوقة',
    about: `تعرف قبل البدء كم طن حديد، وكم كيس سمنت، وكم يوم عمل تحتاج، بأسعار محافظتك لهذا الشهر. تستلم جدولاً تستطيع مقارنته بعروض المقاولين، مع ملاحظات على البنود التي يكثر فيها الهدر.

وفّر هذا الجدول على زبائني ملايين الدنانير، لأن الخلاف مع المقاول يبدأ من الكميات.`,
    tags: ['كميات', 'كلفة البناء', 'مقاولات', 'حديد', 'quantities'],
    packages: [
      ['هيكل', 'كميات الهيكل لبيت حتى ٢٠٠ متر مربع.', 70000, 5, 1],
      ['بناء كامل', 'الهيكل والإنهاء والكهرباء والماء مع جدول زمني.', 150000, 9, 2],
    ],
    extras: { meeting: 15000 },
    formats: ['xlsx', 'pdf'],
    sourceFiles: true,
    quantity: 'جدول كميات وجدول كلف',
    asks: ['أرفق المخططات', 'في أي محافظة سيكون البناء؟'],
    orders: 39,
    reviews: 19,
    liked: 4,
  },
  {
    slug: 'startup-advice-call',
    by: 'ammar_tamimi',
    part: 'startup-advice',
    title: 'استشارة ساعة لمشروعك الناشئ مع خطوات مكتوبة',
    about: `ساعة واحدة عبر الفيديو، نتكلم فيها عن أكبر مشكلة تؤخر مشروعك الآن. أقرأ أرقامك قبل المكالمة حتى لا نضيع الوقت في التعارف، وأرسل لك بعدها صفحة فيها ثلاث خطوات للأسبوعين القادمين.

إن شعرت أنني لست الشخص المناسب فسأدلّك على من يفيدك أكثر، وأعيد لك المبلغ.`,
    tags: ['استشارة', 'مشروع ناشئ', 'startup', 'أعمال', 'consulting'],
    packages: [
      ['مكالمة واحدة', 'ساعة واحدة مع صفحة خطوات مكتوبة.', 35000, 3, 0],
      ['متابعة شهر', 'أربع مكالمات ورسائل بينها خلال شهر.', 120000, 30, 0],
    ],
    formats: ['pdf'],
    quantity: 'مكالمة وملخص من صفحة',
    asks: ['ما أكبر سؤال لديك الآن؟'],
    orders: 61,
    reviews: 32,
    pictures: 1,
  },
  {
    slug: 'career-change-guidance',
    by: 'ruqaya_salih',
    part: 'career-advice',
    title: 'إرشاد مهني لمن يفكر بتغيير عمله',
    about: `تخرجت ولا تعرف من أين تبدأ، أو تعمل في مجال لا يشبهك؟ نكتشف معاً ما تجيده فعلاً، وما يطلبه السوق في مدينتك وعبر الإنترنت، وكم تحتاج من الوقت والمال للانتقال.

تخرج من الجلسة بخطة لثلاثة أشهر وقائمة دورات مجانية، وليس بكلام تشجيعي فقط.`,
    tags: ['إرشاد مهني', 'وظيفة', 'career', 'خريج', 'استشارة'],
    packages: [
      ['جلسة واحدة', 'خمسون دقيقة مع خطة مكتوبة لثلاثة أشهر.', 20000, 4, 0],
      ['ثلاث جلسات', 'ثلاث جلسات خلال ستة أسابيع مع مراجعة السيرة الذاتية.', 50000, 42, 0],
    ],
    formats: ['pdf'],
    quantity: 'خطة مكتوبة',
    asks: ['ما دراستك وخبرتك حتى الآن؟'],
    orders: 23,
    reviews: 14,
  },
  {
    slug: 'contract-review-plain-words',
    by: 'farah_ani',
    part: 'legal-advice',
    title: 'مراجعة عقد إيجار أو عمل وشرحه بكلمات بسيطة',
    about: `أقرأ العقد قبل أن توقّعه، وأضع علامة على البنود التي قد تضرك، وأكتب بجانبها صياغة بديلة تستطيع اقتراحها على الطرف الآخر. تستلم أيضاً ملخصاً من صفحة واحدة: ما لك، وما عليك، ومتى ينتهي.

هذه مراجعة مكتوبة وليست تمثيلاً أمام المحاكم.`,
    tags: ['عقد', 'مراجعة عقد', 'إيجار', 'قانون', 'contract'],
    packages: [
      ['حتى ٥ صفحات', 'عقد قصير مع ملخص من صفحة واحدة.', 25000, 2, 1],
      ['حتى ٢٠ صفحة', 'عقد تجاري مع صياغات بديلة.', 80000, 4, 2],
    ],
    extras: { express: 10000 },
    formats: ['docx', 'pdf'],
    quantity: 'العقد بملاحظات وملخص',
    asks: ['أرفق العقد', 'أي طرف أنت في العقد؟'],
    orders: 1,
    reviews: 1,
    age: 8,
  },
];
