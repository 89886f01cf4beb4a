import { FAQ_PAGE } from './faqPage';
import type { Language, SitePage } from './sheet';

/** Short, readable pages of the sample site, by their path. */
export const SITE_PAGES: Readonly<Record<string, SitePage>> = {
  terms: {
    title: { ar: 'شروط الاستخدام', en: 'Terms of use' },
    parts: [
      {
        ar: [
          'الاتفاق',
          'يجمع نوفيل بين من يبيع عمله ومن يشتريه. الاتفاق على العمل يكون بين الطرفين.',
        ],
        en: [
          'The agreement',
          'Nuvel brings people who sell their work together with people who buy it. The agreement about the work is between the two.',
        ],
      },
      {
        ar: ['الدفع', 'يبقى المبلغ في الضمان حتى يستلم المشتري العمل ويوافق عليه.'],
        en: [
          'Payment',
          'The money stays in escrow until the buyer has received and accepted the work.',
        ],
      },
      {
        ar: ['التواصل', 'يبقى التواصل والدفع داخل المنصة، حتى نستطيع مساعدة الطرفين عند الخلاف.'],
        en: [
          'Contact',
          'Chat and payment stay on the platform, so that we can help both sides when they disagree.',
        ],
      },
    ],
  },
  privacy: {
    title: { ar: 'الخصوصية', en: 'Privacy' },
    parts: [
      {
        ar: ['ما نحفظه', 'اسمك وبريدك وما تكتبه في طلباتك ومحادثاتك.'],
        en: [
          'What we keep',
          'Your name, your email address and what you write in orders and chats.',
        ],
      },
      {
        ar: ['من يراه', 'الطرف الآخر في الطلب، وفريق الدعم عندما تطلب مساعدته.'],
        en: [
          'Who sees it',
          'The other side of an order, and the support team when you ask for its help.',
        ],
      },
      {
        ar: ['الدفع', 'لا تصل أرقام بطاقتك إلينا، بل إلى شركة الدفع وحدها.'],
        en: ['Payments', 'Your card number never reaches us, only the payment company.'],
      },
      {
        ar: ['بياناتك', 'تستطيع تنزيل بياناتك أو حذف حسابك من الإعدادات في أي وقت.'],
        en: [
          'Your data',
          'Download your data or delete your account at any time, in the settings.',
        ],
      },
    ],
  },
  support: {
    title: { ar: 'الدعم', en: 'Support' },
    parts: [
      {
        ar: ['راسلنا', 'أسرع طريق هو المحادثة داخل التطبيق. نرد خلال ٨ ساعات عمل.'],
        en: [
          'Write to us',
          'The chat in the app is the quickest way. We reply within 8 business hours.',
        ],
      },
      {
        ar: ['لا تستطيع الدخول؟', 'اكتب إلينا من صفحة الدخول في التطبيق، ولا حاجة إلى حساب.'],
        en: [
          'Unable to sign in?',
          'Write to us from the sign-in screen of the app; no account is needed.',
        ],
      },
    ],
  },
  help: {
    title: { ar: 'المساعدة', en: 'Help' },
    parts: [
      {
        ar: ['للمشترين', 'اختر خدمة، اكتب ما تحتاجه، وراجع العمل قبل أن يصل المبلغ إلى البائع.'],
        en: [
          'For buyers',
          'Choose a service, say what you need, and look at the work before the seller is paid.',
        ],
      },
      {
        ar: ['للبائعين', 'أنشئ خدمة واضحة بباقات وأسعار، وسلّم في الموعد، واجمع التقييمات.'],
        en: [
          'For sellers',
          'Offer a clear service with packages and prices, deliver on time and collect reviews.',
        ],
      },
    ],
  },
  'help/sellers/my-service-isnt-live': {
    title: { ar: 'خدمتك لم تُنشر بعد', en: 'My service isn’t live' },
    parts: [
      {
        ar: [
          'قيد المراجعة',
          'يقرأ فريقنا كل خدمة قبل أن يراها المشترون، عادةً خلال يوم. يصلك إشعار فور صدور القرار.',
        ],
        en: [
          'In review',
          'Our team reads every service before buyers see it, usually within a day. You get a notification as soon as there is a decision.',
        ],
      },
      {
        ar: [
          'طُلبت منك تعديلات',
          'افتح الخدمة واقرأ ملاحظة المراجع، عدّل ما طلبه، ثم اضغط «حفظ وإرسال للمراجعة». أمامك سبعة أيام وثلاث جولات.',
        ],
        en: [
          'Edits are requested',
          'Open the service, read the reviewer’s note, make the changes and press Save and send for review. You have seven days and three rounds.',
        ],
      },
      {
        ar: [
          'ما يُعاد دائماً',
          'أرقام الهواتف والبريد وروابط تطبيقات المحادثة، والصور غير الواضحة، والباقات التي لا تقول ما يستلمه المشتري.',
        ],
        en: [
          'What is always sent back',
          'Phone numbers, email addresses and links to chat apps, unclear images, and packages that don’t say what the buyer gets.',
        ],
      },
      {
        ar: ['انتهت المهلة', 'تُؤرشف الخدمة مؤقتاً ويبقى محتواها محفوظاً. عدّلها وأرسلها متى شئت.'],
        en: [
          'The deadline has passed',
          'The service is archived for now and its content is kept. Edit it and send it again any time.',
        ],
      },
    ],
  },
  'help/buyers/when-something-goes-wrong': {
    title: { ar: 'عندما يتعثر طلبك', en: 'When something goes wrong' },
    parts: [
      {
        ar: [
          'لم يصل الطلب في موعده',
          'بعد يوم من موعد التسليم يمكنك إلغاء الطلب من صفحته، ويُعاد إليك المبلغ كاملاً. ويمكنك أيضاً منح البائع وقتاً إضافياً إن طلبه.',
        ],
        en: [
          'The order is late',
          'A day after the due date you can cancel it on its page, and the full amount is returned. You can also give the seller more time when they ask for it.',
        ],
      },
      {
        ar: [
          'العمل ليس كما اتفقتما',
          'اطلب تعديلاً من صفحة الطلب واكتب ما ينقصه. وإن لم تتفقا فافتح نزاعاً، ويبقى المبلغ محفوظاً حتى يحسمه فريق نوفيل.',
        ],
        en: [
          'The work is not what you agreed',
          'Ask for a revision on the order page and say what is missing. If you cannot agree, open a dispute: the money is held until Nuvel decides.',
        ],
      },
      {
        ar: [
          'توقفت صفحة الدفع',
          'افتح طلبك واضغط «أكمل الدفع». إن كنت قد دفعت فلا تدفع مرة أخرى: يصل التأكيد وحده، وكل مبلغ زائد يُعاد إليك.',
        ],
        en: [
          'The payment page stopped',
          'Open your order and press Complete payment. If you have paid, don’t pay again: the confirmation arrives automatically, and anything paid twice is returned.',
        ],
      },
      {
        ar: [
          'غيّرت رأيك',
          'قبل أن ترسل المتطلبات يمكنك إلغاء الطلب بنفسك. بعدها يحتاج الإلغاء إلى موافقة البائع.',
        ],
        en: [
          'You changed your mind',
          'Until you send the requirements you can cancel the order yourself. After that the seller has to agree.',
        ],
      },
    ],
  },
  faq: FAQ_PAGE,
};

export const SITE_WORDS = {
  ar: {
    tagline: 'سوق العمل الحر في العراق',
    about: 'شعارات ومواقع وترجمة ومونتاج وأكثر، من أشخاص قريبين منك.',
    app: 'افتح التطبيق',
    other: 'English',
    onlyHere: 'هذه الصفحة جزء من الموقع الإلكتروني، ولا توجد منها نسخة كاملة هنا.',
  },
  en: {
    tagline: 'The marketplace for freelance work in Iraq',
    about: 'Logos, websites, translations, videos and more, by people near you.',
    app: 'Open the app',
    other: 'العربية',
    onlyHere: 'This page belongs to the web site, of which only a small part exists here.',
  },
} satisfies Record<Language, Record<string, string>>;
