import { hiddenProgramExt, pickerTypes, resolveExtension, type UploadPurpose } from './uploadKinds';
import {
  formatFileSize,
  namedProblem,
  pickedFileProblem,
  shortFileName,
  uploadFileName,
} from './uploadWords';

const MB = 1024 * 1024;

type Case = [
  name: string,
  type: string | null,
  size: number | null,
  purpose: UploadPurpose,
  problem: RegExp | null,
];

test.each<Case>([
  ['IMG_1.JPEG', null, 10 * MB, 'project', null],
  ['IMG_1.jpg', null, 10 * MB + 1, 'chat', /larger than 10 MB/],
  ['scan', 'image/jpeg; charset=binary', null, 'project', null],
  ['scan', null, null, 'chat', /can't be attached/],
  ['empty.pdf', null, 0, 'chat', /empty/],
  ['data.json', 'application/json', 5, 'delivery', null],
  ['data.json', 'application/json', 5, 'requirements', /can't be attached/],
  // A known extension speaks for itself, whatever the type says.
  ['photo.heic', 'image/jpeg', 5, 'project', /images \(JPG, PNG, WebP\) and PDF/],
  ['brief.docx', null, 5, 'project', /images \(JPG, PNG, WebP\) and PDF/],
  ['invoice.exe.pdf', 'application/pdf', 5, 'chat', /program type \(\.exe\) is hidden/],
  ['site.com.pdf', null, 5, 'chat', null],
  ['run.bat', 'image/png', 5, 'delivery', /can't be delivered/],
  ['index.php', null, 5, 'support', /can't be attached/],
  ['clip.mp4', null, 20 * MB, 'chat', null],
  ['clip.mp4', null, 30 * MB, 'chat', /larger than 25 MB/],
  ['clip.mp4', null, 50 * MB, 'delivery', null],
  ['clip.mp4', null, 51 * MB, 'delivery', /larger than 50 MB/],
  ['clip', 'video/mp4', 11 * MB, 'chat', /larger than 10 MB/],
])('%s (%s, %s bytes) for %s', (name, type, size, purpose, problem) => {
  const found = pickedFileProblem({ name, type, size }, purpose);
  if (problem) expect(found).toMatch(problem);
  else expect(found).toBeNull();
});

test('a program is only found where it hides, and by the end of a name with dots behind it', () => {
  expect(hiddenProgramExt('a.report.MSI .final.pdf..')).toBe('msi');
  expect(hiddenProgramExt('exe.pdf')).toBeNull();
  expect(resolveExtension('setup.exe. ', 'image/png', 'delivery')).toBeNull();
});

test('the picker offers what a message takes, and every file for a delivery', () => {
  expect(pickerTypes('delivery')).toBeNull();
  expect(pickerTypes('chat')).toHaveLength(30);
  expect(pickerTypes('chat')).not.toContain('audio/mpeg');
});

test.each([
  ['Scan.PDF', null, 'Scan.PDF'],
  ['scan', 'application/pdf', 'scan.pdf'],
  [' ', 'image/jpeg', 'file.jpg'],
  ['thing', 'x/unknown', 'thing.bin'],
])('“%s” of type %s is uploaded as %s', (name, type, expected) => {
  expect(uploadFileName({ name, type }, 'chat')).toBe(expected);
});

test.each([
  ['quarterly-financial-report-final-version.pdf', 32, 'quarterly-financi…al-version.pdf'],
  ['quarterly-financial-report-final-version.pdf', 24, 'quarterly-fi…version.pdf'],
  ['archive-of-all-the-project-sources.markdown', 32, 'archive-of-all-the-…ces.markdown'],
  ['دليل-الهوية.pdf', 32, 'دليل-الهوية.pdf'],
])('%s in %d letters', (name, max, expected) => {
  expect(shortFileName(name, max)).toBe(expected);
});

test.each([
  [0, '', ''],
  [Number.NaN, '', ''],
  [900, '900 B', '٩٠٠ بايت'],
  [1536, '2 KB', '٢ ك.ب'],
  [MB - 1, '1,024 KB', '١٬٠٢٤ ك.ب'],
  [1.5 * MB, '1.5 MB', '١٫٥ م.ب'],
  [10 * MB, '10 MB', '١٠ م.ب'],
])('%d bytes', (bytes, english, arabic) => {
  expect([formatFileSize(bytes, false), formatFileSize(bytes, true)]).toEqual([english, arabic]);
});

test('a problem names its file, and goes on in a sentence', () => {
  expect(namedProblem('عقد.pdf', 'This file is empty.', false)).toBe(
    '\u200E“\u2068عقد.pdf\u2069”: this file is empty.',
  );
  expect(namedProblem('setup.exe', 'هذا الملف فارغ.', true)).toBe(
    '\u200F«\u2068setup.exe\u2069»: هذا الملف فارغ.',
  );
  expect(namedProblem('', 'This file is empty.', false)).toBe('This file is empty.');
});
