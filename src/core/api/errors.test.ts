import { AxiosError, AxiosHeaders, CanceledError } from 'axios';

type Errors = typeof import('./errors');

function load(ar: boolean): Errors {
  let errors: Errors | undefined;
  jest.isolateModules(() => {
    jest.doMock('@/device/direction', () => ({ isRtl: ar }));
    errors = require('./errors');
  });
  return errors as Errors;
}

const arabic = load(true);
const english = load(false);

const config = { headers: new AxiosHeaders() };

function answer(status: number, data?: unknown, headers: Record<string, string> = {}): AxiosError {
  const response = { status, statusText: '', data, headers, config };
  return new AxiosError('failed', undefined, config, {}, response);
}

const refused = (code: string, provider = '') =>
  answer(401, undefined, { 'x-auth-error': code, 'x-auth-provider': provider });
const limited = (retryAfter?: string) =>
  answer(429, undefined, retryAfter ? { 'retry-after': retryAfter } : {});
const rejected = (...detail: object[]) => answer(422, { detail });

const FALLBACK = 'fallback';

// Failure, then the words (or the telling part of them) in the Arabic and in the English interface.
const MESSAGES: [string, unknown, string, string][] = [
  ['a time-out', new AxiosError('late', 'ETIMEDOUT', config), 'وقتاً أطول', 'took too long'],
  ['no answer', new AxiosError('gone', 'ERR_NETWORK', config), 'لا يوجد اتصال', 'No connection.'],
  ['a cancelled call', new CanceledError('stop', config), FALLBACK, FALLBACK],
  ['an error of another kind', new Error('Empty response body'), FALLBACK, FALLBACK],
  ['an answer without a body', answer(500), FALLBACK, FALLBACK],

  ['invalid_credentials', refused('invalid_credentials'), 'غير صحيحة', 'Incorrect email or'],
  ['an Apple account', refused('social_only', 'apple'), 'تطبيق الآيفون', 'the iPhone app'],
  [
    'a Google account',
    refused('social_only', 'google'),
    'استخدم زر Google',
    'Use the Google button',
  ],
  ['a Facebook account', refused('social_only', 'facebook'), 'زر Facebook', 'the Facebook button'],
  [
    'an unknown provider',
    refused('social_only', 'x'),
    'لإنشاء واحدة',
    'has no password. Use "Forgot',
  ],
  ['account_locked', refused('account_locked'), 'بعد ٣٠ دقيقة', 'Try again in 30 minutes'],
  ['email_taken', refused('email_taken'), 'مسجّل في نوفيل مسبقاً', 'already registered on Nuvel'],
  ['terms_required', refused('terms_required'), 'وافق على الشروط أولاً', 'accept the Terms first'],
  ['username_taken', refused('username_taken'), 'محجوز', 'This username is taken'],
  ['password_breached', refused('password_breached'), 'تسريبات بيانات', 'known data breaches'],
  ['verify_code_wrong', refused('verify_code_wrong'), 'الرمز غير صحيح', "That code isn't right"],
  ['verify_code_locked', refused('verify_code_locked'), 'محاولات خاطئة', 'Too many wrong tries'],
  ['verify_code_missing', refused('verify_code_missing'), 'لا يوجد رمز صالح', 'no valid code'],
  ['verify_code_unavailable', refused('verify_code_unavailable'), 'تعذّر التحقق', "couldn't check"],
  ['an unknown code', refused('constructor'), FALLBACK, FALLBACK],
  [
    'a locked account that is also rate limited',
    answer(429, undefined, { 'x-auth-error': 'account_locked', 'retry-after': '90' }),
    'أُقفل الحساب',
    'Account temporarily locked',
  ],

  ['a wait of 90 s', limited('90'), 'مرة أخرى بعد دقيقتين. (', 'Try again in 2 minutes. ('],
  ['a wait without a time', limited(), 'بعد دقيقة. (', 'in a minute. ('],
  ['a wait until a date', limited('Wed, 21 Oct 2026'), 'بعد دقيقة. (', 'in a minute. ('],
  ['a wait of 10 minutes', limited('600'), 'بعد 10 دقائق', 'in 10 minutes'],
  ['an endless wait', limited('86400'), 'بعد 60 دقيقة', 'in 60 minutes'],

  ['both languages', answer(400, { detail: 'Not now. / ليس الآن.' }), 'ليس الآن.', 'Not now.'],
  ['both in sentences', answer(400, { detail: 'ليس الآن. Not now.' }), 'ليس الآن.', 'Not now.'],
  ['Arabic only', answer(400, { detail: ' ليس الآن ' }), 'ليس الآن', 'ليس الآن'],
  ['English only', answer(400, { detail: 'Not now' }), FALLBACK, 'Not now'],
  ['a file that is too big', answer(413), 'الملف أكبر', 'bigger than allowed'],
  ['its own words for that', answer(413, { detail: 'كبير / Big' }), 'كبير', 'Big'],
  ['an empty list', answer(422, { detail: [] }), FALLBACK, FALLBACK],
];

test.each(MESSAGES)('%s', (_name, failure, inArabic, inEnglish) => {
  expect(arabic.getApiError(failure, FALLBACK)).toContain(inArabic);
  expect(english.getApiError(failure, FALLBACK)).toContain(inEnglish);
});

test('without a fallback there are always words', () => {
  expect(arabic.getApiError(null)).toBe('حدث خطأ غير متوقع. يرجى المحاولة مرة أخرى.');
  expect(english.getApiError(answer(400, { detail: ' ' }))).toBe(
    'An unexpected error occurred. Please try again.',
  );
});

const short = { loc: ['body', 'password'], msg: 'Should have at least 10 characters' };
const pattern = 'String should match pattern "^a$"';

// Entry, then the whole message in the Arabic and in the English interface.
const ENTRIES: [string, object, string, string][] = [
  [
    'too short',
    { ...short, ctx: { min_length: 10 } },
    'كلمة المرور: يجب ألا يقل النص عن 10 أحرف.',
    'Password: Should have at least 10 characters',
  ],
  [
    'too short, final',
    { ...short, ctx: { min_length: 10, ar: true } },
    'يجب ألا يقل النص عن 10 أحرف.',
    'Should have at least 10 characters',
  ],
  [
    'too long, in a field without a label',
    { loc: ['body', 'cover_letter'], msg: 'at most 1200', ctx: { max_length: 1200 } },
    'يجب ألا يزيد النص عن ١٬٢٠٠ حرفاً.',
    'Cover letter: at most 1200',
  ],
  [
    'an id, which nobody has typed',
    { loc: ['body', 'package_id'], msg: 'Not a package of this service' },
    'يرجى مراجعة قيمة هذا الحقل.',
    'Not a package of this service',
  ],
  [
    'an Arabic message beside the English one',
    { loc: ['email'], msg: 'Value error, Taken', msg_ar: 'مستخدم' },
    'البريد الإلكتروني: مستخدم',
    'Email: Taken',
  ],
  [
    'no mail address',
    { loc: ['body', 'email'], msg: 'value is not a valid email address' },
    'يرجى إدخال بريد إلكتروني صحيح.',
    'Email: value is not a valid email address',
  ],
  [
    'a username of the wrong form',
    { loc: ['body', 'username'], msg: pattern },
    'اسم المستخدم: حروف عربية أو إنجليزية وأرقام و _ و - فقط.',
    'Username: Arabic or English letters, numbers, _ and - only.',
  ],
  [
    'another wrong form',
    { loc: ['body', 'last_name'], msg: pattern },
    'اسم العائلة: الصيغة غير صحيحة.',
    `Last name: ${pattern}`,
  ],
  ['both languages', { loc: ['body', 'email'], msg: 'Taken / مستخدم' }, 'مستخدم', 'Taken'],
  [
    'nothing known',
    { loc: ['body'], msg: '' },
    'يرجى مراجعة قيمة هذا الحقل.',
    'Please check the value you entered.',
  ],
];

test.each(ENTRIES)('a rejected value: %s', (_name, entry, inArabic, inEnglish) => {
  expect(arabic.getApiError(rejected(entry))).toBe(inArabic);
  expect(english.getApiError(rejected(entry))).toBe(inEnglish);
});

test('a list says each thing once; under a field, the label is left out and the first entry counts', () => {
  const taken = { loc: ['body', 'email'], msg: 'Taken', msg_ar: 'مستخدم' };
  const failure = rejected(taken, taken, { ...short, ctx: { min_length: 10 } }, { msg: 'Odd' });

  expect(english.getApiError(failure)).toBe(
    'Email: Taken\nPassword: Should have at least 10 characters\nOdd',
  );
  expect(english.getFieldErrors(failure)).toEqual({
    email: 'Taken',
    password: 'Should have at least 10 characters',
  });
  expect(arabic.getFieldErrors(failure)).toEqual({
    email: 'مستخدم',
    password: 'يجب ألا يقل النص عن 10 أحرف.',
  });
  expect(english.getFieldErrors(answer(400, { detail: 'No' }))).toEqual({});
});

test('a failure is worth another try when the server never decided', () => {
  const retried = [new AxiosError('gone', 'ERR_NETWORK', config), limited(), answer(503)];
  const decided = [answer(404), answer(409), new Error('ERR_NETWORK')];
  expect(retried.map(english.isTransientApiError)).toEqual([true, true, true]);
  expect(decided.map(english.isTransientApiError)).toEqual([false, false, false]);
});
