import type { SampleListing } from './listing';

export const MEDIA_LISTINGS: readonly SampleListing[] = [
  {
    slug: 'reels-editing-pack',
    by: 'omar_dulaimi',
    part: 'short-videos',
    title: 'مونتاج ريلز يشدّ المشاهد من أول ثانية',
    about: `أرسل المقاطع كما صوّرتها بهاتفك، وأعيدها إليك فيديو قصيراً بإيقاع سريع وعناوين عربية واضحة وموسيقى مرخّصة. أختار أقوى لقطة للبداية، وأحذف كل ما يجعل المشاهد يمرّر إلى غيرك.

أسلّم الفيديو بمقاس ٩:١٦ مع غلاف جاهز، ويمكنني كتابة وصف المنشور أيضاً.`,
    tags: ['ريلز', 'مونتاج', 'تيك توك', 'reels', 'video editing', 'فيديو قصير'],
    packages: [
      ['فيديو واحد', 'ريل واحد حتى ٦٠ ثانية مع عناوين وموسيقى.', 15000, 2, 2],
      ['٥ فيديوهات', 'خمسة ريلز بأسلوب واحد مع أغلفتها.', 65000, 6, 2],
      ['١٢ فيديو', 'ثلاثة ريلز أسبوعياً لمدة شهر مع خطة أفكار.', 140000, 30, 3],
    ],
    extras: { express: 10000, subtitles: 5000, source: 15000 },
    formats: ['mp4'],
    sourceFiles: false,
    quantity: 'بعدد فيديوهات الباقة، بمقاس ٩:١٦',
    asks: ['أرفق المقاطع المراد مونتاجها', 'أرسل رابط فيديو يعجبك أسلوبه'],
    orders: 70,
    reviews: 64,
    promoted: true,
    pictures: 3,
  },
  {
    slug: 'youtube-video-editing',
    by: 'omar_dulaimi',
    part: 'long-videos',
    title: 'مونتاج حلقات يوتيوب مع صورة مصغّرة',
    about: `مونتاج كامل لحلقة حتى نصف ساعة: قصّ، تنقية الصوت، تصحيح الألوان، لقطات توضيحية، وفصول جاهزة للوصف. أصمم صورتين مصغرتين لتجرّب أيهما يجذب نقرات أكثر.

أعمل مع قناتين عراقيتين تجاوزتا ١٠٠ ألف مشترك، وأعرف أين يغادر المشاهد ولماذا.`,
    tags: ['يوتيوب', 'مونتاج', 'youtube', 'حلقة', 'صورة مصغرة'],
    packages: [
      ['حتى ١٠ دقائق', 'حلقة قصيرة مع صورة مصغرة واحدة.', 45000, 4, 2],
      ['حتى ٣٠ دقيقة', 'حلقة كاملة مع صورتين مصغرتين وثلاثة مقاطع قصيرة.', 95000, 6, 3],
    ],
    extras: { express: 30000, subtitles: 15000 },
    formats: ['mp4', 'mov'],
    quantity: 'حلقة واحدة',
    asks: ['أرفق رابط تحميل المواد الخام', 'ما المدة المطلوبة للفيديو النهائي؟'],
    orders: 58,
    reviews: 26,
    scene: 'mobile-apps',
  },
  {
    slug: 'wedding-film-edit',
    by: 'haider_kaabi',
    part: 'event-films',
    title: 'فيلم زفاف من مواد التصوير الخام',
    about: `لديك ساعات من التصوير ولا أحد يشاهدها؟ أصنع منها فيلماً من خمس دقائق يحكي اليوم كله، ونسخة أطول للعائلة بالترتيب الكامل. أختار معك الموسيقى، وأخفي ما تفضلون إبقاءه خاصاً.

الملفات تُحذف من أجهزتي بعد شهر من التسليم، وقبل ذلك إن طلبت.`,
    tags: ['زفاف', 'عرس', 'فيلم', 'مونتاج', 'wedding'],
    packages: [
      ['فيلم قصير', 'فيلم من ٤ إلى ٦ دقائق مع تصحيح الألوان.', 90000, 8, 2],
      ['الفيلم الكامل', 'الفيلم القصير ونسخة عائلية حتى ٩٠ دقيقة.', 180000, 14, 2],
    ],
    extras: { soon: 50000 },
    formats: ['mp4'],
    quantity: 'فيلم واحد أو اثنان',
    asks: ['أرفق رابط المواد الخام', 'ما الأغاني التي تحبونها؟'],
    orders: 34,
    reviews: 18,
    scene: 'photography',
  },
  {
    slug: 'event-highlights-video',
    by: 'aya_mahmoud',
    part: 'event-films',
    title: 'A two-minute highlights film of your event',
    about: `For conferences, openings and graduation days. Send me the footage on the same evening and I return a lively two-minute film the next day, while people still talk about the event. Speakers get their name and role on screen in Arabic and English.

I also cut three vertical clips for social media from the same material, so that one day of filming lasts for a month of posts.`,
    tags: ['event', 'highlights', 'فعالية', 'مؤتمر', 'مونتاج'],
    packages: [
      ['Highlights', 'One film of two minutes with licensed music.', 70000, 2, 2],
      ['Highlights and clips', 'The film and three vertical clips with subtitles.', 110000, 3, 2],
    ],
    extras: { express: 35000, subtitles: 10000 },
    formats: ['mp4', 'mov'],
    quantity: '1 film, 3 clips in the larger package',
    asks: ['Attach a link to the footage', 'Who must be seen in the film?'],
    orders: 17,
    reviews: 9,
  },
  {
    slug: 'explainer-animation-minute',
    by: 'aya_mahmoud',
    part: 'motion-graphics',
    title: 'فيديو موشن جرافيك يشرح فكرتك في دقيقة',
    about: `أكتب النص معك، وأرسم كل مشهد على الورق قبل التحريك حتى ترى القصة كاملة وتعدّلها بسهولة. الأسلوب مرسوم خصيصاً لك ولا أستخدم قوالب جاهزة.

يشمل السعر التعليق الصوتي العربي من معلّقة محترفة وموسيقى مرخّصة. شاهد في معرض أعمالي فيديو تطبيق التوصيل الذي تجاوز مليون مشاهدة.`,
    tags: ['موشن جرافيك', 'motion graphics', 'فيديو توضيحي', 'explainer', 'تحريك'],
    packages: [
      ['٣٠ ثانية', 'فيديو قصير للإعلان مع تعليق صوتي.', 130000, 8, 2],
      ['٦٠ ثانية', 'دقيقة كاملة بنص ورسوم وتعليق وموسيقى.', 230000, 12, 3],
      ['٩٠ ثانية', 'دقيقة ونصف بلغتين مع نسخ للستوري.', 380000, 18, 3],
    ],
    extras: { soon: 80000, english: 60000, source: 70000 },
    formats: ['mp4'],
    sourceFiles: false,
    quantity: 'فيديو واحد بدقة 1080p',
    asks: ['ما الشيء الواحد الذي يجب أن يتذكره المشاهد؟', 'من الجمهور المستهدف؟'],
    orders: 44,
    reviews: 28,
    promoted: true,
    pictures: 4,
  },
  {
    slug: 'logo-animation-intro',
    by: 'aya_mahmoud',
    part: 'logo-animation',
    title: 'Logo animation for the start of your videos',
    about: `Five to eight seconds that make your channel or company look established. I study how your logo is built and let its own shapes move, so that the animation belongs to it and to no one else. Sound design is included.

You receive a version with a background, one with transparency to put over your footage, and a short one for stories.`,
    tags: ['logo animation', 'تحريك شعار', 'intro', 'انترو', 'شعار متحرك'],
    packages: [
      ['One version', 'One animation with sound, on your brand colour.', 35000, 3, 2],
      ['Three versions', 'With background, transparent and vertical.', 60000, 5, 3],
    ],
    extras: { express: 20000, source: 25000 },
    formats: ['mp4', 'mov'],
    quantity: '1 to 3 clips of 5 to 8 seconds',
    asks: ['Attach your logo as a vector file if you have one'],
    orders: 67,
    reviews: 30,
    scene: 'design-creative',
  },
  {
    slug: 'product-3d-animation',
    by: 'karrar_haider',
    part: '3d-animation',
    title: 'تحريك ثلاثي الأبعاد لمنتجك من كل زاوية',
    about: `أبني مجسماً مطابقاً لمنتجك من الصور والقياسات، ثم أحركه بإضاءة سينمائية: يدور، ينفتح، ويظهر ما بداخله. يوفّر عليك تصوير استوديو كاملاً، ويمكن تغيير اللون لاحقاً بدقائق.

يناسب الأجهزة والأثاث والعطور والعبوات. تستلم المجسم أيضاً إن اخترت الباقة الأعلى.`,
    tags: ['3d', 'ثلاثي الأبعاد', 'تحريك', 'منتج', 'animation'],
    packages: [
      ['١٠ ثوانٍ', 'دوران واحد للمنتج على خلفية بسيطة.', 95000, 7, 2],
      ['٣٠ ثانية', 'مشهد كامل بعدة لقطات وموسيقى.', 240000, 14, 3],
    ],
    extras: { source: 60000 },
    formats: ['mp4'],
    quantity: 'فيديو واحد',
    asks: ['أرفق صور المنتج وقياساته'],
    orders: 11,
    reviews: 6,
    liked: 4,
    scene: 'print-design',
  },
  {
    slug: 'product-photography-baghdad',
    by: 'haider_kaabi',
    part: 'product-photos',
    title: 'تصوير منتجات احترافي في الكرادة',
    about: `أرسل منتجاتك مع مندوب التوصيل أو زرني في الاستوديو، وتستلم الصور معدّلة خلال ثلاثة أيام. لكل منتج صورة بيضاء نظيفة للمتجر، وصورة بأجواء مناسبة للإعلان.

أعيد التصوير بلا مقابل إن لم تعجبك الإضاءة. للطعام أحضر إلى المطعم داخل بغداد، لأن الطبق لا ينتظر.`,
    tags: ['تصوير', 'تصوير منتجات', 'photography', 'product photos', 'بغداد'],
    packages: [
      ['١٠ صور', 'عشر صور لخمسة منتجات على خلفية بيضاء.', 50000, 3, 1],
      ['٣٠ صورة', 'ثلاثون صورة نصفها بأجواء إعلانية.', 120000, 5, 2],
      ['يوم كامل', 'يوم تصوير في موقعك مع كل الصور معدّلة.', 250000, 7, 2],
    ],
    extras: { express: 30000 },
    formats: ['jpg', 'png'],
    quantity: 'بعدد صور الباقة، بدقة كاملة',
    asks: ['ما المنتجات وكم عددها؟', 'أرفق أمثلة على الصور التي تعجبك'],
    orders: 89,
    reviews: 37,
    pictures: 5,
  },
  {
    slug: 'photo-background-removal',
    by: 'tara_jamal',
    part: 'photo-retouching',
    title: 'Clean white backgrounds for your shop photos',
    about: `Hand-drawn cut-outs, also around hair, lace and glass, with a soft natural shadow. All pictures come back in the same size and with the same margin, so that your shop looks calm and well kept. I correct colours against a photo of the real product if you send one.

Send one picture first and I will do it free of charge, so that you can judge for yourself.`,
    tags: ['background removal', 'إزالة خلفية', 'retouching', 'تعديل صور', 'white background'],
    packages: [
      ['10 photos', 'Ten cut-outs on white, same size and margin.', 12000, 1, 2],
      ['50 photos', 'Fifty cut-outs with natural shadows.', 45000, 3, 2],
    ],
    extras: { express: 10000 },
    formats: ['png', 'jpg'],
    quantity: '10 or 50 photos',
    asks: ['Attach the photos or a link to them'],
    orders: 2,
    reviews: 0,
    age: 18,
  },
  {
    slug: 'old-photo-restoration',
    by: 'haider_kaabi',
    part: 'photo-retouching',
    title: 'ترميم الصور العائلية القديمة وتلوينها',
    about: `أعيد الحياة إلى صور الأجداد: أزيل الخدوش والبقع، وأكمل الأجزاء الممزقة، وألوّنها بألوان تشبه زمانها. أعمل يدوياً على الوجوه حتى تبقى الملامح كما هي، ولا أترك برنامجاً يخمّنها.

يكفي أن تصوّر الصورة القديمة بهاتفك قرب النافذة من دون فلاش.`,
    tags: ['ترميم صور', 'صور قديمة', 'تلوين', 'restoration', 'old photos'],
    packages: [
      ['صورة واحدة', 'ترميم صورة واحدة بالأبيض والأسود.', 10000, 2, 2],
      ['ترميم وتلوين', 'صورة واحدة مرممة وملونة وجاهزة للطباعة.', 20000, 3, 3],
      ['ألبوم', 'عشر صور مرممة وملونة.', 150000, 10, 3],
    ],
    extras: { printing: 5000 },
    formats: ['jpg', 'png'],
    quantity: 'بعدد صور الباقة',
    asks: ['أرفق صورة واضحة للأصل', 'هل تتذكر لون الملابس أو العيون؟'],
    orders: 76,
    reviews: 39,
    scene: 'illustration',
  },
  {
    slug: 'iraqi-voice-over',
    by: 'rania_khafaji',
    part: 'voice-over',
    title: 'تعليق صوتي نسائي بالفصحى أو باللهجة العراقية',
    about: `صوت دافئ وواضح للإعلانات والفيديوهات التعليمية والرد الآلي. أقرأ النص أولاً وأشكّل ما قد يلتبس، ثم أرسل لك مقطعاً من عشر ثوانٍ لتختار النبرة قبل التسجيل الكامل.

ملف نظيف بلا ضوضاء، جاهز للوضع مباشرة على الفيديو.`,
    tags: ['تعليق صوتي', 'voice over', 'لهجة عراقية', 'فصحى', 'إعلان'],
    packages: [
      ['حتى ١٥٠ كلمة', 'دقيقة واحدة تقريباً، بنبرة تختارها.', 20000, 1, 2],
      ['حتى ٦٠٠ كلمة', 'أربع دقائق مقسمة إلى ملفات بحسب المشاهد.', 60000, 3, 2],
    ],
    extras: { express: 10000, revision: 5000 },
    formats: ['WAV', 'MP3'],
    quantity: 'ملف صوتي واحد أو أكثر',
    asks: ['أرفق النص', 'ما النبرة المطلوبة: رسمية، ودودة، حماسية؟'],
    orders: 50,
    reviews: 43,
    promoted: true,
  },
  {
    slug: 'song-mixing-mastering',
    by: 'yousif_hanna',
    part: 'mixing-mastering',
    title: 'Mixing and mastering that keeps the oud alive',
    about: `I mix songs where Eastern instruments meet modern beats, without burying the oud, the qanun or the voice. Send your tracks and a song whose sound you admire; you get a first mix within four days and we work from there.

The master is loud enough for streaming and still breathes. I check every mix on a phone, in a car and on studio speakers.`,
    tags: ['mixing', 'mastering', 'مكساج', 'ماسترنغ', 'music', 'هندسة صوتية'],
    packages: [
      ['Master only', 'Mastering of one finished mix for streaming.', 25000, 2, 2],
      ['Up to 16 tracks', 'Mix and master of one song.', 90000, 5, 3],
      ['Up to 60 tracks', 'A large session with tuning and timing fixes.', 170000, 9, 4],
    ],
    extras: { soon: 30000, revision: 10000 },
    formats: ['WAV', 'MP3'],
    quantity: 'One song as WAV and MP3',
    asks: ['Attach a link to the tracks', 'Which song should it sound like?'],
    orders: 40,
    reviews: 21,
  },
  {
    slug: 'podcast-production-episode',
    by: 'rania_khafaji',
    part: 'podcasts',
    title: 'إنتاج حلقة بودكاست من التسجيل إلى النشر',
    about: `أرسل التسجيل كما هو، وأزيل الضوضاء والسكتات الطويلة، وأوازن أصوات الضيوف، وأضيف المقدمة والخاتمة. تستلم أيضاً ملخصاً مكتوباً وعناوين الفصول وثلاثة اقتباسات جاهزة للنشر.

إن كنت في البداية، أساعدك في اختيار الاسم والميكروفون المناسب لميزانيتك.`,
    tags: ['بودكاست', 'podcast', 'تنقية صوت', 'مونتاج صوتي'],
    packages: [
      ['حلقة واحدة', 'حلقة حتى ٤٥ دقيقة مع ملخص وفصول.', 40000, 3, 2],
      ['أربع حلقات', 'شهر كامل من الحلقات مع مقاطع للنشر.', 140000, 30, 2],
    ],
    extras: { express: 20000 },
    formats: ['MP3'],
    quantity: 'حلقة جاهزة للنشر',
    asks: ['أرفق رابط التسجيل'],
    orders: 19,
    reviews: 11,
  },
  {
    slug: 'original-music-for-ads',
    by: 'yousif_hanna',
    part: 'composition',
    title: 'Original music for your advert or short film',
    about: `Thirty seconds to three minutes of music that nobody else has. I write to your picture, with live oud, piano and percussion where they help, and I leave room for the voice. You get the full rights for every medium, in writing.

After the first sketch you tell me more or less of what you heard, in your own words; no musical terms are needed.`,
    tags: ['music', 'موسيقى', 'تلحين', 'composition', 'إعلان', 'oud'],
    packages: [
      ['30 seconds', 'A short piece for an advert with full rights.', 80000, 5, 2],
      ['3 minutes', 'A full piece with a version without the melody.', 200000, 10, 3],
    ],
    extras: { soon: 40000, source: 40000 },
    formats: ['WAV', 'MP3'],
    quantity: 'One piece with written rights',
    asks: ['Attach the film or describe the mood'],
    orders: 13,
    reviews: 8,
  },
];
