/** One "@", no blanks, and after it a dot with something before it and two characters behind. */
const ADDRESS = /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/;

export const tidyAddress = (typed: string) => typed.trim().toLowerCase();

export function judgeAddress(typed: string, current: string) {
  const address = tidyAddress(typed);
  const isCurrent = address !== '' && address === current.toLowerCase();
  return { isCurrent, isUsable: !isCurrent && ADDRESS.test(address) };
}
