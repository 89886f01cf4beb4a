import type { User } from '@/core/records/account';
import { type ProfileMenuFacts, profileMenu, shareTitle } from './profileMenu';

const person = (fields: Partial<User> = {}) =>
  ({ username: 'sara_j', first_name: 'سارة', last_name: 'الجبوري', ...fields }) as User;

const buying: ProfileMenuFacts = {
  mode: 'client',
  unreadNotifications: 0,
  hasBuyerRequests: false,
  hasPostedProjects: true,
};
const selling: ProfileMenuFacts = { ...buying, mode: 'freelancer' };

function labels(user: User, facts: ProfileMenuFacts, title: string): string[] | undefined {
  const section = profileMenu(user, facts).find((one) => one.title === title);
  return section?.items.map(({ label }) => label);
}

test.each([
  ['nothing posted', { hasPostedProjects: false }, 'Post a project, Projects I posted'],
  ['projects posted', {}, 'Projects I posted, Post a project'],
  [
    'past requests too',
    { hasBuyerRequests: true },
    'Projects I posted, Past requests, Post a project',
  ],
  [
    'only past requests',
    { hasBuyerRequests: true, hasPostedProjects: false },
    'Post a project, Projects I posted, Past requests',
  ],
])('hiring with %s', (_name, facts, expected) => {
  expect(labels(person(), { ...buying, ...facts }, 'Hiring')?.join(', ')).toBe(
    `${expected}, Find sellers`,
  );
});

test('the side on which a person stands decides what they work with', () => {
  const titles = (facts: ProfileMenuFacts) =>
    profileMenu(person(), facts).map(({ title }) => title);
  expect(titles(buying)).toEqual(['Hiring', 'My work', 'Saved', 'Settings']);
  expect(titles(selling)).toEqual(['Selling', 'My work', 'Saved', 'Settings']);
  expect(labels(person(), buying, 'My work')).toContain('Payments');
  expect(labels(person(), selling, 'My work')).toContain('Earnings & payments');
});

test('staff find only settings, whatever mode the device remembers', () => {
  const [settings, ...others] = profileMenu(
    person({ is_support: true, is_totp_enabled: true }),
    selling,
  );
  expect(others).toEqual([]);
  expect(settings?.items).toMatchObject([
    { label: 'Edit profile' },
    { label: 'Notifications' },
    { label: 'Security', badge: 'Two-step on' },
  ]);
});

test.each([
  [{}, 'سارة ج.'],
  [{ show_full_name: true }, 'سارة الجبوري'],
  [{ display_name: 'استوديو سارة' }, 'استوديو سارة'],
  [{ last_name: '' }, 'سارة'],
  [{ first_name: '' }, 'sara_j'],
])('a shared profile of %p is titled %s', (fields, title) => {
  expect(shareTitle(person(fields))).toBe(title);
});
