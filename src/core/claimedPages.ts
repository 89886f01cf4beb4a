import { gaps, notInEnglish, pages } from './claimedPages.json';

const exactly = (page: string) =>
  page.replace(/:\w+/, (gap) => gaps[gap as keyof typeof gaps].exactly);

const CLAIMED = new RegExp(
  `^(?:${notInEnglish.join('|')}|(?:/en)?(?:${pages.map(exactly).join('|')}))$`,
);

/**
 * Whether the device hands this path of the site to the app. The table is one for the app's links,
 * the Android manifest and the sandbox; the manifest can't say what stands in a gap as exactly.
 */
export function isClaimedWebPath(path: string): boolean {
  return CLAIMED.test(path);
}
