import type { FaqSection } from './faqEntry';

export const gettingStartedSection: FaqSection = {
  key: 'getting-started',
  en: 'Getting started',
  ar: 'البدء',
  faqs: [
    {
      id: 'what-is-nuvel',
      q_en: 'What is Nuvel?',
      q_ar: 'ما هو نوفيل؟',
      a_en: 'Nuvel is an Iraqi marketplace for freelance work. Buyers order a ready-made service at a set price, or post a project and receive offers. Sellers are paid in Iraqi dinars, and the payment is held in escrow until the buyer accepts the work or the review period ends.',
      a_ar: 'نوفيل سوق عراقي للعمل الحر. يطلب المشتري خدمة جاهزة بسعر محدد، أو ينشر مشروعاً وتصله العروض. يستلم البائع أجره بالدينار العراقي، ويبقى المبلغ في الضمان حتى يقبل المشتري العمل أو تنتهي مدة المراجعة.',
      href: '/how-it-works',
    },
    {
      id: 'is-free-to-join',
      q_en: 'Is it free to join?',
      q_ar: 'هل التسجيل مجاني؟',
      a_en: 'Yes. Creating an account, browsing, publishing services and sending offers cost nothing. Nuvel takes {fee} of what a seller earns, and only when the money is released. Buyers see the whole price before they pay.',
      a_ar: 'نعم. إنشاء الحساب والتصفح ونشر الخدمات وتقديم العروض كلها مجانية. يأخذ نوفيل {fee} مما يكسبه البائع، وعند تحرير المبلغ فقط. أما المشتري فيرى السعر كاملاً قبل أن يدفع.',
    },
    {
      id: 'buyer-or-seller',
      q_en: 'Can one account both buy and sell?',
      q_ar: 'هل أشتري وأبيع من حساب واحد؟',
      a_en: 'Yes, one account does both. Switch between buying and selling on the “Profile” tab, and the home screen and menus follow. To offer services for the first time, press “Start selling” there. Your orders and messages as a buyer stay where they are.',
      a_ar: 'نعم، حساب واحد يكفي للاثنين. بدّل بين الشراء والبيع من تبويب «حسابي»، فتتغير الشاشة الرئيسية والقوائم معه. وإن كنت تعرض خدماتك لأول مرة فاضغط «ابدأ البيع» هناك، وتبقى مشترياتك ومحادثاتك في مكانها.',
    },
  ],
};

export const hiringSection: FaqSection = {
  key: 'hire-and-earn',
  en: 'Hiring & earning',
  ar: 'التوظيف والربح',
  faqs: [
    {
      id: 'hire-freelancer-iraq',
      q_en: 'How do I hire a freelancer in Iraq?',
      q_ar: 'كيف أوظّف مستقلاً في العراق؟',
      a_en: 'There are two ways: (1) choose a ready-made service with a set price and order it at once, or (2) post a project with your budget and compare the offers that sellers send. Either way you pay through Nuvel, and the money is released when you accept the work or the review period ends.',
      a_ar: 'أمامك طريقتان: (١) اختر خدمة جاهزة بسعر محدد واطلبها فوراً، أو (٢) انشر مشروعاً بميزانيتك وقارن بين عروض البائعين. في الحالتين تدفع عبر نوفيل، ولا يصل المبلغ إلى البائع إلا بعد أن تقبل العمل أو تنتهي مدة المراجعة.',
      href: '/help/buyers/two-ways-to-hire',
    },
    {
      id: 'earn-online-iraq',
      q_en: 'How can I earn money online from Iraq?',
      q_ar: 'كيف أكسب المال عبر الإنترنت في العراق؟',
      a_en: 'Publish a service for something you do well, such as design, writing, translation or programming, with up to three packages from 5,000 IQD. You can also send offers on projects that buyers post. Your earnings are paid out to Qi Card or Zain Cash.',
      a_ar: 'انشر خدمة في مجال تتقنه، مثل التصميم أو الكتابة أو الترجمة أو البرمجة، بثلاث باقات على الأكثر تبدأ من ٥٬٠٠٠ د.ع. ويمكنك أيضاً تقديم عروض على مشاريع المشترين. تستلم أرباحك على كي كارد أو زين كاش.',
      href: '/help/sellers/getting-your-first-orders',
    },
    {
      id: 'is-nuvel-safe',
      q_en: 'Is it safe to pay through Nuvel?',
      q_ar: 'هل الدفع عبر نوفيل آمن؟',
      a_en: "Yes. Your payment goes into escrow, not to the seller, and stays there until you accept the delivery or the review period ends. You type card details on the payment company's own page, so Nuvel never sees them. If something goes wrong, open a dispute and our team reviews the order and the chat.",
      a_ar: 'نعم. يدخل مبلغك في الضمان ولا يذهب إلى البائع، ويبقى هناك حتى تقبل التسليم أو تنتهي مدة المراجعة. تكتب بيانات البطاقة في صفحة شركة الدفع نفسها فلا يراها نوفيل. وإن حدثت مشكلة فافتح نزاعاً ليراجع فريقنا الطلب والمحادثة.',
      href: '/help/buyers/how-escrow-protects-you',
    },
  ],
};

export const whyNuvelSection: FaqSection = {
  key: 'why-nuvel',
  en: 'Why Nuvel',
  ar: 'لماذا نوفيل',
  faqs: [
    {
      id: 'vs-global-marketplace-1',
      q_en: 'How does Nuvel differ from global sites for ready-made services?',
      q_ar: 'بماذا يختلف نوفيل عن مواقع الخدمات الجاهزة العالمية؟',
      a_en: 'Global sites charge in dollars and pay out in ways that are hard to use from Iraq. On Nuvel you buy and sell in dinars, pay by Qi Card, Zain Cash or a bank card, and write in Arabic or English. Support answers during the day in Baghdad.',
      a_ar: 'تتعامل المواقع العالمية بالدولار وتحوّل الأرباح بطرق يصعب استخدامها من العراق. في نوفيل تشتري وتبيع بالدينار، وتدفع بكي كارد أو زين كاش أو بطاقة بنكية، وتكتب بالعربية أو الإنجليزية، ويجيبك الدعم بتوقيت بغداد.',
    },
    {
      id: 'vs-global-marketplace-2',
      q_en: 'How does Nuvel differ from global sites for project bids?',
      q_ar: 'بماذا يختلف نوفيل عن مواقع عروض المشاريع العالمية؟',
      a_en: 'There, sellers often pay to send a bid and compete with the whole world for it. On Nuvel sending an offer is free, buyers and sellers share a market and a working day, and the fee is the same for everybody: {fee} of what the seller earns.',
      a_ar: 'هناك يدفع البائع غالباً ليقدّم عرضه وينافس العالم كله عليه. في نوفيل تقديم العرض مجاني، والمشتري والبائع في سوق واحد وبتوقيت واحد، والعمولة نفسها للجميع: {fee} مما يكسبه البائع.',
    },
    {
      id: 'global-marketplace-alternative-iraq',
      q_en: 'Is there an Iraqi alternative to global freelance sites?',
      q_ar: 'هل يوجد بديل عراقي لمواقع العمل الحر العالمية؟',
      a_en: 'Yes, Nuvel is made for Iraq: services and projects in one place, prices in dinars, local payment methods and withdrawals, and an interface that was written in Arabic first. Escrow, reviews and disputes work as you may know them from global sites.',
      a_ar: 'نعم، صُمّم نوفيل للعراق: خدمات ومشاريع في مكان واحد، وأسعار بالدينار، ووسائل محلية للدفع والسحب، وواجهة كُتبت بالعربية أولاً. ويعمل الضمان والتقييمات والنزاعات كما تعرفها من المواقع العالمية.',
    },
    {
      id: 'why-not-stripe',
      q_en: 'Does Nuvel work without Stripe or PayPal?',
      q_ar: 'هل يعمل نوفيل من دون سترايب وباي بال؟',
      a_en: 'Yes. Both are hard to use fully from Iraq, so Nuvel is built on what people here have: buyers pay by Qi Card, Zain Cash or any Visa or Mastercard, and sellers are paid out to Qi Card or Zain Cash. You need no account abroad.',
      a_ar: 'نعم. يصعب استخدام الخدمتين بالكامل من العراق، لذلك بُني نوفيل على ما يملكه الناس هنا: يدفع المشتري بكي كارد أو زين كاش أو أي بطاقة فيزا أو ماستركارد، ويستلم البائع على كي كارد أو زين كاش. لا تحتاج حساباً في الخارج.',
    },
  ],
};
