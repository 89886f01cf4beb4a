import { previewPublicName, safeDisplayName } from './names';

describe('the name under which a person is shown', () => {
  it.each([
    ['the display name, trimmed', { display_name: '  زينب علي ', first_name: 'زينب' }, 'زينب علي'],
    [
      'no address in the display name',
      { display_name: 'zainab@nuvel.test', first_name: 'زينب', last_name: 'علي' },
      'زينب علي',
    ],
    ['no link', { display_name: 'see HTTPS://x.test', username: 'zainab' }, 'zainab'],
    ['a link only at a word boundary', { display_name: 'xhttp://a' }, 'xhttp://a'],
    ['no number as a name', { display_name: '٠٧٧٠', first_name: 'Ali', last_name: '7' }, 'Ali'],
    ['never the last name alone', { last_name: 'Hassan', username: ' ali ' }, ' ali '],
    ['letters of every plane', { display_name: '\u{20000}' }, '\u{20000}'],
    ['marks are no letters', { display_name: '\u064B\u0650', username: 'ali' }, 'ali'],
    ['somebody without anything', { first_name: null, username: '' }, 'user'],
  ])('%s', (_case, person, shown) => {
    expect(safeDisplayName(person)).toBe(shown);
  });
});

describe('the preview of a public name', () => {
  it.each([
    ['Name', 'Al-Surname', 'Name S.'],
    ['Name', 'el surname', 'Name S.'],
    ['Name', 'Alsurname', 'Name A.'],
    ['Name', 'Al', 'Name A.'],
    ['اسم', 'الكنية', 'اسم ك.'],
    ['اسم', 'الب', 'اسم ا.'],
    ['Name', '2nd', 'Name N.'],
    ['Name', '123', 'Name'],
    ['Name', 'ß', 'Name SS.'],
    ['', 'Surname', 'S.'],
  ])('shortens "%s %s" to "%s"', (first, last, shown) => {
    expect(previewPublicName(first, last, ' ', false)).toBe(shown);
    expect(previewPublicName(first, last, '', true)).toBe(`${first} ${last}`.trim());
  });

  it('shows a display name as it is, whatever it holds', () => {
    expect(previewPublicName('Name', 'Surname', ' 123@x ', false)).toBe('123@x');
  });
});
