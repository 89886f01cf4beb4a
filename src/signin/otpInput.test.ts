import { sanitizeOtpInput } from './otpInput';

it.each([
  ['a pasted code with a hyphen', '123-456', '123456'],
  ['seven Arabic digits', '١٢٣-٤٥٦٧', '123456'],
  ['direction marks', '\u2066 123 456\u2069', '123456'],
  ['digits of other scripts', '१२３4', '4'],
])('reads %s', (_case, typed, code) => {
  expect(sanitizeOtpInput(typed)).toBe(code);
});
