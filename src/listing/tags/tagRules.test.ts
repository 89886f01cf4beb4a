import { joinTags, parseTags, spreadTags, tagTexts } from './tagRules';

test.each<[string, string[], number, string, string[]]>([
  ['a word is kept as typed', ['logo'], 0, 'logo ', ['logo ']],
  ['a comma begins a new field', [''], 0, 'logo, brand، ', ['logo', 'brand', '']],
  ['a pasted list fills what is free', [''], 0, 'a,b\nc,d,e,f,g', ['a', 'b', 'c', 'd', 'e']],
  ['tags that stand below stay', ['', 'x', 'y'], 0, 'a,b,c,d', ['a', 'b', 'c', 'x', 'y']],
  ['empty fields below make room', ['a', '', ' ', 'x', ''], 0, 'a,b', ['a', 'b', 'x']],
  ['a comma in the last field', ['a', 'b', 'c', 'd', 'e'], 4, 'e,', ['a', 'b', 'c', 'd', 'e']],
  ['a comma amid full fields', ['a', 'b', 'c', 'd', 'e'], 1, 'b,f', ['a', 'b', 'c', 'd', 'e']],
  ['a full stop between Arabic letters', [''], 0, 'شعار.هوية', ['شعار هوية']],
  ['a full stop elsewhere', [''], 0, 'node.js', ['node.js']],
  ['a long word', [''], 0, 'x'.repeat(45), ['x'.repeat(40)]],
  ['only a line break', ['a'], 0, '\n', ['']],
])('%s', (_what, texts, place, typed, spread) => {
  expect(spreadTags(texts, place, typed)).toEqual(spread);
});

test('the form holds the tags as one text, the server gets a list', () => {
  expect(joinTags([' logo ', '', '  ', 'Brand'])).toBe('logo, Brand');
  expect(tagTexts('logo, Brand,,a,b,c,d')).toEqual(['logo', 'Brand', 'a', 'b', 'c']);
  expect(tagTexts('')).toEqual(['']);
  expect(parseTags(' Logo ,, BRAND، x\ny,a,b,c')).toEqual(['logo', 'brand', 'x\ny', 'a', 'b']);
});
