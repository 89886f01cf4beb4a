/** What people keep in their accounts: other devices, blocks, names to be corrected. */
import { fileNameRequest, nameRequests } from '../legalNames';
import { blocks, savedSearches } from '../marketplace';
import { startSession } from '../tokens';
import { accounts, DAY_MS, HOUR_MS, idFor, newAccount, type World } from '../world';
import { sampler } from './people';

const DEVICES = [
  { user_agent: 'ZuzevIzuvev/1.4.0 (Android)', ip_address: '185.81.96.14', ago: 3 * HOUR_MS },
  {
    user_agent:
      'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 Chrome/143.0.0.0 Safari/537.36',
    ip_address: '37.236.8.201',
    ago: 9 * DAY_MS,
  },
];

export function addAccountSides(world: World): void {
  const person = sampler(world);
  const buyer = person('sara_jubouri');
  accounts(world).add(
    newAccount(world, {
      email: 'google@nuvel.test',
      username: 'dina_google',
      first_name: 'دينا',
      last_name: 'العبيدي',
      password: null,
      social_provider: 'google',
    }),
  );

  for (const { ago, ...device } of DEVICES) {
    startSession(world, buyer, device);
    const session = world.table('sessions').all().at(-1);
    Object.assign(session, { created_at: world.iso(-ago - DAY_MS), last_used_at: world.iso(-ago) });
  }
  for (const [username, reason] of [
    ['hussein_taie', 'رسائل مزعجة'],
    ['karwan_aziz', null],
  ] as const)
    blocks(world).add({
      id: idFor(`blocks/${username}`),
      blocker_id: buyer.id,
      blocked_id: person(username).id,
      reason,
      created_at: world.iso(-20 * DAY_MS),
    });
  savedSearches(world).add({
    id: idFor('searches/projects'),
    user_id: buyer.id,
    name: null,
    search_type: 'job',
    query: 'تصميم',
    filters: null,
    is_active: true,
  });

  for (const username of ['noor_hashimi', 'omar_dulaimi']) {
    const one = person(username);
    one.legal_name_locked = true;
    const wanted = { first_name: one.first_name, last_name: `${one.last_name} الموسوي` };
    fileNameRequest(world, one, wanted, Buffer.from('sample'));
  }
  const declined = nameRequests(world).all().at(-1);
  Object.assign(declined ?? {}, {
    status: 'declined',
    decline_reason_ar: 'صورة الهوية غير واضحة.',
    decline_reason_en: 'The photo of the ID is not clear.',
    decided_at: world.now(),
  });
}
