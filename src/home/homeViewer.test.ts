import type { User } from '@/core/records/account';
import { homeViewer } from './homeViewer';

const person = (fields: Partial<User> = {}) =>
  ({ username: 'sara_j', first_name: 'سارة', last_name: 'الجبوري', ...fields }) as User;

test.each([
  ['a buyer', person(), 'client', { sellerHome: false, offerSelling: true }],
  ['a buyer who looks from the selling side', person(), 'freelancer', { sellerHome: true }],
  ['a seller who buys', person({ is_seller: true }), 'client', { offerSelling: false }],
  [
    'staff with a selling mode left on the device',
    person({ is_support: true }),
    'freelancer',
    { staff: true, sellerHome: false, offerSelling: false },
  ],
] as const)('%s', (_name, user, mode, expected) => {
  expect(homeViewer(user, true, mode)).toMatchObject({ firstName: 'سارة', ...expected });
});

test.each([
  ['سارة', 'الجبوري', 'سارة'],
  ['عبد الرحمن', 'سالم', 'عبد الرحمن'],
  ['عبد', ' الرحمن سالم ', 'عبد الرحمن'],
  ['  أم  كلثوم', 'عباس', 'أم كلثوم'],
  ['ذو الفقار', 'علي', 'ذو الفقار'],
  ['جار الله', 'حسن', 'جار الله'],
  ['هبة', 'عبد الله', 'هبة'],
  ['عبد', '', 'عبد'],
  ['Abd al Rahman', 'Salem', 'Abd al Rahman'],
  ['Abu', 'Bakr', 'Abu Bakr'],
  ['Omar', 'Al-Din', 'Omar'],
])('%s %s is greeted as %s', (first_name, last_name, firstName) => {
  const user = person({ first_name, last_name });
  expect(homeViewer(user, true, 'client').firstName).toBe(firstName);
});

test('a guest gets the market, whatever mode the device remembers', () => {
  expect(homeViewer(null, false, 'freelancer')).toEqual({
    signedIn: false,
    guest: true,
    staff: false,
    sellerHome: false,
    offerSelling: false,
    firstName: '',
  });
  // Whose account the server could not be asked for yet is no guest.
  expect(homeViewer(null, false, 'client', true).guest).toBe(false);
});
