import {
  clearanceDaysText,
  feePercentText,
  formatIqd,
  minimumPayoutText,
  PLATFORM_FEE_PERCENT,
} from '@/ui/money';
import type { FaqSection } from './faqEntry';

const SAMPLE_PRICE_IQD = 50_000;
const SAMPLE_EARNINGS_IQD = SAMPLE_PRICE_IQD * (1 - PLATFORM_FEE_PERCENT / 100);
const KEPT_PERCENT = 100 - PLATFORM_FEE_PERCENT;

export const paymentsSection: FaqSection = {
  key: 'payments',
  en: 'Payments & withdrawals',
  ar: 'الدفع والسحب',
  faqs: [
    {
      id: 'accepted-payment',
      q_en: 'Which payment methods are accepted?',
      q_ar: 'ما وسائل الدفع المقبولة؟',
      a_en: "You can pay by Qi Card, by Zain Cash, or with a Visa or Mastercard of any bank. The order screen shows which methods are open at that moment. Cash and transfers outside Nuvel are not accepted, because we can't protect them.",
      a_ar: 'يمكنك الدفع بكي كارد أو زين كاش أو ببطاقة فيزا أو ماستركارد من أي مصرف. تعرض شاشة الطلب الوسائل المتاحة في تلك اللحظة. لا نقبل الدفع نقداً ولا التحويل خارج نوفيل، لأننا لا نستطيع حمايته.',
      href: '/help/buyers/paying',
    },
    {
      id: 'currency',
      q_en: 'Which currency are the prices in?',
      q_ar: 'بأي عملة تُعرض الأسعار؟',
      a_en: 'All prices, payments and earnings on Nuvel are in Iraqi dinars. If your bank card is in another currency, your bank converts the amount at its own rate and may add a fee, so your statement can differ a little from the price.',
      a_ar: 'كل الأسعار والمدفوعات والأرباح على نوفيل بالدينار العراقي. وإن كانت بطاقتك المصرفية بعملة أخرى فإن مصرفك يحوّل المبلغ بسعره الخاص وقد يضيف رسوماً، فقد يختلف كشف حسابك قليلاً عن السعر.',
    },
    {
      id: 'escrow-explained',
      q_en: 'What is escrow? How does it protect my money?',
      q_ar: 'ما هو الضمان؟ وكيف يحمي مبلغي؟',
      a_en: "Escrow means that Nuvel holds the buyer's payment while the seller works. The seller knows that the money is there, and the buyer knows that it is released only when the delivery is accepted. If the two disagree, it stays held until our team has decided.",
      a_ar: 'الضمان يعني أن نوفيل يحتفظ بمبلغ المشتري بينما يعمل البائع. يعرف البائع أن المبلغ موجود، ويعرف المشتري أنه لا يُحرَّر إلا بعد قبول التسليم. وإن اختلف الطرفان يبقى المبلغ محجوزاً حتى يحسم فريقنا الأمر.',
      href: '/help/buyers/how-escrow-protects-you',
    },
    {
      id: 'platform-fee',
      q_en: 'How much does Nuvel take from a sale?',
      q_ar: 'كم عمولة نوفيل من البيع؟',
      a_en: `The fee is ${feePercentText(false)} of the price, and the seller keeps ${feePercentText(false, KEPT_PERCENT)}. From an order of ${formatIqd(SAMPLE_PRICE_IQD, false)} you receive ${formatIqd(SAMPLE_EARNINGS_IQD, false)}. It is taken when the money is released to you; publishing a service costs nothing.`,
      a_ar: `العمولة ${feePercentText(true)} من السعر، ويحتفظ البائع بـ ${feePercentText(true, KEPT_PERCENT)}. من طلب قيمته ${formatIqd(SAMPLE_PRICE_IQD, true)} تستلم ${formatIqd(SAMPLE_EARNINGS_IQD, true)}. تُخصم العمولة عند تحرير المبلغ لك، أما نشر الخدمة فلا يكلّفك شيئاً.`,
      href: '/help/sellers/how-nuvel-works',
    },
    {
      id: 'refund-timeline',
      q_en: 'When do I get my refund?',
      q_ar: 'متى يصلني المبلغ المسترد؟',
      a_en: 'A refund goes back to the payment method that you used. Nuvel starts it within 2 business days, and on a card it can take up to 14 business days to show. If we need details from you to send it, a notice on your home screen asks for them.',
      a_ar: 'يُعاد المبلغ إلى وسيلة الدفع التي استخدمتها. يبدأ نوفيل الاسترداد خلال يومي عمل، وقد يستغرق ظهوره على البطاقة حتى ١٤ يوم عمل. وإن احتجنا إلى معلومات منك لإرساله فسيطلبها منك تنبيه على الشاشة الرئيسية.',
      href: '/help/buyers/when-something-goes-wrong',
    },
    {
      id: 'payout-timing',
      q_en: 'When do my earnings reach me?',
      q_ar: 'متى تصلني أرباحي؟',
      a_en: `Once the buyer accepts the delivery, the money becomes available, and ${clearanceDaysText(false)} later if they paid by card. After you request a withdrawal, we usually transfer it within 5 working days and send you a notification.`,
      a_ar: `يصبح المبلغ متاحاً بعد قبول المشتري للتسليم، وبعد ${clearanceDaysText(true)} من ذلك إن دفع ببطاقة. وحين تطلب السحب نحوّل المبلغ عادةً خلال ٥ أيام عمل ونرسل إليك إشعاراً بذلك.`,
      href: '/help/sellers/getting-paid',
    },
    {
      id: 'how-to-withdraw',
      q_en: 'How do I withdraw my earnings?',
      q_ar: 'كيف أسحب أرباحي؟',
      a_en: `(1) Open “Profile”, then “Earnings & payments”. (2) Add a Qi Card or Zain Cash account, if you have none there. (3) Enter the amount, at least ${minimumPayoutText(false)}, and confirm the request. You can follow it in the same place until it is paid.`,
      a_ar: `(١) افتح «حسابي» ← «الأرباح والمدفوعات». (٢) أضف حساب كي كارد أو زين كاش إن لم يكن لديك حساب هناك. (٣) اكتب المبلغ، على ألا يقل عن ${minimumPayoutText(true)}، وأكّد الطلب. تتابعه في المكان نفسه حتى يُدفع.`,
      href: '/help/sellers/getting-paid',
    },
    {
      id: 'no-qi-zain',
      q_en: 'What if I have neither Qi Card nor Zain Cash?',
      q_ar: 'ماذا لو لم يكن لديّ كي كارد ولا زين كاش؟',
      a_en: 'A SuperQi wallet on your phone number is enough, without a card. A Rafidain Bank Mastercard that you added in SuperQi works too. Or use the account of a family member, with their consent. Until you have one, your earnings stay in your balance.',
      a_ar: 'تكفي محفظة سوبر كي برقم هاتفك، من دون بطاقة. وبطاقة ماستركارد مصرف الرافدين المضافة في سوبر كي مقبولة أيضاً. أو استخدم حساب أحد أفراد عائلتك بموافقته. وحتى يتوفر لك حساب تبقى أرباحك في رصيدك.',
      href: '/help/sellers/no-qi-or-zain',
    },
    {
      id: 'payout-account-setup',
      q_en: 'Which number do I enter for my payout account?',
      q_ar: 'أي رقم أكتب في حساب الاستلام؟',
      a_en: 'For a SuperQi wallet, only the phone number it is registered to. For a Qi Card, also the account number of 10 or 12 digits, which is printed on the card and shown in the app; it is not the 16-digit card number. For Zain Cash, the phone number of the wallet.',
      a_ar: 'لمحفظة سوبر كي: رقم الهاتف المسجّلة به فقط. لبطاقة كي كارد: رقم الحساب أيضاً، وهو ١٠ أو ١٢ رقماً مطبوع على البطاقة وموجود في التطبيق، وليس رقم البطاقة المكوّن من ١٦ رقماً. لزين كاش: رقم هاتف المحفظة.',
      href: '/help/sellers/getting-paid',
    },
    {
      id: 'family-payout-account',
      q_en: "Can I use a family member's payout account?",
      q_ar: 'هل أستلم أرباحي على حساب أحد أفراد عائلتي؟',
      a_en: "Yes, with their consent: a parent, your spouse, a brother or sister, a child or another relative. Write the holder's name as it stands on the account and choose the relationship. We don't pay earnings to friends or other people.",
      a_ar: 'نعم، بموافقته: الأب أو الأم، الزوج أو الزوجة، الأخ أو الأخت، الابن أو الابنة، أو قريب آخر. اكتب اسم صاحب الحساب كما هو مسجّل فيه واختر صلة القرابة. لا نحوّل الأرباح إلى أصدقاء أو أشخاص آخرين.',
      href: '/help/sellers/no-qi-or-zain',
    },
    {
      id: 'legal-name-locked',
      q_en: "Why can't I change my legal name any more?",
      q_ar: 'لماذا لا أستطيع تغيير اسمي القانوني؟',
      a_en: 'Once you have received earnings, your legal name is locked, because we compare it with the holder of the payout account before each transfer. If it is wrong, ask for a correction under “Edit profile”; we may need a photo of your ID. You can still change the name that others see.',
      a_ar: 'بعد أن تستلم أرباحاً يُقفل اسمك القانوني، لأننا نطابقه مع اسم صاحب حساب الاستلام قبل كل تحويل. إن كان فيه خطأ فاطلب تصحيحه من «تعديل الملف الشخصي»، وقد نحتاج صورة هويتك. أما الاسم الظاهر للآخرين فيمكنك تغييره.',
      href: '/help/sellers/account-profile-and-identity',
    },
  ],
};
