import type { DistributionInfo } from '@/device/distribution';
import { withTimeout } from './timeout';

const CERT = 'AB:CD';
const PLAY = 'com.android.vending';
const HUAWEI = 'com.huawei.appmarket';

let mockInfo: DistributionInfo | null;
jest.mock('@/device/distribution', () => ({ distributionInfo: () => mockInfo }));

function loadConfig(environment: Record<string, string>): typeof import('./config') {
  let config: typeof import('./config') | undefined;
  jest.isolateModules(() => {
    Object.assign(process.env, environment);
    config = require('./config');
    for (const name of Object.keys(environment)) delete process.env[name];
  });
  return config as typeof import('./config');
}

test.each<[DistributionInfo | null, string, boolean]>([
  [null, 'play', true],
  [{ installer: PLAY }, 'play', true],
  [{ installer: HUAWEI, signingCerts: [CERT], gms: 'missing' }, 'huawei', false],
  [{ signingCerts: ['00:11', 'ab:cd'], gms: 'yes' }, 'play', true],
  [{ installer: 'some.browser', signingCerts: ['00:11'] }, 'direct', true],
])('%p counts as "%s"', (info, channel, gms) => {
  const config = loadConfig({ EXPO_PUBLIC_PLAY_SIGNING_CERT_SHA256: CERT });
  mockInfo = info;
  expect(config.distributionChannel()).toBe(channel);
  expect(config.hasGms()).toBe(gms);
});

test('only https is safe; this machine’s own names too in a sandbox build', () => {
  const inPublic = loadConfig({});
  const onPhone = loadConfig({ EXPO_PUBLIC_SANDBOX: '1' });
  jest.doMock('@/device/sandboxBuild', () => ({ isSandboxBuild: true }));
  const inSandbox = loadConfig({});
  const anywhere = ['https://pay.example/x', 'HTTPS://pay.example:8443'];
  const onThisMachine = ['http://localhost:8080/a', 'http://pay.localhost:8080?x'];
  const nowhere = [
    'http://pay.example',
    'http://localhost.pay.example',
    'http://localhost@pay.example',
    'javascript:alert(1)',
    'https://',
    'xhttps://pay.example',
  ];
  for (const url of anywhere) expect([url, inPublic.isSafeAddress(url)]).toEqual([url, true]);
  for (const url of onThisMachine) {
    expect([url, inPublic.isSafeAddress(url)]).toEqual([url, false]);
    expect([url, onPhone.isSafeAddress(url)]).toEqual([url, false]);
    expect([url, inSandbox.isSafeAddress(url)]).toEqual([url, true]);
  }
  for (const url of nowhere) expect([url, inSandbox.isSafeAddress(url)]).toEqual([url, false]);
});

test('a promise gets so much time and no more', async () => {
  await expect(withTimeout(Promise.resolve(1), 50)).resolves.toBe(1);
  await expect(withTimeout(Promise.reject(new Error('own')), 50)).rejects.toThrow('own');
  await expect(withTimeout(new Promise(() => {}), 5, 'FCM getToken')).rejects.toMatchObject({
    name: 'TimeoutError',
    message: 'FCM getToken timed out after 5ms',
  });
});
