import { SITE_HOST } from '@/core/config';
import { SUPPORT_EMAIL } from '@/signin/closedAccount';
import type { FaqSection } from './faqEntry';

export const accountSection: FaqSection = {
  key: 'account',
  en: 'Account & security',
  ar: 'الحساب والأمان',
  faqs: [
    {
      id: 'verify-email',
      q_en: 'How do I confirm my email? The code has not arrived.',
      q_ar: 'كيف أؤكد بريدي الإلكتروني؟ لم يصلني الرمز.',
      a_en: 'We mail you a six-digit code and a link, and either one confirms your address. Look in the spam folder, and check that the address has no typing mistake. Then press “Resend link” on the card on your home screen and use the code of any recent mail.',
      a_ar: 'نرسل إلى بريدك رمزاً من ستة أرقام ورابطاً، وأي منهما يكفي للتأكيد. ابحث في مجلد الرسائل غير المرغوب فيها، وتأكد أن العنوان مكتوب بلا خطأ. ثم اضغط «إعادة إرسال الرابط» في البطاقة على الشاشة الرئيسية واستخدم رمز أي رسالة حديثة.',
      href: '/help/buyers/sign-in-and-email',
    },
    {
      id: 'change-email',
      q_en: 'How do I change my email address?',
      q_ar: 'كيف أغيّر بريدي الإلكتروني؟',
      a_en: 'Open “Profile”, “Privacy & security”, “Security” and then “Change email”. Enter the new address and your password. We mail a link to the new address, and the change takes effect when you open it. Until then you sign in with the old one.',
      a_ar: 'افتح «حسابي» ← «الخصوصية والأمان» ← «الأمان» ← «تغيير البريد الإلكتروني». اكتب العنوان الجديد وكلمة مرورك. نرسل رابطاً إلى العنوان الجديد، ويتم التغيير حين تفتحه. وحتى ذلك الوقت تسجّل الدخول بالعنوان القديم.',
      href: '/help/buyers/sign-in-and-email',
    },
    {
      id: 'cant-sign-in',
      q_en: "Why can't I sign in?",
      q_ar: 'لماذا لا أستطيع تسجيل الدخول؟',
      a_en: `Check that the email is the one you registered with. Press “Forgot password?” to set a new password, or use the Google button if you joined with Google. After several wrong tries, wait a few minutes. If it still fails, write to ${SUPPORT_EMAIL} from the address of your account.`,
      a_ar: `تأكد أن البريد هو الذي سجّلت به. اضغط «نسيت كلمة المرور؟» لتعيين كلمة جديدة، أو استخدم زر Google إن كنت قد انضممت به. بعد عدة محاولات خاطئة انتظر بضع دقائق. وإن استمرت المشكلة فراسل ${SUPPORT_EMAIL} من بريد حسابك.`,
      href: '/help/buyers/sign-in-and-email',
    },
    {
      id: 'signup-referral-or-phone',
      q_en: 'Does signing up need a referral code or a phone number?',
      q_ar: 'هل يحتاج التسجيل إلى رمز إحالة أو رقم هاتف؟',
      a_en: `No. Nuvel asks for your name, your email and a password, and never for a referral code, a phone number or a fee. An app that does is a copy: delete it, and get Nuvel only from ${SITE_HOST} or from our official store page.`,
      a_ar: `لا. يطلب نوفيل اسمك وبريدك وكلمة مرور، ولا يطلب رمز إحالة ولا رقم هاتف ولا رسوماً. أي تطبيق يطلب ذلك نسخة مزيفة: احذفه، وحمّل نوفيل من ${SITE_HOST} أو من صفحتنا الرسمية في المتجر فقط.`,
      href: '/help/buyers/sign-in-and-email',
    },
    {
      id: 'otp-not-received',
      q_en: "Why don't I receive the code for phone sign-in?",
      q_ar: 'لماذا لا يصلني رمز الدخول برقم الهاتف؟',
      a_en: 'The code for signing in with a phone number goes to the email address linked to that number, not by SMS. Look in that mailbox and in its spam folder. If no address is linked to the number, sign in with your email and password, or with Google.',
      a_ar: 'رمز الدخول برقم الهاتف يصل إلى البريد الإلكتروني المرتبط بذلك الرقم، لا برسالة نصية. ابحث في ذلك البريد وفي مجلد الرسائل غير المرغوب فيها. وإن لم يكن الرقم مرتبطاً ببريد فادخل ببريدك وكلمة مرورك أو بحساب Google.',
      href: '/help/buyers/sign-in-and-email',
    },
    {
      id: 'forgot-password',
      q_en: 'How do I reset my password if I forgot it?',
      q_ar: 'نسيت كلمة المرور، فكيف أستعيدها؟',
      a_en: "Press “Forgot password?” on the sign-in screen and enter your email. We send you a link: open it in your phone's browser and choose a new password of at least 10 characters, with a letter and a digit. If no mail arrives within a few minutes, look in the spam folder.",
      a_ar: 'اضغط «نسيت كلمة المرور؟» في شاشة الدخول واكتب بريدك. نرسل إليك رابطاً: افتحه في متصفح هاتفك واختر كلمة جديدة من ١٠ خانات على الأقل فيها حرف ورقم. إن لم تصلك الرسالة خلال دقائق فابحث في مجلد الرسائل غير المرغوب فيها.',
    },
    {
      id: 'account-security',
      q_en: 'How do I keep my account safe?',
      q_ar: 'كيف أحمي حسابي؟',
      a_en: `Use a password that you use nowhere else, and turn on “Two-step verification”. Look at “Active sessions” now and then and end those you don't know. Nuvel never asks for your password or a code in a chat or a call: type them only in the app or on ${SITE_HOST}.`,
      a_ar: `اختر كلمة مرور لا تستخدمها في مكان آخر، وفعّل «التحقق بخطوتين». راجع «الجلسات النشطة» من حين لآخر وأنهِ ما لا تعرفه منها. لا يطلب نوفيل كلمة مرورك ولا أي رمز في محادثة أو مكالمة، فلا تكتبهما إلا في التطبيق أو على ${SITE_HOST}.`,
      href: '/help/buyers/safety-and-rules',
    },
    {
      id: 'online-status',
      q_en: 'Can I hide when I am online?',
      q_ar: 'هل أستطيع إخفاء حالة اتصالي؟',
      a_en: "Yes. Open “Profile”, then “Privacy & security”, and turn off “Show that I'm online”. Others then always see you as offline, and your last seen time is hidden. Messages and notifications reach you as before.",
      a_ar: 'نعم. افتح «حسابي» ← «الخصوصية والأمان» وأوقف «إظهار أنني متصل». يراك الآخرون بعدها غير متصل دائماً ولا يظهر لهم آخر ظهور لك. وتبقى الرسائل والإشعارات تصلك كما كانت من قبل.',
    },
    {
      id: 'deactivate-account',
      q_en: 'Can I close my account for a while?',
      q_ar: 'هل أستطيع تعطيل حسابي مؤقتاً؟',
      a_en: 'Yes. Open “Profile”, press “Close account” and choose “Deactivate”. Your profile and services are hidden and every device is signed out, but your data is kept. Finish open orders, contracts and disputes first. To come back, sign in and choose “Reactivate my account”.',
      a_ar: 'نعم. افتح «حسابي» واضغط «إغلاق الحساب» ثم «تعطيل». يُخفى ملفك وخدماتك ويُسجَّل خروجك من جميع الأجهزة، وتبقى بياناتك محفوظة. أنهِ أولاً الطلبات والعقود والنزاعات المفتوحة. وللعودة سجّل الدخول واختر «إعادة تفعيل حسابي».',
      href: '/account-deletion',
    },
    {
      id: 'delete-account',
      q_en: 'How do I delete my account for good?',
      q_ar: 'كيف أحذف حسابي نهائياً؟',
      a_en: "Open “Profile”, press “Close account” and choose “Delete permanently”. Withdraw your earnings first: while we still owe you money, the deletion waits until it is paid, and you can call it off meanwhile. Once the account is deleted, it can't be restored.",
      a_ar: 'افتح «حسابي» واضغط «إغلاق الحساب» ثم «حذف نهائياً». اسحب أرباحك أولاً: ما دامت لك مبالغ لدينا ينتظر الحذف حتى تُدفع، ويمكنك التراجع عنه خلال ذلك. وبعد حذف الحساب لا يمكن استرجاعه.',
      href: '/privacy',
    },
  ],
};
