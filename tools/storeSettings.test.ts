import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import storeSettings from './storeSettings.json';

const read = (...path: string[]) => readFileSync(join(__dirname, '..', ...path), 'utf8');

test('the README explains every setting that a release needs, and no payment company is left out', () => {
  const readme = read('README.md');
  expect(storeSettings.filter((name) => !readme.includes(`\`${name}\``))).toEqual([]);

  const hosts = read('src', 'checkout', 'paymentHosts.ts').matchAll(/process\.env\.(\w+)/g);
  const names = [...hosts].map(([, name]) => name).filter((name) => !name?.includes('SANDBOX'));
  expect(storeSettings).toEqual(expect.arrayContaining(names));
  expect(names.length).toBeGreaterThan(0);
});
