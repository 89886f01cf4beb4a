/** Every category's and subcategory's slug, English name and Arabic name. The icon is a key that the app draws. */
export interface SampleCategory {
  slug: string;
  icon: string;
  en: string;
  ar: string;
  parts: [slug: string, en: string, ar: string][];
}

export const SAMPLE_CATEGORIES: readonly SampleCategory[] = [
  {
    slug: 'design-creative',
    icon: '🎨',
    en: 'Design & Creative',
    ar: 'التصميم والإبداع',
    parts: [
      ['logo-design', 'Logo & Identity', 'الشعارات والهوية'],
      ['social-media-design', 'Social Media Design', 'تصاميم السوشيال ميديا'],
      ['ui-ux-design', 'UI & UX Design', 'تصميم واجهات الاستخدام'],
      ['print-design', 'Print & Packaging', 'المطبوعات والتغليف'],
      ['illustration', 'Illustration', 'الرسم الرقمي'],
    ],
  },
  {
    slug: 'programming-tech',
    icon: '💻',
    en: 'Programming & Tech',
    ar: 'البرمجة والتقنية',
    parts: [
      ['web-development', 'Web Development', 'تطوير المواقع'],
      ['mobile-apps', 'Mobile Apps', 'تطبيقات الجوال'],
      ['online-stores', 'Online Stores', 'المتاجر الإلكترونية'],
      ['support-servers', 'Servers & Support', 'الاستضافة والدعم التقني'],
      ['game-development', 'Games', 'برمجة الألعاب'],
    ],
  },
  {
    slug: 'writing-translation',
    icon: '✍️',
    en: 'Writing & Translation',
    ar: 'الكتابة والترجمة',
    parts: [
      ['translation', 'Translation', 'الترجمة'],
      ['content-writing', 'Content Writing', 'كتابة المحتوى'],
      ['proofreading', 'Proofreading', 'التدقيق اللغوي'],
      ['cv-writing', 'CVs & Letters', 'السيرة الذاتية والرسائل'],
    ],
  },
  {
    slug: 'digital-marketing',
    icon: '📊',
    en: 'Digital Marketing',
    ar: 'التسويق الرقمي',
    parts: [
      ['social-management', 'Social Media Management', 'إدارة حسابات التواصل'],
      ['paid-ads', 'Paid Ads', 'الإعلانات الممولة'],
      ['search-optimisation', 'Search Optimisation', 'تحسين محركات البحث'],
      ['marketing-plans', 'Marketing Plans', 'الخطط التسويقية'],
    ],
  },
  {
    slug: 'video-editing',
    icon: '🎬',
    en: 'Video & Editing',
    ar: 'الفيديو والمونتاج',
    parts: [
      ['short-videos', 'Short Videos', 'الفيديوهات القصيرة'],
      ['long-videos', 'YouTube & Long Videos', 'يوتيوب والفيديوهات الطويلة'],
      ['event-films', 'Events & Weddings', 'المناسبات والأعراس'],
    ],
  },
  {
    slug: 'video-animation',
    icon: '✨',
    en: 'Video & Animation',
    ar: 'الفيديو والرسوم المتحركة',
    parts: [
      ['motion-graphics', 'Motion Graphics', 'موشن جرافيك'],
      ['logo-animation', 'Logo Animation', 'تحريك الشعارات'],
      ['3d-animation', '3D Animation', 'رسوم ثلاثية الأبعاد'],
    ],
  },
  {
    slug: 'photography',
    icon: '📷',
    en: 'Photography',
    ar: 'التصوير الفوتوغرافي',
    parts: [
      ['product-photos', 'Product Photos', 'تصوير المنتجات'],
      ['photo-retouching', 'Photo Retouching', 'تعديل الصور'],
      ['event-photos', 'Events & Portraits', 'المناسبات والبورتريه'],
    ],
  },
  {
    slug: 'audio-music',
    icon: '🎵',
    en: 'Audio & Music',
    ar: 'الصوت والموسيقى',
    parts: [
      ['voice-over', 'Voice-over', 'التعليق الصوتي'],
      ['mixing-mastering', 'Mixing & Mastering', 'الهندسة الصوتية'],
      ['podcasts', 'Podcasts', 'البودكاست'],
      ['composition', 'Composition', 'التلحين والتوزيع'],
    ],
  },
  {
    slug: 'ai-services',
    icon: '🤖',
    en: 'AI Services',
    ar: 'خدمات الذكاء الاصطناعي',
    parts: [
      ['chatbots', 'Chatbots', 'روبوتات المحادثة'],
      ['ai-automation', 'Automation', 'أتمتة الأعمال'],
      ['ai-pictures', 'AI Pictures', 'صور بالذكاء الاصطناعي'],
    ],
  },
  {
    slug: 'business',
    icon: '💼',
    en: 'Business',
    ar: 'الأعمال',
    parts: [
      ['virtual-assistance', 'Virtual Assistance', 'المساعدة الافتراضية'],
      ['presentations', 'Presentations', 'العروض التقديمية'],
      ['business-plans', 'Business Plans', 'خطط العمل'],
    ],
  },
  {
    slug: 'finance-accounting',
    icon: '💰',
    en: 'Finance & Accounting',
    ar: 'المالية والمحاسبة',
    parts: [
      ['bookkeeping', 'Bookkeeping', 'مسك الدفاتر'],
      ['feasibility-studies', 'Feasibility Studies', 'دراسات الجدوى'],
      ['payroll', 'Payroll & Tax', 'الرواتب والضرائب'],
    ],
  },
  {
    slug: 'data',
    icon: '🗄️',
    en: 'Data',
    ar: 'البيانات',
    parts: [
      ['excel-sheets', 'Excel & Sheets', 'إكسل وجداول البيانات'],
      ['dashboards', 'Dashboards', 'لوحات المؤشرات'],
      ['data-entry', 'Data Entry', 'إدخال البيانات'],
      ['statistics', 'Statistics', 'التحليل الإحصائي'],
    ],
  },
  {
    slug: 'engineering-architecture',
    icon: '🏗️',
    en: 'Engineering & Architecture',
    ar: 'الهندسة والعمارة',
    parts: [
      ['house-plans', 'House Plans', 'مخططات البيوت'],
      ['interior-design', 'Interior Design', 'التصميم الداخلي'],
      ['3d-views', '3D Views', 'الإظهار المعماري'],
      ['quantities', 'Quantities & Costs', 'حساب الكميات والكلف'],
    ],
  },
  {
    slug: 'education-training',
    icon: '📚',
    en: 'Education & Training',
    ar: 'التعليم والتدريب',
    parts: [
      ['languages', 'Languages', 'تعليم اللغات'],
      ['school-lessons', 'School Lessons', 'دروس مدرسية'],
      ['training-materials', 'Training Materials', 'الحقائب التدريبية'],
    ],
  },
  {
    slug: 'consulting',
    icon: '🧭',
    en: 'Consulting',
    ar: 'الاستشارات',
    parts: [
      ['career-advice', 'Career Advice', 'الإرشاد المهني'],
      ['startup-advice', 'Startup Advice', 'استشارات المشاريع الناشئة'],
      ['legal-advice', 'Legal Advice', 'استشارات قانونية'],
    ],
  },
  // Nothing is sold here yet: lists that hide empty categories hide this one.
  {
    slug: 'audio',
    icon: '🔊',
    en: 'Podcasts & audiobooks',
    ar: 'البودكاست والكتب الصوتية',
    parts: [['audio-books', 'Audio Books', 'الكتب الصوتية']],
  },
];
