import type * as Words from './words';

function wordsIn(language: 'ar' | 'en'): typeof Words {
  let words: typeof Words | undefined;
  jest.isolateModules(() => {
    jest.doMock('@/device/direction', () => ({ isRtl: language === 'ar' }));
    words = require('./words');
  });
  return words!;
}

const ar = wordsIn('ar');
const en = wordsIn('en');

test.each([
  ['formatCount', [1234567.891], '١٬٢٣٤٬٥٦٧٫٨٩١', '1,234,567.891'],
  ['formatBadgeCount', [150], '+٩٩', '99+'],
  ['formatBadgeCount', [99], '٩٩', '99'],
  ['formatBadgeCount', [10, 9], '+٩', '9+'],
  ['formatPercent', [10], '١٠٪', '10%'],
  ['formatPercent', [10, false], '10%', '10%'],
  ['formatRating', [4], '٤٫٠', '4.0'],
  ['formatRating', [4.86], '٤٫٩', '4.9'],
  ['countOfLimit', [5, 2000], '\u2066٥ / ٢٬٠٠٠\u2069', '\u20665 / 2,000\u2069'],
] as const)('%s(%j) is %s in Arabic and %s in English', (name, args, arabic, english) => {
  const call = (words: typeof Words) => (words[name] as (...a: unknown[]) => string)(...args);
  expect(call(ar)).toBe(arabic);
  expect(call(en)).toBe(english);
});

test.each([
  [0, '٠ يوم'],
  [1, 'يوم'],
  [2, 'يومين'],
  [2.5, '٢٫٥ يوم'],
  [3, '٣ أيام'],
  [10, '١٠ أيام'],
  [11, '١١ يوم'],
  [100, '١٠٠ يوم'],
])('%d days are counted as %s', (count, phrase) => {
  expect(ar.arabicCount(count, ar.AR_UNITS.day)).toBe(phrase);
  expect(en.arabicCount(count, en.AR_UNITS.day)).toBe(phrase);
});

test.each([
  // text, alignment in Arabic, in English, direction, reads against the Arabic and English interface
  ['تصميم', 'left', 'right', 'rtl', false, true],
  ['Design', 'right', 'left', 'ltr', true, false],
  ['123 !', 'left', 'left', undefined, false, false],
  ['', 'left', 'left', undefined, false, false],
  [null, 'left', 'left', undefined, false, false],
  ['6 × شعار', 'left', 'right', 'rtl', false, true],
  // An Arabic digit aligns like a letter, but gives a phrase no direction.
  ['٣ logos', 'left', 'right', 'ltr', true, false],
])('%j aligns and reads by its own script', (text, inAr, inEn, direction, againstAr, againstEn) => {
  expect([ar.contentAlign(text), en.contentAlign(text)]).toEqual([inAr, inEn]);
  expect(ar.firstStrongDirection(text)).toBe(direction);
  expect([ar.readsAgainstUi(text, true), ar.readsAgainstUi(text, false)]).toEqual([
    againstAr,
    againstEn,
  ]);
});

test.each([
  ['البريد: zainab', 'البريد:\nzainab'],
  ['Name: زينب', 'Name:\nزينب'],
  ['البريد: zainab أو هاتف', 'البريد: zainab أو هاتف'],
  ['Name: Zainab', 'Name: Zainab'],
  ['الوقت: 12:30', 'الوقت: 12:30'],
  ['مرحبا\nالبريد: zainab\nشكراً', 'مرحبا\nالبريد:\nzainab\nشكراً'],
])('%j is broken into %j', (text, broken) => {
  expect(en.breakForeignTail(text)).toBe(broken);
});

test('typed digits of either keyboard become ASCII, without hidden direction marks', () => {
  expect(en.toAsciiDigits('\u200F٠١ ٢٣\u202C ۴۵،٦٫٧')).toBe('01 23 45،6٫7');
  expect(en.asciiDigitsOnly('٢٥٬٠٠٠ IQD')).toBe('25000');
});

test.each([
  ['0770 123 4567', '+9647701234567', true],
  ['+964 770 123 4567', '+9647701234567', true],
  ['00964-770-123-4567', '+9647701234567', true],
  ['9647701234567', '+9647701234567', true],
  ['7701234567', '+9647701234567', true],
  ['٠٧٧٠١٢٣٤٥٦٧', '+9647701234567', true],
  ['+964 0770 123 4567', '+96407701234567', false],
  ['+964 670 123 4567', '+9646701234567', false],
  ['0770 123 456x', '+964770123456x', false],
  ['', '', false],
])('the phone %j travels as %j', (typed, sent, mobile) => {
  expect(en.normalizeIraqiPhone(typed)).toBe(sent);
  expect(en.isIraqiMobile(typed)).toBe(mobile);
});

test('numbers written out here are those of the system’s own formatter', () => {
  const { numberFormat } = en;
  const values = [0, 7, 999, 1000, 25_000, 1_234_567, 4.95, 4.85, 2.05, 0.04, 5, -3, 1e21, NaN];
  for (const [arabic, locale] of [
    [true, 'ar-IQ'],
    [false, 'en-US'],
  ] as const) {
    for (const digits of [undefined, 1] as const) {
      const system = new Intl.NumberFormat(locale, {
        minimumFractionDigits: digits,
        maximumFractionDigits: digits,
      });
      expect(values.map((value) => numberFormat(arabic, digits).format(value))).toEqual(
        values.map((value) => system.format(value)),
      );
    }
  }
});
