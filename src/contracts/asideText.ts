import type { Palette } from '@/ui/palettes';
import { slanted, text } from '@/ui/text';

/** For words that only explain. */
export const asideText = (c: Palette) => ({ ...text.note(c), ...slanted });
