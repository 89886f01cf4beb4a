import { type PrecheckItem, precheckItemsToShow } from './precheckRules';

const point = (code: string, severity: string | null, blocking = false): PrecheckItem => ({
  code,
  severity,
  blocking,
  ar: code,
  en: null,
});
const shown = (items: unknown) => precheckItemsToShow(items).map(({ code }) => code);

test.each<[string, unknown, string[]]>([
  [
    'the gravest advice, in the order of the server',
    [
      point('a', 'low'),
      point('b', 'high'),
      point('c', 'info'),
      point('d', 'medium'),
      point('e', 'high'),
      point('f', 'low'),
    ],
    ['b', 'e', 'd', 'a', 'f'],
  ],
  [
    'what blocks before all else',
    [point('a', 'high'), point('b', 'info', true), point('c', null), point('d', 'low')],
    ['b', 'a', 'd', 'c'],
  ],
  [
    'everything that blocks, and then no advice',
    [point('x', 'high'), ...'abcdef'.split('').map((code) => point(code, 'low', true))],
    ['a', 'b', 'c', 'd', 'e', 'f'],
  ],
  ['nothing without words', [{ code: 'a', ar: ' ', en: null }, null], []],
  ['nothing of an odd answer', undefined, []],
])('the sheet shows %s', (_what, items, codes) => {
  expect(shown(items)).toEqual(codes);
});
