// Behind `npm run phone`: opens a screen and writes its picture.
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { startSandbox } from '../e2e/sandbox';
import { openApp } from './app';
import { shot } from './looks/shot';
import { read } from './reader/reader';
import {
  addressOf,
  isScreenName,
  openScreen,
  personFor,
  SCREEN_NAMES,
  type ScreenName,
} from './screens';

const API_LEVELS: Record<string, number> = { 11: 30, 12: 31, 13: 33, 14: 34, 15: 35, 16: 36 };

/** Sample people who sign in with nothing but their password, and nobody. */
const PEOPLE = ['buyer', 'seller', 'both', 'new', 'agent', 'admin', 'guest'];

const HELP = `npm run phone -- SCREEN [options]

  --as=buyer         ${PEOPLE.join(', ')}; if not given, one who finds something there
  --language=ar      or en
  --theme=light      or dark
  --letters=1        the phone's setting for larger letters, up to 2
  --size=360x800     in points
  --android=15       ${Object.keys(API_LEVELS).join(', ')}
  --scroll=0         shows what lies so many points below
  --out=FILE         if not given, dist/screens/SCREEN.png
  --listen           tells what a screen reader says there, too

Screens: ${SCREEN_NAMES.join(', ')}`;

interface Wish {
  screen: ScreenName;
  as: string | undefined;
  language: 'ar' | 'en';
  theme: 'light' | 'dark';
  fontScale: number;
  width: number;
  height: number;
  apiLevel: number;
  scroll: number;
  out: string;
  listen: boolean;
}

function readWish(args: string[]): Wish {
  const text = (value: string) => ({ type: 'string', default: value }) as const;
  const { values, positionals } = parseArgs({
    args,
    allowPositionals: true,
    options: {
      as: { type: 'string' },
      language: text('ar'),
      theme: text('light'),
      letters: text('1'),
      size: text('360x800'),
      android: text('15'),
      scroll: text('0'),
      out: { type: 'string' },
      listen: { type: 'boolean', default: false },
    },
  });
  const [screen = ''] = positionals;
  if (!isScreenName(screen)) throw new Error(`There is no screen "${screen}".\n\n${HELP}`);
  const oneOf = <T extends string>(name: 'language' | 'theme', choices: readonly T[]): T => {
    const choice = choices.find((one) => one === values[name]);
    if (!choice) throw new Error(`--${name} is ${choices.join(' or ')}.`);
    return choice;
  };
  const fontScale = Number(values.letters);
  if (!(fontScale >= 0.8 && fontScale <= 2)) throw new Error('--letters is from 0.8 to 2.');
  const [, width, height] = /^(\d{3,4})x(\d{3,4})$/.exec(values.size) ?? [];
  if (!width) throw new Error('--size is width x height in points, such as 360x800.');
  const apiLevel = API_LEVELS[values.android];
  if (!apiLevel) throw new Error(`--android is one of ${Object.keys(API_LEVELS).join(', ')}.`);
  const scroll = Number(values.scroll);
  if (!(scroll >= 0)) throw new Error('--scroll is a number of points.');
  const { as } = values;
  if (as && !PEOPLE.includes(as)) throw new Error(`--as is one of ${PEOPLE.join(', ')}.`);
  return {
    screen,
    as: addressOf(as ?? personFor(screen)),
    language: oneOf('language', ['ar', 'en']),
    theme: oneOf('theme', ['light', 'dark']),
    fontScale,
    width: Number(width),
    height: Number(height),
    apiLevel,
    scroll,
    listen: values.listen,
    out: resolve(values.out ?? `dist/screens/${screen}.png`),
  };
}

async function draw({ screen, scroll, out, theme, listen, ...start }: Wish): Promise<void> {
  const { buildPhone } = await import('../tools/setup.mjs');
  await buildPhone();
  const sandbox = await startSandbox();
  try {
    const values = { 'nuvel.theme_mode': theme };
    const phone = await openApp({ ...start, server: sandbox.url, values });
    await openScreen(phone, screen);
    if (scroll) await phone.scroll(null, { y: scroll });
    await mkdir(dirname(out), { recursive: true });
    await writeFile(out, await shot(phone));
    if (listen) console.log(read(phone).join('\n'));
    phone.stop();
    console.log(out);
  } finally {
    sandbox.stop();
  }
}

async function main(args: string[]) {
  if (!args.length || args.includes('--help')) return console.log(HELP);
  return draw(readWish(args));
}

main(process.argv.slice(2)).then(
  () => process.exit(),
  (error: Error) => {
    console.error(error.message);
    process.exit(1);
  },
);
