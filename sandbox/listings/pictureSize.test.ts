/** @jest-environment node */
import { pictureSize } from './pictureSize';

/**
 * The spaces only group the fields for the reader; Node stops decoding hex at the first character
 * that isn't a digit.
 */
const bytes = (hex: string) => Buffer.from(hex.replaceAll(' ', ''), 'hex');
const RIFF = '52494646 00000000 57454250';

// 0x02c8 is 712 and 0x01ae is 430. The extended WebP stores one less, 0x02c7 and 0x01ad.
test.each([
  ['png', '89504e470d0a1a0a 0000000d 49484452 000002c8 000001ae', [712, 430]],
  ['jpeg', 'ffd8 ffe0 0004 0000 ffc2 0011 08 01ae 02c8 03', [712, 430]],
  ['lossy webp', `${RIFF} 56503820 00000000 000000 9d012a c802 ae01`, [712, 430]],
  ['lossless webp', `${RIFF} 5650384c 00000000 2f c7426b00`, [712, 430]],
  ['extended webp', `${RIFF} 56503858 0a000000 00000000 c70200 ad0100`, [712, 430]],
])('%s', (_kind, hex, [width, height]) => {
  expect(pictureSize(bytes(hex))).toEqual({ width, height });
});

test.each(['', 'ffd8 ffe0', '89504e47', '25504446'])('"%s" tells no size', (hex) => {
  expect(pictureSize(bytes(hex))).toBeNull();
});
