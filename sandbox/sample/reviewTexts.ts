/** What buyers wrote. Each category has its own words; the general ones fit any service. */
export const CATEGORY_COMMENTS: Readonly<Record<string, readonly string[]>> = {
  'design-creative': [
    'الشعار طلع أحلى مما تخيلت، وكل من شافه سألني منو المصمم.',
    'فهم الفكرة من أول رسالة، وعطاني ثلاث أفكار مختلفة فعلاً.',
    'التصميم نظيف والألوان طلعت بالطباعة مثل ما شفتها على الشاشة.',
    'Beautiful work, and the files were ready for the print shop at once.',
    'Two rounds of changes, both done the same evening. Very happy with the result.',
  ],
  'programming-tech': [
    'الموقع سريع ويشتغل ممتاز على الهاتف. شرح لي لوحة التحكم بصبر.',
    'بعد التسليم بأسبوع طلعت مشكلة صغيرة وحلها بنفس اليوم بدون مقابل.',
    'أول طلب وصل من المتجر الجديد بعد ساعتين من إطلاقه!',
    'Clean code, clear answers and no surprises in the price.',
    'He told me honestly what I do not need. Saved me half of the budget.',
  ],
  'writing-translation': [
    'ترجمة دقيقة، والجامعة قبلتها بدون أي ملاحظة.',
    'النص مكتوب بلغة سهلة وجميلة، وما احتجت أعدل شي.',
    'التزام بالموعد رغم أن الملف كان طويل.',
    'I got two interviews in the first week with the new CV.',
  ],
  'digital-marketing': [
    'كلفة الطلب نزلت للنص بعد أول أسبوع. تقارير واضحة.',
    'أخيراً أحد يتكلم وياي بالأرقام مو بالوعود.',
    'المتابعة يومية والرد على الزبائن مؤدب وسريع.',
    'The weekly report fits on one page and tells me exactly what to do.',
  ],
  'video-editing': [
    'الفيديو جاب مشاهدات أكثر من كل منشوراتنا السابقة.',
    'إيقاع المونتاج ممتاز والعناوين العربية مرتبة.',
    'سلّم قبل الموعد بيوم، والموسيقى اختيارها موفق.',
    'He found the best ten seconds in an hour of footage.',
  ],
  'video-animation': [
    'شرحت فكرة التطبيق بدقيقة، حتى والدي فهمها.',
    'الرسم خاص بينا ومو قالب جاهز، وهذا واضح بكل مشهد.',
    'The storyboard step made it easy to ask for changes early.',
  ],
  photography: [
    'الصور غيرت شكل المتجر بالكامل، والمبيعات زادت.',
    'رمّم صورة جدي الوحيدة. أمي بكت من شافتها.',
    'إضاءة حلوة وألوان طبيعية، وتعامل راقي.',
  ],
  'audio-music': [
    'صوت دافئ ونطق سليم، سجلت لي جملة تجريبية قبل ما أطلب.',
    'الحلقة صارت أنظف بكثير، وكأننا سجلنا باستوديو.',
    'The oud finally sits where it belongs in the mix.',
  ],
  'ai-services': [
    'الروبوت يرد على نص الأسئلة، وصار عندي وقت للشغل الحقيقي.',
    'التقرير يوصلني كل يوم بالتاسعة مساءً بدون ما أحرك إصبع.',
    'It says so when it does not know. That is why we trust it.',
  ],
  business: [
    'العرض كان مختصر وواضح، وحصلنا على التمويل.',
    'الخطة مكتوبة بأرقام واقعية وقبلها المصرف من أول مرة.',
    'Organised, discreet and always on time.',
  ],
  'finance-accounting': [
    'لأول مرة أعرف شكد أربح فعلاً كل شهر.',
    'قال لي بصراحة أن الموقع خسران، ووفر عليّ غلطة كبيرة.',
    'شرح الأرقام بكلمات بسيطة وصبر عليّ.',
  ],
  data: [
    'ملف كنت أشتغل عليه يومين كل شهر صار يخلص بدقيقة.',
    'البيانات مرتبة وما لقيت بيها ولا خطأ.',
    'She explained the tests so well that I could defend them alone.',
  ],
  'engineering-architecture': [
    'المخطط مريح والتهوية محسوبة. المقاول فهمه مباشرة.',
    'شفت واجهة البيت قبل البناء وغيرت لون الحجر بالوقت المناسب.',
    'The kitchen is finally next to the dining room. My whole family approved the plan.',
  ],
  'education-training': [
    'ابني صار يحب الدرس، ودرجته ارتفعت من ٦٠ إلى ٨٨.',
    'من أول درس بديت أتكلم بدون خوف.',
    'حقيبة مرتبة والمتدربين تفاعلوا وياها.',
  ],
  consulting: [
    'ساعة وحدة وفّرت عليّ شهور من التجربة.',
    'كلام صريح وخطوات أقدر أطبقها من باجر.',
    'كتب لي بالضبط شنو أقول للطرف الثاني. شكراً من القلب.',
  ],
};

export const GENERAL_COMMENTS: readonly string[] = [
  'تعامل راقي وسرعة بالإنجاز، شكراً جزيلاً.',
  'شغل نظيف ومرتب، وراح أتعامل وياه مرة ثانية أكيد.',
  'التزم بالوقت وبالاتفاق، وهذا أهم شي.',
  'ممتاز جداً، أنصح بيه.',
  'صبر على أسئلتي الكثيرة وأجاب عليها كلها.',
  'النتيجة أفضل من المتوقع والسعر مناسب.',
  'طلبت تعديلين وتمّوا بسرعة وبدون أي تذمر.',
  'هذا ثالث طلب لي، ونفس الجودة كل مرة.',
  'Great communication from start to finish.',
  'Exactly as described, and a day early.',
  'Will order again.',
  'Friendly, quick and careful with details.',
];

/** For three or four stars: fair, with a reason. */
export const MIXED_COMMENTS: readonly string[] = [
  'الشغل جيد، بس تأخر يوم عن الموعد.',
  'النتيجة حلوة بعد التعديل الثاني، البداية كانت بعيدة عن المطلوب.',
  'جيد بشكل عام، وتمنيت لو كان الرد أسرع.',
  'Good work, although I had to repeat what I wanted.',
  'Solid result, a bit slow to answer at the weekend.',
];

export const SELLER_ANSWERS: readonly string[] = [
  'شكراً لثقتك، وسعيد جداً أن النتيجة أعجبتك!',
  'تشرفت بالعمل معك، وبابي مفتوح لأي تعديل لاحق.',
  'كلامك يعطينا طاقة. بالتوفيق لمشروعك!',
  'Thank you! It was a pleasure to work with you.',
];

export const SELLER_APOLOGIES: readonly string[] = [
  'أعتذر عن التأخير، كان بسبب انقطاع الكهرباء ذلك اليوم. الطلب القادم سيكون قبل الموعد.',
  'شكراً على صراحتك. غيّرت طريقة استلام التفاصيل حتى لا يتكرر ذلك.',
  'Thank you for the honest words. I now confirm the details in writing before I begin.',
];

/** What sellers say about their buyers. */
export const BUYER_COMMENTS: readonly string[] = [
  'زبونة تعرف ما تريد، وأرسلت كل التفاصيل من البداية.',
  'تعامل محترم وردود سريعة. أتمنى العمل معها مرة أخرى.',
  'Clear brief, quick answers and kind words. A pleasure.',
  'وافقت على العمل في اليوم نفسه. شكراً على الثقة.',
];
