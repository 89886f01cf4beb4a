// Draws a screen of the app as a phone shows it.
import { ensurePackages, run } from './setup.mjs';

ensurePackages();
const args = ['--import', 'tsx', 'phone/picture.ts', ...process.argv.slice(2)];
process.exit(run(process.execPath, args).status ?? 1);
