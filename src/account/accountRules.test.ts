import type { User } from '@/core/records/account';
import { sanitizeUsername, usernamePreview, usernameProblem } from '@/core/usernameRules';
import { idPhotoProblem, idPhotoRequired, sameLegalName } from '@/money/legalName/legalNameRules';
import { isDeleteConfirmation } from './deletionRules';
import { listedCategories } from './emailCategories';
import { judgeAddress } from './emailRules';
import { judgePasswords } from './passwordChange';
import {
  bioBlocksSave,
  bioHint,
  type ProfileForm,
  phoneHint,
  profileChanges,
  publicName,
  savedProfile,
} from './profileRules';
import { replyChanges } from './quickReplyRules';
import { byLastUse, describeDevice } from './sessionTexts';
import { addSkill, skillsChanged } from './skillRules';

const person = {
  username: 'ali',
  first_name: 'Ali',
  last_name: 'Saadi',
  display_name: null,
  bio: 'I build shops.',
  city: 'Mosul',
  phone: '+9647701234567',
  show_full_name: false,
  skills: ['React', 'SEO'],
  legal_name_locked: false,
} as unknown as User;

describe('what saving the profile sends', () => {
  const cases: [string, Partial<ProfileForm>, object, Partial<User>?][] = [
    ['nothing untouched, with a city in other words', {}, {}],
    ['no spaces at the ends', { bio: ' I build shops. ' }, {}],
    [
      'null for a cleared text',
      { bio: ' ', city: '', phone: '' },
      { bio: null, city: null, phone: null },
    ],
    [
      'never a cleared legal name',
      { first_name: '', last_name: 'Jubouri' },
      { last_name: 'Jubouri' },
    ],
    ['no locked name', { first_name: 'Omar', bio: 'x' }, { bio: 'x' }, { legal_name_locked: true }],
    ['no number typed in another form', { phone: '٠٧٧٠ ١٢٣ ٤٥٦٧' }, {}],
    ['a new number in full', { phone: '0780 123 4567' }, { phone: '+9647801234567' }],
    ['a strange number as typed', { phone: '12 345' }, { phone: '12345' }],
    [
      'the skill still in its field',
      { new_skill: ' Figma ' },
      { skills: ['React', 'SEO', 'Figma'] },
    ],
    ['skills in another order', { skills: ['SEO', 'React'] }, { skills: ['SEO', 'React'] }],
    ['no username', { username: 'other' }, {}],
  ];
  test.each(cases)('%s', (_name, typed, sent, more = {}) => {
    const user = { ...person, ...more };
    expect(profileChanges({ ...savedProfile(user), ...typed }, user)).toEqual(sent);
  });
});

test('a bio from before the limit may stay, not be changed to another long one', () => {
  const [old, long, short] = ['a'.repeat(2500), 'b'.repeat(2001), 'b'.repeat(2000)];
  expect([old, ` ${old}`, long, short].map((typed) => bioBlocksSave(typed, old))).toEqual([
    false,
    false,
    true,
    false,
  ]);
  expect(bioHint(long, old).error).toContain('2,001 characters');
  expect(bioHint(old, old).hint).toContain('can stay as it is');
});

test('others see the name that the preview shows', () => {
  const name = (typed: Partial<ProfileForm>) =>
    publicName({ ...savedProfile(person), ...typed }, person);
  expect(name({})).toBe('Ali S.');
  expect(name({ last_name: 'الساعدي' })).toBe('Ali س.');
  expect(name({ show_full_name: true })).toBe('Ali Saadi');
  expect(name({ display_name: ' Studio ' })).toBe('Studio');
  expect(name({ first_name: '', last_name: '' })).toBe('ali');
  expect([phoneHint(''), phoneHint('0770 123 4567')]).toEqual([undefined, undefined]);
  expect(phoneHint('12345')).toMatch(/starts with 07/);
});

test('skills are tidied, and none is there twice', () => {
  const full = Array.from({ length: 20 }, (_, i) => `skill ${i}`);
  expect(addSkill(['SEO'], '  voice   over ')).toEqual(['SEO', 'voice over']);
  expect(addSkill(['SEO'], 'seo')).toEqual(['SEO']);
  expect(addSkill(full, 'one more')).toEqual(full);
  expect(addSkill([], 'x'.repeat(60))[0]).toHaveLength(50);
  expect(skillsChanged(null, [])).toBe(false);
});

test.each([
  ['my shop', 'my_shop', 'my_shop', null],
  ['studio ', 'studio', 'studio', null],
  ['علي٢٠٢٧', 'علي2027', 'علي2027', null],
  ['مـحمّد', 'محمد', 'محمد', 'chars'],
  ['ab', 'ab', null, 'too_short'],
  ['a@b.iq', 'abiq', null, 'chars'],
])('the username "%s" is kept as "%s"', (typed, kept, preview, problem) => {
  expect(sanitizeUsername(typed)).toBe(kept);
  expect(usernamePreview(typed)).toBe(preview);
  expect(usernameProblem(typed)).toBe(problem);
});

test('a correction needs a photo until the server says otherwise', () => {
  const names = { first_name: 'Ali', last_name: 'Abd  Saadi' };
  expect(sameLegalName(' Ali ', 'Abd Saadi', names)).toBe(true);
  expect(sameLegalName('ali', 'Abd Saadi', names)).toBe(false);
  expect(idPhotoRequired(null)).toBe(true);
  expect(idPhotoRequired({ id_required: false })).toBe(false);
  const problem = (type: string, size: number) => idPhotoProblem({ type, size }, 100, false);
  expect(idPhotoProblem(null, 100, false)).toMatch(/Attach/);
  expect(problem('image/heic', 1)).toMatch(/JPG/);
  expect(problem('image/png', 101)).toMatch(/too large/);
  expect(problem('image/png', 100)).toBeNull();
});

test('a new password is long, repeated and another one', () => {
  const judge = (current: string, next: string, again: string) =>
    judgePasswords({ current, next, again });
  expect(judge('old', 'abcdefghij', 'abcdefghij').canSubmit).toBe(true);
  expect(judge('', 'abcdefghij', 'abcdefghij').canSubmit).toBe(false);
  expect(judge('old', 'abcdefghi', 'abcdefghi').canSubmit).toBe(false);
  expect(judge('abcdefghij', 'abcdefghij', 'abcdefghij')).toMatchObject({
    canSubmit: false,
    nextError: 'New password must differ from current',
  });
  expect(judge('old', 'abcdefghij', 'b').againError).toBe('Passwords do not match');
  expect(judge('old', 'abc', '').nextHint).toContain('3 / 10');
});

test.each([
  [' New@Mail.IQ ', true],
  ['a@b.c.iq', true],
  ['ME@nuvel.test', false],
  ['a@b', false],
  ['a@b.c', false],
  ['a b@c.iq', false],
  ['a@b@c.iq', false],
  ['@c.iq', false],
])('the address "%s" can be moved to: %s', (typed, usable) => {
  expect(judgeAddress(typed, 'me@nuvel.test').isUsable).toBe(usable);
});

test.each([
  [null, 'Unknown device'],
  ['ZuzevIzuvev/1.4.0 (Android)', 'Nuvel mobile app'],
  ['Mozilla/5.0 (Windows NT 10.0) Chrome/143 Safari/537.36', 'Chrome on Windows'],
  ['Mozilla/5.0 (Linux; Android 15) Chrome/143 Safari/537 EdgA/143', 'Edge on Android'],
  ['Linux', 'Linux'],
  ['x'.repeat(41), `${'x'.repeat(40)}…`],
])('the device of %s', (agent, name) => {
  expect(describeDevice(agent)).toBe(name);
});

test('sessions stand by their last use, else by their beginning', () => {
  const session = (id: string, created_at: string, last_used_at: string | null) => ({
    id,
    created_at,
    last_used_at,
    user_agent: null,
    ip_address: null,
    is_current: false,
  });
  const sorted = byLastUse([
    session('a', '2027-01-01', '2027-01-02'),
    session('b', '2027-01-03', null),
    session('c', '2026-01-01', '2027-01-02'),
  ]);
  expect(sorted.map(({ id }) => id).join('')).toBe('bac');
});

test('the word that deletes an account is taken in both languages', () => {
  const taken = ['DELETE', ' delete ', 'حذف', 'حذف\n'];
  expect(taken.map(isDeleteConfirmation)).toEqual([true, true, true, true]);
  expect(['DELET', 'DELETED', 'حذف حسابي', ''].some(isDeleteConfirmation)).toBe(false);
});

test('e-mails about money are no choice; new kinds come last', () => {
  const keys = listedCategories(['payouts', 'zebra', 'orders', 'alpha', 'disputes']).map(
    ({ key }) => key,
  );
  expect(keys).toEqual(['orders', 'messages', 'reviews', 'marketing', 'alpha', 'zebra']);
});

test('an edited reply sends only what differs', () => {
  const saved = { label: 'Hi', body: 'Hello!' };
  expect(replyChanges({ label: 'Hi ', body: 'Hello' }, saved)).toEqual({ body: 'Hello' });
  expect(replyChanges({ label: 'Hi', body: 'Hello! ' }, saved)).toEqual({});
  expect(replyChanges(saved, undefined)).toEqual(saved);
});
