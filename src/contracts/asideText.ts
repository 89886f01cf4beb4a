import { isAr } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';

/** For words that only explain. Arabic letters know no slant. */
export const asideText = (c: Palette) => ({
  ...text.note(c),
  ...(!isAr && { fontStyle: 'italic' as const }),
});
