// Playwright calls it before any journey, so that none is held against an older app.
import { buildPage, buildPhone, ensureChromium } from './setup.mjs';

const PLACES = {
  browser() {
    process.env.CHROMIUM_PATH = ensureChromium();
    return buildPage();
  },
  phone: buildPhone,
};

export default ({ filteredProjects }) =>
  Promise.all(filteredProjects.map(({ name }) => PLACES[name]()));
