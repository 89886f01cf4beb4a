import type { User } from '@/core/records/account';
import type { AppStateName } from '@/device/appState';

let mockState: AppStateName;
beforeEach(() => {
  mockState = 'active';
});
jest.mock('@/device/appState', () => ({
  appState: () => mockState,
  onAppState: () => () => {},
}));

/** What lies on the device outlives the app; all else begins anew. */
async function startApp(person: string, device: string | null = null) {
  jest.resetModules();
  const { getItem, setItem } = require('@/device/keyValue') as typeof import('@/device/keyValue');
  if (device) await setItem('listing-edits.v1', device);
  const { useAuthStore } =
    require('@/core/session/authStore') as typeof import('@/core/session/authStore');
  const { forgetSession, forgetUnsentWork } =
    require('@/core/personalMemory') as typeof import('@/core/personalMemory');
  const { keptForms } = require('./keptForms') as typeof import('./keptForms');
  const { onFormsRecalled, ...stored } = require('./storedForms') as typeof import('./storedForms');
  const recalled = new Promise<void>((resolve) => void onFormsRecalled(resolve));
  useAuthStore.setState({ user: { id: person } as User });
  await recalled;
  const endSession = (isSignOut: boolean) => {
    void forgetSession();
    useAuthStore.setState({ user: null });
    if (isSignOut) void forgetUnsentWork();
  };
  return { forms: keptForms(), ...stored, endSession, device: () => getItem('listing-edits.v1') };
}

test('what comes in while the app lies behind others is there after its end, but no picked file', async () => {
  const app = await startApp('zainab');
  mockState = 'background';
  const files = { typed: [{ url: '/media/logo.pdf', filename: 'logo.pdf' }] };
  app.forms.set('delivery:1', { files });
  app.forms.set('legal-name', {
    first: { typed: 'زينب' },
    photo: { typed: { uri: 'file:///id' } },
  });
  app.storeFormsSoon();
  const again = await startApp('zainab', await app.device());
  expect(Object.fromEntries(again.forms)).toEqual({
    'delivery:1': { files },
    'legal-name': { first: { typed: 'زينب' } },
  });
});

test.each([
  ['died are there for their person', false, ['proposal:1']],
  ['was ended by its person are gone', true, []],
])('the last words before a session that %s', async (_how, isSignOut, kept) => {
  const app = await startApp('zainab');
  app.forms.set('proposal:1', { letter: { typed: 'أعمل معك' } });
  app.storeFormsSoon();
  app.endSession(isSignOut);
  const again = await startApp('zainab', await app.device());
  expect([...again.forms.keys()]).toEqual(kept);
});
