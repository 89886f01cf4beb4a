import { portfolioItems, services } from '../marketplace';
import { scenePath } from '../pictures';
import { idFor, type World } from '../world';
import { sampler } from './people';
import { placeOf, sceneOf } from './services';

interface SampleWork {
  by: string;
  /** Subcategory; its category gives the pictures. */
  part: string;
  /** What the pictures show, where that is something else. */
  scene?: string;
  ar: string;
  en: string;
  aboutAr?: string;
  aboutEn?: string;
  tools?: string[];
  pictures?: number;
  media?: string;
  service?: string;
}

const WORKS: readonly SampleWork[] = [
  {
    by: 'ali_saadi',
    part: 'online-stores',
    ar: 'متجر «بيت الكليجة»',
    en: 'Kleicha House, an online bakery',
    aboutAr: 'متجر حلويات يستقبل أكثر من مئة طلب يومياً قبل العيد، مع حساب أجور التوصيل لكل منطقة.',
    aboutEn:
      'A pastry shop that takes over a hundred orders a day before the holidays, with delivery prices for each district.',
    tools: ['React', 'Node.js', 'PostgreSQL', 'Figma', 'Nginx'],
    pictures: 4,
    service: 'online-store-full-setup',
  },
  {
    by: 'ali_saadi',
    part: 'web-development',
    ar: 'موقع شركة نقل في البصرة',
    en: 'Website of a transport company in Basra',
    aboutAr: 'موقع بلغتين يحسب كلفة الشحنة فوراً.',
    aboutEn: 'A site in two languages that works out the price of a shipment at once.',
    tools: ['WordPress', 'PHP'],
    pictures: 2,
    service: 'company-website-arabic-english',
  },
  {
    by: 'ali_saadi',
    part: 'web-development',
    ar: 'قالب مجلة ثقافية',
    scene: 'writing-translation',
    en: 'Theme for a culture magazine',
    tools: ['WordPress'],
    pictures: 1,
    service: 'custom-website-theme',
  },
  {
    by: 'maryam_hussein',
    part: 'logo-design',
    ar: 'هوية مقهى «شناشيل»',
    scene: 'arabic-lettering',
    en: 'Identity of Shanasheel café',
    aboutAr: 'شعار مستوحى من الشرفات الخشبية في بغداد القديمة، مع أكواب وأكياس ولافتة.',
    aboutEn: 'A mark that recalls the wooden balconies of old Baghdad, with cups, bags and a sign.',
    tools: ['Illustrator', 'Photoshop', 'خط يدوي'],
    pictures: 5,
    service: 'arabic-logo-identity',
  },
  {
    by: 'maryam_hussein',
    part: 'print-design',
    ar: 'دعوات بالخط الديواني',
    scene: 'invitations',
    en: 'Invitations in Diwani script',
    tools: ['Illustrator'],
    pictures: 3,
    service: 'wedding-invitation-card',
  },
  {
    by: 'noor_hashimi',
    part: 'print-design',
    ar: 'قائمة مطعم سمك على شط العرب',
    scene: 'menus',
    en: 'Menu of a fish restaurant on the Shatt al-Arab',
    aboutAr: 'ارتفعت مبيعات الأطباق الثلاثة الأولى بعد تغيير ترتيب القائمة.',
    aboutEn: 'The first three dishes sold better once the menu had its new order.',
    tools: ['InDesign', 'Photoshop'],
    pictures: 3,
    service: 'restaurant-menu-design',
  },
  {
    by: 'noor_hashimi',
    part: 'print-design',
    ar: 'عبوات تمر البرحي',
    en: 'Packaging for Barhi dates',
    tools: ['Illustrator', 'Blender'],
    pictures: 4,
    service: 'product-packaging-design',
  },
  {
    by: 'shilan_ahmed',
    part: 'ui-ux-design',
    ar: 'تطبيق حجز العيادات',
    en: 'Clinic booking app',
    aboutAr: 'ثلاث خطوات للحجز بدلاً من تسع، واختبار مع اثني عشر مراجعاً.',
    aboutEn: 'Three steps to a booking where there were nine, tested with twelve patients.',
    tools: ['Figma', 'Maze', 'User interviews', 'Prototyping'],
    pictures: 5,
    service: 'mobile-app-interface-design',
  },
  {
    by: 'shilan_ahmed',
    part: 'logo-design',
    ar: 'شعار بثلاث لغات لمخبز',
    en: 'A bakery logo in three scripts',
    tools: ['Figma'],
    pictures: 2,
    service: 'modern-logo-startups',
  },
  {
    by: 'rebin_salih',
    part: 'mobile-apps',
    ar: 'تطبيق البحث عن الصيدليات المناوبة',
    en: 'Finder for pharmacies that are open tonight',
    aboutAr: 'يعمل بلا إنترنت ويغطي أربيل ودهوك والسليمانية.',
    aboutEn: 'Works without a connection and covers Erbil, Duhok and Sulaymaniyah.',
    tools: ['React Native', 'Kotlin', 'SQLite'],
    pictures: 3,
    media: 'https://www.youtube.com/watch?v=nuvel-sample',
    service: 'react-native-mobile-app',
  },
  {
    by: 'omar_dulaimi',
    part: 'short-videos',
    ar: 'سلسلة ريلز لمطعم مشويات',
    en: 'Reels for a grill restaurant',
    aboutAr: 'اثنا عشر فيديو في شهر واحد، بأكثر من مليوني مشاهدة.',
    aboutEn: 'Twelve videos in one month, seen more than two million times.',
    tools: ['Premiere Pro', 'After Effects'],
    pictures: 2,
    media: 'https://youtu.be/nuvel-sample',
    service: 'reels-editing-pack',
  },
  {
    by: 'aya_mahmoud',
    part: 'motion-graphics',
    ar: 'فيديو تعريفي لتطبيق توصيل',
    en: 'Explainer film for a delivery app',
    aboutAr: 'ستون ثانية شرحت التطبيق لمليون مشاهد.',
    aboutEn: 'Sixty seconds that explained the app to a million viewers.',
    tools: ['After Effects', 'Illustrator', 'Blender'],
    pictures: 4,
    media: 'https://vimeo.com/1010101010',
    service: 'explainer-animation-minute',
  },
  {
    by: 'aya_mahmoud',
    part: 'illustration',
    ar: 'قصة «السمكة التي أحبت النخيل»',
    en: 'The fish who loved palm trees, a picture book',
    tools: ['Procreate'],
    pictures: 3,
    media: 'https://www.behance.net/gallery/nuvel-sample',
    service: 'children-book-illustration',
  },
  {
    by: 'yousif_hanna',
    part: 'composition',
    ar: 'موسيقى فيلم قصير عن دجلة',
    en: 'Music for a short film about the Tigris',
    tools: ['Logic Pro', 'Oud'],
    pictures: 1,
    media: 'https://soundcloud.com/nuvel-sample/tigris',
    service: 'original-music-for-ads',
  },
  {
    by: 'rania_khafaji',
    part: 'voice-over',
    ar: 'تعليق صوتي لوثائقي عن الأهوار',
    en: 'Narration for a film about the marshes',
    tools: ['Adobe Audition'],
    pictures: 0,
    media: 'https://soundcloud.com/nuvel-sample/marshes',
    service: 'iraqi-voice-over',
  },
  {
    by: 'haider_kaabi',
    part: 'product-photos',
    ar: 'صور مجموعة عطور بغدادية',
    en: 'Photos of a perfume collection',
    tools: ['Lightroom', 'Photoshop'],
    pictures: 5,
    service: 'product-photography-baghdad',
  },
  {
    by: 'dina_qasim',
    part: 'house-plans',
    ar: 'بيت بفناء داخلي في المنصور',
    en: 'A courtyard house in Mansour',
    aboutAr: 'انخفض استهلاك التبريد إلى النصف مقارنة ببيت الجيران.',
    aboutEn: 'Cooling needs half the electricity of the house next door.',
    tools: ['Revit', '3ds Max', 'AutoCAD'],
    pictures: 5,
    service: 'house-plan-200-metres',
  },
  {
    by: 'karrar_haider',
    part: '3d-views',
    ar: 'واجهات حجرية في الناصرية',
    en: 'Stone facades in Nasiriyah',
    tools: ['SketchUp', 'Lumion'],
    pictures: 3,
    service: 'realistic-exterior-render',
  },
  {
    by: 'sajjad_obaidi',
    part: 'excel-sheets',
    ar: 'نظام مخزون لمحل قطع غيار',
    en: 'Stock system for a spare parts shop',
    tools: ['Excel', 'VBA'],
    pictures: 2,
    service: 'excel-cleanup-automation',
  },
  {
    by: 'zahraa_kareem',
    part: 'translation',
    ar: 'ترجمة دليل سياحي للنجف',
    en: 'Translation of a travel guide to Najaf',
    tools: ['Word'],
    pictures: 1,
    service: 'arabic-english-translation',
  },
];

export function addPortfolios(world: World): void {
  const person = sampler(world);
  WORKS.forEach((work, position) => {
    const place = placeOf(world, work.part);
    portfolioItems(world).add({
      id: idFor(`portfolio/${work.en}`),
      user_id: person(work.by).id,
      place: position,
      title_ar: work.ar,
      title_en: work.en,
      description_ar: work.aboutAr ?? null,
      description_en: work.aboutEn ?? null,
      category_id: place.category.id,
      service_id: (work.service && services(world).named(work.service)?.id) || null,
      tools: work.tools ?? [],
      media_url: work.media ?? null,
      images: Array.from({ length: work.pictures ?? 1 }, (_, i) =>
        scenePath('portfolio', work.scene ?? sceneOf(place), `w${position}p${i}`),
      ),
    });
  });
}
