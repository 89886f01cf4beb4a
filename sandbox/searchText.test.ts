import { foldText, matchScore, searchWords } from './searchText';

const finds = (query: string, ...texts: string[]) =>
  matchScore(searchWords(query), texts.map(foldText)) > 0;

test.each([
  ['شعار', 'تصميم الشِّعـارات'],
  ['الشعار', 'شعار بسيط'],
  ['اكسل', 'ملف إكسل'],
  ['إدارة', 'اداره الصفحات'],
  ['مستشفى', 'مستشفي'],
  ['٣٠ ثانية', 'فيديو 30 ثانية'],
  ['logos', 'Modern LOGO design'],
  ['cafe', 'Menu for a café'],
  ['c++', 'C++ lessons'],
])('%s finds %s', (query, text) => {
  expect(finds(query, text)).toBe(true);
});

test('every word must be found, in any of the texts', () => {
  expect(finds('logo basra', 'Logo design', 'Noor from Basra')).toBe(true);
  expect(finds('logo erbil', 'Logo design', 'Noor from Basra')).toBe(false);
});

test('a word in the first text counts more than one further down', () => {
  const words = searchWords('logo');
  expect(matchScore(words, ['logo', 'video'])).toBeGreaterThan(
    matchScore(words, ['video', 'logo']),
  );
});
