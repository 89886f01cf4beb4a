import { canonicalGovernorate, countryLabel, GOVERNORATES, locationLabel } from './governorates';

test.each([
  ['Baghdad', 'Baghdad'],
  ['baghdad, iraq', 'Baghdad'],
  ['محافظة بغداد', 'Baghdad'],
  ['بغداد 2', 'Baghdad'],
  ['Al-Basrah', 'Basra'],
  ['AL BASRA', 'Basra'],
  ['Mosul city', 'Nineveh'],
  ['Hawlêr', 'Erbil'],
  ['هەولێر', 'Erbil'],
  ['Salah al-Din', 'Saladin'],
  ['الكوت', 'Wasit'],
  ['النجف الأشرف', 'Najaf'],
  ['Tuz Khurmatu', 'Saladin'],
  ['near Tuz Khurmatu', 'Saladin'],
  ['Erbil - Soran', 'Erbil'],
  ['ديالي', 'Diyala'],
  ['Baghdad Basra', null],
  ['Mosul Erbil', null],
  ['city', null],
  ['Amman', null],
  ['   ', null],
  [undefined, null],
])('"%s" means %s', (typed, governorate) => {
  expect(canonicalGovernorate(typed)).toBe(governorate);
});

test('every name of the table leads to its own governorate', () => {
  for (const { value, labelAr, alsoWritten } of GOVERNORATES) {
    const found = [value, labelAr, ...alsoWritten].map(canonicalGovernorate);
    expect(new Set(found)).toEqual(new Set([value]));
  }
});

test.each([
  ['Amman', 'Jordan', 'Amman, Jordan', 'Amman، الأردن'],
  ['Mosul', 'Jordan', 'Nineveh', 'نينوى'],
  ['', 'Iraq', 'Iraq', 'العراق'],
  [' Amman ', null, 'Amman', 'Amman'],
  [null, undefined, '', ''],
])('place of "%s", "%s"', (city, country, english, arabic) => {
  expect(locationLabel(city, country, false)).toBe(english);
  expect(locationLabel(city, country, true)).toBe(arabic);
});

test('a country is only known by its exact name', () => {
  expect(countryLabel('UAE', true)).toBe('الإمارات');
  expect(countryLabel('iraq', true)).toBe('iraq');
});
