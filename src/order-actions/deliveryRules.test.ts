import {
  combineDeliverables,
  countWords,
  type DeliveryDraft,
  deliverableLabel,
  deliverablesOf,
  deliveryFileTooLarge,
  deliveryProblem,
  MAX_DELIVERY_UPLOAD_BYTES,
  parseFileUrls,
} from './deliveryRules';

const upload = (url: string) => ({ url, filename: url, mime_type: 'image/png', size_bytes: 1 });
const draft = (changes: Partial<DeliveryDraft>): DeliveryDraft => ({
  message: 'The logo is ready',
  links: '',
  photos: [],
  files: [],
  ...changes,
});

test.each([
  ['https://drive.example/a', true],
  ['HTTP://drive.example', true],
  ['https://مثال.عراق/ملف', true],
  ['http://', false],
  ['https:///work', false],
  ['https://drive.example/my work', false],
  ['drive.example/a', false],
  ['ftp://drive.example', false],
])('%s leads somewhere: %s', (line, leads) => {
  expect(parseFileUrls(`\n  ${line}\r\n`)).toEqual({
    valid: leads ? [line] : [],
    invalid: leads ? [] : [line],
  });
});

test('the buyer gets photos, files and links in this order, each once', () => {
  const link = 'https://drive.example/a';
  const work = draft({
    photos: [upload('/p')],
    files: [upload('/f')],
    links: `${link}\n/p\n${link}`,
  });
  expect(deliverablesOf(work)).toEqual(['/p', '/f', link]);
  expect(combineDeliverables(['a', 'b', 'a'], ['b', 'c'])).toEqual(['a', 'b', 'c']);
});

test.each([
  ['a1b x 7 😀 مُدَّ', 2],
  ['تم تسليم التصميم كاملاً', 4],
])('"%s" has %d words', (text, words) => {
  expect(countWords(text)).toBe(words);
});

const twenty = Array.from({ length: 20 }, (_, index) => upload(`/${index}`));
const link = 'https://drive.example/a';

test.each<[what: string, work: Partial<DeliveryDraft>, problem: RegExp | null]>([
  ['four letters with a photo', { message: ' done ', photos: twenty }, /at least 5/],
  ['five letters with a link', { message: ' ready ', links: link }, null],
  ['a line that is no link', { links: `${link}\nlogo.png` }, /^Invalid URLs: logo\.png\./],
  ['twenty photos', { photos: twenty }, null],
  ['twenty photos and a link', { photos: twenty, links: link }, /max 20/],
  ['a short text alone', { message: 'The logo is ready' }, /Attach the work/],
  ['thirty letters in no word', { message: 'a '.repeat(30) }, /Attach the work/],
  ['a full description alone', { message: 'I sent you the final texts for all pages' }, null],
])('%s', (_what, work, problem) => {
  const found = deliveryProblem(draft(work));
  if (problem) expect(found).toMatch(problem);
  else expect(found).toBeNull();
});

test('a photo may have ten megabytes, and one of unknown size is for the server to judge', () => {
  expect(deliveryFileTooLarge(MAX_DELIVERY_UPLOAD_BYTES, true)).toBeNull();
  expect(deliveryFileTooLarge(undefined, true)).toBeNull();
  expect(deliveryFileTooLarge(MAX_DELIVERY_UPLOAD_BYTES + 1, true)).toContain('١٠ ميغابايت');
});

test.each([
  ['/uploads/attachments/final%20logo.pdf', 'final logo.pdf'],
  ['/uploads/attachments/100%25%.zip', '100%25%.zip'],
  ['https://drive.example/folder/work', 'https://drive.example/folder/work'],
])('%s is shown as %s', (url, label) => {
  expect(deliverableLabel(url)).toBe(label);
});
