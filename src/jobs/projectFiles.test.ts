import { formatFileSize } from './projectFiles';

test.each([
  [0, '1 KB', '١ ك.ب'],
  [1535, '1 KB', '١ ك.ب'],
  [1536, '2 KB', '٢ ك.ب'],
  [1_048_575, '1024 KB', '١٬٠٢٤ ك.ب'],
  [1_048_576, '1 MB', '١ م.ب'],
  [1_572_864, '1.5 MB', '١٫٥ م.ب'],
  [10_485_760, '10 MB', '١٠ م.ب'],
])('%i bytes', (bytes, english, arabic) => {
  expect(formatFileSize(bytes, false)).toBe(english);
  expect(formatFileSize(bytes, true)).toBe(arabic);
});
