import type { User } from '@/core/records/account';
import { getMissingProfileItems } from './profileItems';

const person = (fields: Partial<User>) =>
  ({ avatar_url: null, bio: '', skills: [], city: '', ...fields }) as User;
const described = { bio: 'ن'.repeat(100), skills: ['a', 'b', 'c'], city: 'Baghdad' };

test.each([
  [
    'the server names them; strange keys are left out',
    person({ profile_completeness_missing: ['phone', 'bio'] }),
    ['bio'],
  ],
  [
    'estimated: the rest of the score is a service',
    person({ ...described, profile_completeness: 70 }),
    ['avatar', 'payout_account'],
  ],
  [
    'estimated: the rest is a service and a payout account',
    person({ ...described, profile_completeness: 85 }),
    ['avatar'],
  ],
  [
    'estimated: almost nothing is there',
    person({ bio: `  ${'x'.repeat(99)}  `, skills: ['a', 'b'], profile_completeness: 15 }),
    ['avatar', 'bio', 'skills', 'country', 'portfolio_or_service'],
  ],
])('%s', (_name, user, missing) => {
  expect(getMissingProfileItems(user)).toEqual(missing);
});
