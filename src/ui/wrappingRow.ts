import { fontScale } from '@/device/fontScale';

/**
 * For the one part of a wrapping row that takes the room left by the others. It never gets a
 * `flexShrink`: on a phone a row whose only flexible part grows and shrinks doesn't wrap.
 */
export const growing = { flexGrow: 1, maxWidth: '100%' } as const;

/**
 * The same for words that want so many points at least, with letters of the usual size. A row that
 * packs its parts at the end or in the middle would push out one that wants more than there is.
 */
export const growingFrom = (width: number) => ({ ...growing, flexBasis: width * fontScale() });
