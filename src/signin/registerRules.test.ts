import { validateForm } from './registerRules';

const GOOD = {
  email: ' noor@nuvel.test ',
  firstName: 'نور',
  lastName: 'Salim',
  password: 'Basra-2027-long',
};

it('finds nothing wrong with a good form, and every field of an empty one', () => {
  expect(validateForm(GOOD)).toEqual({});
  const blank = { email: ' ', firstName: ' ', lastName: '', password: '' };
  expect(validateForm(blank)).toEqual({
    email: 'Required',
    firstName: 'Required',
    lastName: 'Required',
    password: 'Required',
  });
});

it.each([
  ['email', 'noor@nuvel', 'Please enter a valid email'],
  ['email', 'noor@nuvel.', undefined],
  ['firstName', 'noor@nuvel.test', 'Enter your name, not an email'],
  ['lastName', '123', 'Must contain a letter'],
  ['lastName', '٣', undefined],
  ['password', 'eightabc1', 'At least 10 characters'],
  ['password', '          ', 'Add at least one digit'],
  ['password', 'абвгдежзик1', 'Add at least one letter'],
  ['password', '٠١٢٣٤٥٦٧٨٩', undefined],
  ['password', '\u{1F511}\u{1F511}\u{1F511}\u{1F511}a1', undefined],
] as const)('%s "%s": %s', (field, value, message) => {
  expect(validateForm({ ...GOOD, [field]: value })).toEqual(message ? { [field]: message } : {});
});
