import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { missingSettings } from './releaseSettings';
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

const KEY = '-----BEGIN PUBLIC KEY-----\nMIIB+/==\n-----END PUBLIC KEY-----\n';
const whole = {
  ...Object.fromEntries(storeSettings.map((name) => [name, 'set'])),
  EXPO_PUBLIC_CODE_UPDATE_KEY: KEY,
};
const keyAs = (value: string) =>
  `<meta-data android:name="com.hotupdater.PUBLIC_KEY" android:value="${value}"/>`;
const IN_PROJECT = 'EXPO_PUBLIC_CODE_UPDATE_KEY (in the Android project)';

test.each([
  ['with all of them', whole, keyAs(KEY.replaceAll('\n', '&#xA;')), []],
  ['generated before there was a key', whole, '<application/>', [IN_PROJECT]],
  ['generated with another key', whole, keyAs('MIIC'), [IN_PROJECT]],
  ['without one here', { ...whole, SUPERQI_ACTION: '' }, keyAs(KEY), ['SUPERQI_ACTION']],
  ['for a sample site', { EXPO_PUBLIC_SITE_ORIGIN: 'https://nuvel.example' }, '', []],
])('a release %s lacks what it lacks', (_case, settings, manifest, missing) => {
  const file = join(mkdtempSync(join(tmpdir(), 'nuvel-manifest-')), 'AndroidManifest.xml');
  writeFileSync(file, manifest);
  expect(missingSettings(settings, file)).toEqual(missing);
});
