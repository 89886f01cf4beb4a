import type { LoadMode } from '@/core/reads/readValue';
import { type NumberedPage, numberedPages } from './numberedPages';

type Letter = { id: string };

const SIZE = 3;

/** A list of letters, three to a page, whose steps are loads or what became of it on the server. */
async function shownAfter(steps: (LoadMode | { becomes: string })[]) {
  let letters = 'abcdefgh';
  const { ask, hasMore } = numberedPages<Letter>(async (page) => ({
    rows: [...letters.slice((page - 1) * SIZE, page * SIZE)].map((id) => ({ id })),
    page,
    totalPages: Math.ceil(letters.length / SIZE),
  }));
  let held: NumberedPage<Letter> | undefined;
  for (const step of steps) {
    if (typeof step === 'object') letters = step.becomes;
    else if (step !== 'more' || !held || hasMore(held)) held = await ask(held, step);
  }
  return held?.rows.map(({ id }) => id).join('');
}

test.each([
  ['all pages', ['first', 'more', 'more', 'more'], 'abcdefgh'],
  ['a new row', ['first', { becomes: 'Xabcdefgh' }, 'more', 'more'], 'abcdefgh'],
  ['a row that went', ['first', { becomes: 'bcdefgh' }, 'more', 'more'], 'abcdefgh'],
  ['news on top', ['first', 'more', { becomes: 'Xabcdefgh' }, 'quiet', 'more'], 'Xabcdefgh'],
  [
    'a row that went, and a look at the top',
    ['first', 'more', { becomes: 'bcdefgh' }, 'quiet', 'more', 'more'],
    'bcdaefgh',
  ],
  [
    'a whole page that went, and a look at the top',
    ['first', 'more', { becomes: 'cdefgh' }, 'quiet', 'more'],
    'cdeabfgh',
  ],
  ['a list grown short', ['first', 'more', { becomes: 'ab' }, 'quiet'], 'ab'],
  ['a pull', ['first', 'more', 'refresh'], 'abc'],
] as const)('%s between the loads', async (_what, steps, shown) => {
  expect(await shownAfter([...steps])).toBe(shown);
});
