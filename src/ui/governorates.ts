type Place = { value: string; labelEn: string; labelAr: string };

type Governorate = Place & {
  /** What people write instead: other spellings, districts and towns. */
  alsoWritten: readonly string[];
};

function governorate(value: string, labelAr: string, alsoWritten: readonly string[]): Governorate {
  return { value, labelEn: value, labelAr, alsoWritten };
}

/** Iraq's governorates, in the order of the picker; an account stores the English name. */
// biome-ignore format: one governorate a block reads as the table that it is
export const GOVERNORATES: readonly Governorate[] = [
  governorate('Baghdad', 'بغداد', [
    'Bagdad', 'Baghdad city', 'بغداد العاصمة', 'Karkh', 'Rusafa', 'الكرخ', 'الرصافة', 'Bahgdad',
    'Baghdaad', 'Kadhimiya', 'Kadhimiyah', 'Adhamiya', 'Adhamiyah', 'Karrada', 'Dora', 'Taji',
    'Mahmudiya', 'الكاظمية', 'الاعظمية', 'الكرادة', 'التاجي', 'المحمودية', 'ابو غريب',
    'الزعفرانية', 'زعفرانية', 'الكريعات',
  ]),
  governorate('Basra', 'البصرة', [
    'Basrah', 'Busra', 'بصرة', 'البصرا', 'Zubair', 'الزبير', 'Qurna', 'Faw', 'Abu al-Khasib',
    'القرنة', 'الفاو', 'ابو الخصيب', 'شط العرب', 'اابصرة',
  ]),
  governorate('Nineveh', 'نينوى', [
    'Ninawa', 'Ninewa', 'Nineva', 'Ninevah', 'Mosul', 'Mousl', 'Mosel', 'نينوا', 'نينوة',
    'الموصل', 'موصل', 'Tal Afar', 'Tel Afar', 'Talafar', 'Sinjar', 'Qayyarah', 'Hamdaniya',
    'Bashiqa', 'Qaraqosh', 'تلعفر', 'تل عفر', 'تلعغر', 'سنجار', 'القيارة', 'قيارة', 'الحمدانية',
    'بعشيقة', 'برطلة', 'قرقوش', 'الكوصل',
  ]),
  governorate('Babil', 'بابل', [
    'Babel', 'Babylon', 'Hillah', 'Hilla', 'الحلة', 'بابل الحلة', 'Musayyib', 'Mahawil',
    'Hashimiya', 'Iskandariya', 'المسيب', 'المحاويل',
  ]),
  governorate('Dhi Qar', 'ذي قار', [
    'Thi Qar', 'Zi Qar', 'Dhiqar', 'Thiqar', 'Nasiriyah', 'Nasiriya', 'Nasriya', 'ذيقار',
    'ذي قار الناصرية', 'الناصرية', 'ناصرية', 'Shatra', 'Rifai', 'Suq al-Shuyukh', 'الشطرة',
    'سوق الشيوخ', 'البطحاء', 'الغراف',
  ]),
  governorate('Anbar', 'الأنبار', [
    'Ramadi', 'Fallujah', 'Falluja', 'الرمادي', 'الفلوجة', 'Haditha', 'Qaim', 'Rutba',
    'Khalidiya', 'Rawa', 'هيت', 'الخالدية', 'راوة',
  ]),
  governorate('Diyala', 'ديالى', [
    'Diala', 'Baqubah', 'Baquba', 'ديالا', 'بعقوبة', 'Khanaqin', 'Muqdadiya', 'Mandali',
    'Balad Ruz', 'Khalis', 'خانقين', 'المقدادية', 'مندلي', 'بلدروز',
  ]),
  governorate('Kirkuk', 'كركوك', [
    'Karkuk', 'کەرکووک', 'Hawija', 'Daquq', 'الحويجة', 'داقوق',
  ]),
  governorate('Saladin', 'صلاح الدين', [
    'Salahaddin', 'Salah al-Din', 'Salah ad-Din', 'Salah Aldeen', 'Salahuddin', 'Salah Eldeen',
    'Tikrit', 'Samarra', 'صلاحالدين', 'تكريت', 'سامراء', 'Tikret', 'Baiji', 'Bayji', 'Shirqat',
    'Dujail', 'Tuz Khurmatu', 'Tuz Khurmato', 'بيجي', 'الشرقاط', 'الدجيل', 'طوز خورماتو',
    'طوزخورماتو', 'الضلوعية',
  ]),
  governorate('Najaf', 'النجف', [
    'Nejef', 'Kufa', 'النجف الأشرف', 'الكوفة', 'Manathera', 'Mishkhab', 'المناذرة', 'المشخاب',
  ]),
  governorate('Karbala', 'كربلاء', [
    'Kerbala', 'Karbalaa', 'كربلا', 'كربلاء المقدسة', 'Hindiya', 'Ain al-Tamr', 'طويريج',
    'عين التمر',
  ]),
  governorate('Wasit', 'واسط', [
    'Wassit', 'Kut', 'الكوت', 'Suwaira', 'Aziziya', 'Numaniya', 'Badra', 'الصويرة', 'العزيزية',
    'النعمانية', 'بدرة',
  ]),
  governorate('Qadisiyah', 'القادسية', [
    'Qadisiya', 'Qadisiyyah', 'Al-Qadisiyyah', 'Diwaniyah', 'Diwaniya', 'Diwania', 'الديوانية',
    'ديوانية', 'القادسيه', 'Shamiya', 'Afak', 'عفك',
  ]),
  governorate('Maysan', 'ميسان', [
    'Missan', 'Maisan', 'Amarah', 'Amara', 'العمارة', 'ميسان العمارة', 'Qalat Salih',
    'Majar al-Kabir', 'Ali al-Gharbi', 'قلعة صالح', 'المجر الكبير', 'علي الغربي',
  ]),
  governorate('Muthanna', 'المثنى', [
    'Muthana', 'Samawah', 'Samawa', 'السماوة', 'Mthna', 'Muthna', 'Rumaitha', 'الرميثة',
  ]),
  governorate('Erbil', 'أربيل', [
    'Arbil', 'Irbil', 'Hawler', 'Hewler', 'Hawlêr', 'اربيل', 'هولير', 'هەولێر', 'Soran', 'Koya',
    'Koye', 'Koysinjaq', 'Koysnjaq', 'Shaqlawa', 'Ankawa', 'Ganjan City', 'سوران', 'سۆران',
    'كويه', 'كويسنجق', 'شقلاوة', 'عنكاوا', 'كانجان سيتي',
  ]),
  governorate('Sulaymaniyah', 'السليمانية', [
    'Sulaimaniyah', 'Sulaimaniya', 'Sulaymaniya', 'Sulaymani', 'Sulaimani', 'Slemani',
    'Slemany', 'Silemani', 'Suli', 'Sulimania', 'Sulaimania', 'سليمانية', 'سليماني', 'سلێمانی',
    'Sulaymaniah', 'Sulaimaniah', 'Sulaimany', 'Sulaymany', 'Kalar', 'Ranya', 'Rania',
    'Chamchamal', 'Penjwen', 'Darbandikhan', 'كلار', 'رانية', 'ڕانیە', 'جمجمال', 'بنجوين',
    'دربندخان',
  ]),
  governorate('Duhok', 'دهوك', [
    'Dohuk', 'Dahuk', 'Dihok', 'Zakho', 'دهۆک', 'زاخو', 'Akre', 'Aqrah', 'Amedi', 'Amadiya',
    'Semel', 'Simele', 'عقرة', 'العمادية', 'سميل',
  ]),
  governorate('Halabja', 'حلبجة', [
    'Halabjah', 'Helebce', 'هەڵەبجە',
  ]),
];

function country(value: string, labelAr: string): Place {
  return { value, labelEn: value, labelAr };
}

export const COUNTRIES: readonly Place[] = [
  country('Iraq', 'العراق'),
  country('United States', 'الولايات المتحدة'),
  country('United Kingdom', 'المملكة المتحدة'),
  country('Canada', 'كندا'),
  country('Germany', 'ألمانيا'),
  country('France', 'فرنسا'),
  country('India', 'الهند'),
  country('Pakistan', 'باكستان'),
  country('Egypt', 'مصر'),
  country('Saudi Arabia', 'المملكة العربية السعودية'),
  country('UAE', 'الإمارات'),
  country('Jordan', 'الأردن'),
  country('Turkey', 'تركيا'),
  country('Australia', 'أستراليا'),
  country('Netherlands', 'هولندا'),
  country('Sweden', 'السويد'),
  country('Brazil', 'البرازيل'),
  country('Japan', 'اليابان'),
  country('South Korea', 'كوريا الجنوبية'),
  country('Other', 'أخرى'),
];

// ---- Matching what people type ----

// Vowel marks, Arabic-Indic digits and the stretch of a word.
const IGNORED = /[\u064B-\u0670\u0640]/g;

/** Letters that people use for one another, Kurdish ones among them. */
const FOLDS: Readonly<Record<string, string>> = {
  '\u0623': '\u0627', // alef with hamza above
  '\u0625': '\u0627', // alef with hamza below
  '\u0622': '\u0627', // alef with madda
  '\u0671': '\u0627', // alef wasla
  '\u0629': '\u0647', // teh marbuta: heh
  '\u06D5': '\u0647', // ae: heh
  '\u0649': '\u064A', // alef maksura: yeh
  '\u0626': '\u064A', // yeh with hamza
  '\u06CC': '\u064A', // Farsi yeh
  '\u06CE': '\u064A', // yeh with small v
  '\u06A9': '\u0643', // keheh: kaf
  '\u06C6': '\u0648', // oe: waw
  '\u06B5': '\u0644', // lam with small v
  '\u0695': '\u0631', // reh with small v below
  ê: 'e',
  î: 'i',
  û: 'u',
};
const FOLDED = new RegExp(`[${Object.keys(FOLDS).join('')}]`, 'g');

const WORD =
  /[a-z\u00DF-\u024F\u0621-\u064A\u066E\u066F\u0671-\u06D3\u06D5\u06EE\u06EF\u06FA-\u06FC\u06FF]+/g;
const ARABIC_ARTICLE = 'ال';

/** Words that say nothing about which governorate is meant, as they are after folding. */
// biome-ignore format: a list of words
const STOP_WORDS = new Set([
  'محافظه', 'مدينه', 'مركز', 'قضاء', 'مقدسه', 'اشرف', 'عاصمه', 'عراق', 'جمهوريه', 'اقليم',
  'كردستان', 'كوردستان', 'governorate', 'province', 'city', 'gov', 'center', 'centre', 'iraq',
  'kurdistan', 'region', 'al', 'el',
]);

function matchWords(text: string): string[] {
  const folded = text
    .normalize('NFKC')
    .toLowerCase()
    .replace(IGNORED, '')
    .replace(FOLDED, (letter) => FOLDS[letter] ?? letter);
  return (folded.match(WORD) ?? [])
    .map((word) => (word.startsWith(ARABIC_ARTICLE) && word.length > 3 ? word.slice(2) : word))
    .filter((word) => !STOP_WORDS.has(word));
}

let lookup: Map<string, Governorate> | undefined;

// Made at the first question: hundreds of names are of no use to the start of the app.
function governoratesByKey(): Map<string, Governorate> {
  if (!lookup) {
    lookup = new Map();
    for (const place of GOVERNORATES) {
      for (const name of [place.value, place.labelAr, ...place.alsoWritten]) {
        lookup.set(matchWords(name).join(''), place);
      }
    }
  }
  return lookup;
}

function findGovernorate(text: string | null | undefined): Governorate | null {
  const words = matchWords(text ?? '');
  if (words.length === 0) return null;
  const byKey = governoratesByKey();
  const whole = byKey.get(words.join(''));
  if (whole) return whole;

  const found = new Set<Governorate>();
  words.forEach((word, index) => {
    const alone = byKey.get(word);
    const withNext = index + 1 < words.length && byKey.get(word + words[index + 1]);
    if (alone) found.add(alone);
    if (withNext) found.add(withNext);
  });
  const [only] = found;
  return found.size === 1 && only ? only : null;
}

/** The governorate that a typed place means; null when it names none, or more than one. */
export function canonicalGovernorate(text: string | null | undefined): string | null {
  return findGovernorate(text)?.value ?? null;
}

// ---- Labels ----

const labelOf = (place: Place, ar: boolean) => (ar ? place.labelAr : place.labelEn);

export function governorateLabel(text: string | null | undefined, ar: boolean): string {
  const place = findGovernorate(text);
  return place ? labelOf(place, ar) : (text ?? '');
}

export function countryLabel(text: string | null | undefined, ar: boolean): string {
  const place = COUNTRIES.find(({ value }) => value === text);
  return place ? labelOf(place, ar) : (text ?? '');
}

export function isCanonicalCountry(text: string | null | undefined): boolean {
  return COUNTRIES.some(({ value }) => value === text);
}

/** A governorate speaks for itself; any other town is followed by its country. */
export function locationLabel(
  city: string | null | undefined,
  country: string | null | undefined,
  ar: boolean,
): string {
  const place = findGovernorate(city);
  if (place) return labelOf(place, ar);
  return [(city ?? '').trim(), countryLabel(country, ar)].filter(Boolean).join(ar ? '، ' : ', ');
}
