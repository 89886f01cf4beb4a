import { api } from '@/core/api/client';
import { testSandbox, until } from '@/core/api/testSandbox';
import { useNavStore } from '@/core/navigation';
import { forgetSession } from '@/core/personalMemory';
import { placeLink } from './usePlacedLinks';

const CODE = '0b9f6a52';
const SHORT_LINK = `/short-links/services/${CODE}`;
const ORDER = { kind: 'order_detail', id: 'an-order' } as const;

const sandbox = testSandbox();
beforeEach(async () => {
  await sandbox.reset();
  await forgetSession();
});

const follow = (link: Parameters<typeof placeLink>[0]) => placeLink(link, () => {});

test.each([
  ['opens its service', () => {}, 'browse'],
  ['gives way to a link that came after it', () => follow(ORDER), 'orders'],
  ['opens nothing for the next person', () => forgetSession(), 'home'],
])('a short link whose answer takes long %s', async (_what, meanwhile, tab) => {
  const answer = { method: 'GET', path: SHORT_LINK, status: 200, body: { slug: 'a-service' } };
  await sandbox.control('answer', { ...answer, times: 1, hold: true });
  follow({ kind: 'service_short', code: CODE });
  await until(async () => (await sandbox.calls(`GET ${SHORT_LINK}`)).length === 1);
  await meanwhile();
  await sandbox.control('release', {});
  await until(async () => (await sandbox.calls(`GET ${SHORT_LINK}`))[0]?.status === 200);
  // Its answer comes after the one that was held back.
  await api.get('/health');
  const { activeTab, stacks } = useNavStore.getState();
  expect(activeTab).toBe(tab);
  expect(stacks.browse).toHaveLength(tab === 'browse' ? 1 : 0);
});
