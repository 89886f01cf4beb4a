// Figures, no pass or fail: the browser app on a processor slowed four times, the bundles' sizes, and
// how often the phone's app asks for something.
// `npm run bench -- home forms` measures only these; PAGE_DIR takes a page that is built already.
import { resolve } from 'node:path';
import { asked } from './bench/asked.mjs';
import { contracts } from './bench/contracts.mjs';
import { earnings } from './bench/earnings.mjs';
import { profileEditor } from './bench/forms.mjs';
import { homePage } from './bench/home.mjs';
import { listingForms } from './bench/listings.mjs';
import { longChat, longLists } from './bench/longLists.mjs';
import { orderExtras, orderSheet, pages, tabs } from './bench/pages.mjs';
import { SLOWDOWN, startSandbox } from './bench/phone.mjs';
import { projects } from './bench/projects.mjs';
import { bundleSizes, starts } from './bench/start.mjs';
import { supportDesk } from './bench/support.mjs';
import { workspace } from './bench/workspace.mjs';
import { buildPage, ensureChromium, ensurePackages, PAGE_DIR } from './setup.mjs';

/**
 * The keys are the names accepted on the command line, and their order is the order of the run:
 * `forms home` still measures home first.
 */
const MEASURES = {
  size: bundleSizes,
  start: starts,
  asked,
  home: homePage,
  tabs,
  pages,
  sheets: orderSheet,
  extras: orderExtras,
  forms: profileEditor,
  earnings,
  listings: listingForms,
  workspace,
  contracts,
  support: supportDesk,
  chat: longChat,
  lists: longLists,
  projects,
};
const WIDTH = 44;

const chosen = process.argv.slice(2);
const unknown = chosen.filter((name) => !(name in MEASURES));
// Names are checked before anything is installed, built or launched, so a mistyped one ends the
// run at once.
if (unknown.length > 0) {
  console.error(
    `No such measure: ${unknown.join(', ')}. There are ${Object.keys(MEASURES).join(', ')}.`,
  );
  process.exit(1);
}

ensurePackages();
const executablePath = ensureChromium();
if (!process.env.PAGE_DIR) await buildPage();
const pageDir = resolve(process.env.PAGE_DIR ?? PAGE_DIR);
/**
 * Imported here and not at the top, because static imports are resolved before `ensurePackages`
 * can run.
 */
const { chromium } = await import('@playwright/test');
const browser = await chromium.launch({ executablePath });
/**
 * A label shorter than 44 characters is padded so that the figures line up; a longer one is kept
 * whole and pushes its figure to the right.
 */
const report = (what, figure) => console.log(`${what.padEnd(WIDTH)}  ${figure}`);

console.log(`\nProcessor slowed ${SLOWDOWN} times, Arabic, 390 × 844, middle values\n`);
try {
  for (const [name, measure] of Object.entries(MEASURES)) {
    if (chosen.length > 0 && !chosen.includes(name)) continue;
    // Each measure gets a sandbox process of its own, so the bulk rows that one sets are not put
    // into the server of the next.
    const sandbox = await startSandbox(pageDir);
    try {
      await measure({ browser, sandbox, pageDir, report });
    } finally {
      sandbox.stop();
    }
  }
} finally {
  // Runs after a failed measure too. The error still ends the run, so the measures after it are
  // skipped.
  await browser.close();
}
