import type { FaqSection } from './faqEntry';

export const ordersSection: FaqSection = {
  key: 'orders',
  en: 'Orders & delivery',
  ar: 'الطلبات والتسليم',
  faqs: [
    {
      id: 'deliver-files',
      q_en: 'How do I deliver my work? Which files can I send?',
      q_ar: 'كيف أسلّم عملي؟ وما الملفات المسموحة؟',
      a_en: 'Open the order, write a short message and attach your files: pictures, documents, archives, design files, audio or video. Archives, design files, audio and video may have up to 50 MB each, other files up to 10 MB. For bigger work, add a link to it.',
      a_ar: 'افتح الطلب واكتب رسالة قصيرة وأرفق ملفاتك: صوراً أو مستندات أو ملفات مضغوطة أو ملفات تصميم أو صوتاً أو فيديو. حجم الملفات المضغوطة والتصميم والصوت والفيديو حتى ٥٠ ميغابايت لكل ملف، وغيرها حتى ١٠. وللأعمال الأكبر أضف رابطاً.',
      href: '/help/sellers/working-an-order',
    },
    {
      id: 'requirements',
      q_en: 'Why does the seller ask questions after I pay?',
      q_ar: 'لماذا يسألني البائع بعد الدفع؟',
      a_en: 'Your answers tell the seller what you need: texts, colours, sizes, examples. The delivery time begins only once you have sent them, so answer soon and completely. The questions are on the order page, and you can attach files to your answers.',
      a_ar: 'إجاباتك تشرح للبائع ما تحتاجه: النصوص والألوان والمقاسات والأمثلة. لا تبدأ مدة التسليم إلا بعد إرسالها، فأجب مبكراً وبالتفصيل. تجد أسئلة المتطلبات في صفحة الطلب، ويمكنك إرفاق ملفات مع إجاباتك.',
      href: '/help/buyers/after-you-pay',
    },
    {
      id: 'auto-complete',
      q_en: "What happens if I don't respond to a delivery?",
      q_ar: 'ماذا يحدث إن لم أردّ على التسليم؟',
      a_en: 'You have {review} to accept the work or to ask for changes. We warn you about 24 hours before the end; after that the order completes automatically and the seller is paid. For the milestone of a project you have {milestoneReview}.',
      a_ar: 'أمامك {review} لقبول العمل أو طلب التعديل. ننبّهك قبل انتهائها بنحو ٢٤ ساعة، وبعدها يكتمل الطلب تلقائياً ويُدفع المبلغ للبائع. أما مراحل المشاريع فأمامك فيها {milestoneReview}.',
      href: '/help/buyers/after-you-pay',
    },
    {
      id: 'revisions',
      q_en: 'How many revisions can I ask for?',
      q_ar: 'كم مرة أستطيع طلب التعديل؟',
      a_en: 'As many as your package includes; the number is on the service page and on your order. A revision corrects what was agreed and adds no new work. List everything in one message, so that one round is enough. For more, agree with the seller on a new order.',
      a_ar: 'بقدر ما تشمله باقتك، وتجد العدد في صفحة الخدمة وفي طلبك. التعديل يصحّح ما اتفقتما عليه ولا يضيف عملاً جديداً. اكتب كل ملاحظاتك في رسالة واحدة لتكفي جولة واحدة. وللمزيد اتفق مع البائع على طلب جديد.',
      href: '/help/buyers/after-you-pay',
    },
  ],
};

export const disputesSection: FaqSection = {
  key: 'disputes',
  en: 'Disputes',
  ar: 'النزاعات',
  faqs: [
    {
      id: 'when-dispute',
      q_en: 'When should I open a dispute?',
      q_ar: 'متى أفتح نزاعاً؟',
      a_en: "Write to the seller first, since most problems end there. Open a dispute on the order page when the delivery is not what was agreed and a revision doesn't help, or when the work is long overdue. The money stays held until our team has decided.",
      a_ar: 'راسل البائع أولاً، فأغلب المشاكل تنتهي هناك. افتح نزاعاً من صفحة الطلب إذا كان التسليم مخالفاً لما اتفقتما عليه ولم ينفع التعديل، أو إذا تأخر العمل كثيراً عن موعده. ويبقى المبلغ محجوزاً حتى يحسم فريقنا الأمر.',
      href: '/help/buyers/when-something-goes-wrong',
    },
    {
      id: 'dispute-outcome',
      q_en: 'Who decides a dispute, and how does it end?',
      q_ar: 'من يحسم النزاع، وكيف ينتهي؟',
      a_en: 'The Nuvel team reviews the order, the chat and the delivered files. The other side is asked to answer within 48 hours. Then the payment is released to the seller, refunded to the buyer, or split between the two. You see the decision on the order page.',
      a_ar: 'يراجع فريق نوفيل الطلب والمحادثة والملفات المسلَّمة، ويُطلب من الطرف الآخر الرد خلال ٤٨ ساعة. بعدها يُحرَّر المبلغ للبائع، أو يُعاد إلى المشتري، أو يُقسَم بينهما. تجد القرار في صفحة الطلب.',
    },
    {
      id: 'dispute-appeals',
      q_en: 'Can I appeal a decision?',
      q_ar: 'هل أستطيع الاعتراض على القرار؟',
      a_en: 'Yes, once, within 7 days of the notice. Write to support from the email of your account, give the order reference, and say what we should look at again. We answer within 3 business days, and the decision on the appeal is final.',
      a_ar: 'نعم، مرة واحدة خلال ٧ أيام من الإشعار. راسل الدعم من البريد المسجّل في حسابك، واذكر رقم الطلب وما تريد أن نعيد النظر فيه. نرد خلال ٣ أيام عمل، والقرار بعد الاعتراض نهائي.',
    },
  ],
};

export const offPlatformSection: FaqSection = {
  key: 'off-platform',
  en: 'Platform rules',
  ar: 'قواعد المنصة',
  faqs: [
    {
      id: 'off-platform-contact',
      q_en: "Why can't we talk or pay outside Nuvel?",
      q_ar: 'لماذا يُمنع التواصل والدفع خارج نوفيل؟',
      a_en: 'We can protect only what happens here: escrow, refunds and disputes rest on the order and its chat. Sharing phone numbers or other contacts, or asking to be paid elsewhere, breaks the rules and can lead to a deduction or a suspension.',
      a_ar: 'لأننا نحمي ما يجري هنا فقط: الضمان والاسترداد والنزاعات تعتمد على الطلب ومحادثته. مشاركة أرقام الهواتف أو وسائل التواصل الأخرى، أو طلب الدفع في مكان آخر، مخالفة قد تؤدي إلى خصم أو تعليق للحساب.',
      href: '/help/sellers/chat-rules-and-penalties',
    },
    {
      id: 'prohibited-services',
      q_en: 'Which services are not allowed?',
      q_ar: 'ما الخدمات الممنوعة؟',
      a_en: "Anything that breaks Iraqi law or other people's rights, such as copied work, account hacking, forged papers, adult content, gambling, fake reviews or followers, and exams taken in someone else's name. If you are not sure, ask support before you publish.",
      a_ar: 'كل ما يخالف القانون العراقي أو حقوق الآخرين، مثل الأعمال المنسوخة واختراق الحسابات وتزوير الوثائق والمحتوى الإباحي والقمار والتقييمات أو المتابعين الوهميين وأداء الامتحانات عن الغير. إن لم تكن متأكداً فاسأل الدعم قبل النشر.',
      href: '/acceptable-use',
    },
  ],
};

export const supportSection: FaqSection = {
  key: 'support',
  en: 'Support',
  ar: 'الدعم',
  faqs: [
    {
      id: 'contact-support',
      q_en: 'How do I reach support? When will I get an answer?',
      q_ar: 'كيف أتواصل مع الدعم؟ ومتى يصلني الرد؟',
      a_en: "Press “Contact support” in the app, on the sign-in screen too if you can't get in, or write to {mail}. Our Iraqi team replies within 8 business hours, from 8 AM to 8 PM Baghdad time. One message is enough; sending it again doesn't speed it up.",
      a_ar: 'اضغط «تواصل مع الدعم» في التطبيق، وهو موجود في شاشة الدخول أيضاً إن لم تستطع الدخول، أو راسل {mail}. يجيب فريقنا العراقي خلال ٨ ساعات عمل، من ٨ صباحاً إلى ٨ مساءً بتوقيت بغداد. رسالة واحدة تكفي، وتكرارها لا يسرّع الرد.',
      href: '/support',
    },
  ],
};
