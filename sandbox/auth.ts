import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { TokenGrant } from '@/core/records/account';
import { email, flag, optional, read, text } from './fields';
import { mails, sendMail, sixDigits } from './mail';
import { type Refusal, refuse, refuseField } from './refusals';
import { endSessions, registerSessions } from './sessions';
import {
  accountOfPassingToken,
  passingToken,
  passingTokens,
  refuseClosedAccount,
  startSession,
} from './tokens';
import { isTotpCode, newTotpSecret } from './totp';
import {
  type Account,
  accounts,
  DAY_MS,
  defineTable,
  MINUTE_MS,
  mustBeSignedIn,
  newAccount,
  type World,
} from './world';

const MAX_WRONG_PASSWORDS = 10;
const LOCK_MS = 30 * MINUTE_MS;
const MAX_WRONG_CODES = 5;
const CODE_LIFE_MS = DAY_MS;
const RESEND_GAP_MS = MINUTE_MS;
const PASSWORD_MIN = 10;
const RECOVERY_CODES = 10;
const SITE_KEY = 'nuvel-sandbox';

const BREACHED_PASSWORDS = [
  'password123',
  'password1234',
  'qwerty12345',
  'iloveyou123',
  '1234567890a',
  'a1234567890',
  'baghdad1234',
];

/** What the server remembers about a person's tries; the account's id is the key. */
interface Tries {
  id: string;
  wrong_passwords: number;
  locked_until: number;
  wrong_codes: number;
  last_resend: number;
}

const tries = defineTable<Tries>('sign_in_tries', {
  make: (_world, id) => ({
    id,
    wrong_passwords: 0,
    locked_until: 0,
    wrong_codes: 0,
    last_resend: 0,
  }),
});

/** Keys that an authenticator app has taken, and no code has proved yet. */
export const totpSetups = defineTable<{ id: string; secret: string }>('totp_setups');

function triesOf(world: World, account: Account): Tries {
  const table = tries(world);
  return table.get(account.id) ?? table.add(table.options.make!(world, account.id));
}

const authError = (
  status: number,
  code: string,
  ar: string,
  en: string,
  provider?: string,
): Refusal =>
  refuse(status, ar, en, {
    headers: { 'x-auth-error': code, ...(provider && { 'x-auth-provider': provider }) },
  });

const wrongCredentials = () =>
  authError(
    401,
    'invalid_credentials',
    'البريد الإلكتروني أو كلمة المرور غير صحيحة.',
    'Incorrect email or password.',
  );

const isBreached = (password: string) => BREACHED_PASSWORDS.includes(password.trim().toLowerCase());

/** The rules for every new password; also for a changed one. */
export function checkNewPassword(password: string, field = 'password'): void {
  if ([...password].length < PASSWORD_MIN)
    throw refuseField(field, '١٠ أحرف كحد أدنى.', 'Use at least 10 characters.');
  if (!/\p{L}/u.test(password) || !/\p{Nd}/u.test(password))
    throw refuseField(
      field,
      'استخدم حرفاً ورقماً على الأقل.',
      'Use at least one letter and one digit.',
    );
  if (isBreached(password))
    throw authError(
      400,
      'password_breached',
      'ظهرت كلمة المرور هذه في تسريبات بيانات معروفة.',
      'This password has appeared in known data breaches.',
    );
}

/** Some addresses must prove that they are people: `challenge…@…`, and accounts marked so. */
function demandChallenge(request: FastifyRequest, action: string, address: string, marked = false) {
  if (!marked && !address.startsWith('challenge')) return;
  const token = request.headers['x-turnstile-token'];
  if (typeof token === 'string' && /^[!-~]{1,2048}$/.test(token) && !token.startsWith('bad'))
    return;
  throw refuse(403, 'أكّد أنك لست برنامجاً آلياً.', 'Please confirm that you are not a robot.', {
    body: { code: 'turnstile_required', action, site_key: SITE_KEY },
  });
}

export const demandSupportChallenge = (request: FastifyRequest, address: string) =>
  demandChallenge(request, 'support', address);

const deviceOf = (request: FastifyRequest) => ({
  user_agent: String(request.headers['user-agent'] ?? ''),
  ip_address: request.ip,
});

/** Every road to a session ends here: closed accounts are refused, two-step accounts wait for their code. */
function signIn(world: World, request: FastifyRequest, account: Account): Partial<TokenGrant> {
  refuseClosedAccount(world, account);
  if (account.is_totp_enabled)
    return {
      requires_2fa: true,
      partial_auth_token: passingToken(world, account, 'second_step'),
    };
  return startSession(world, account, deviceOf(request));
}

export function sendVerification(world: World, account: Account): void {
  triesOf(world, account).wrong_codes = 0;
  const code = sixDigits();
  const link = `${world.site}/verify-email?account=${encodeURIComponent(account.username)}&code=${code}`;
  sendMail(world, {
    to: account.email,
    subject: 'أكّد بريدك الإلكتروني / Confirm your email',
    text: `رمز التأكيد: ${code}\n${link}`,
    code,
    link,
  });
}

/** Codes of every mail of the last day are good. */
export function verificationCodes(world: World, account: Account): string[] {
  return mails(world)
    .filter(
      (mail) =>
        mail.to === account.email &&
        mail.link?.includes('/verify-email') === true &&
        Date.parse(mail.sent_at) > world.now() - CODE_LIFE_MS,
    )
    .map((mail) => mail.code ?? '');
}

function freeUsername(world: World, address: string): string {
  const stem =
    address
      .split('@')[0]
      ?.toLowerCase()
      .replace(/[^a-z0-9_]/g, '_') || 'member';
  let name = stem;
  for (let n = 2; accounts(world).find((one) => one.username === name); n++) name = `${stem}${n}`;
  return name;
}

function createAccount(world: World, given: Partial<Account> & { email: string }): Account {
  return accounts(world).add(
    newAccount(world, {
      id: world.id(),
      username: freeUsername(world, given.email),
      signup_intent: null,
      onboarding_completed_at: null,
      profile_completeness: 20,
      ...given,
    }),
  );
}

/** The address of a deleted account may register again. */
function accountWithAddress(world: World, address: string): Account | undefined {
  return accounts(world).find((one) => one.email === address && one.status !== 'deleted');
}

export function register(app: FastifyInstance, world: World): void {
  registerSignIn(app, world);
  registerSecondStep(app, world);
  registerVerification(app, world);
  registerPasswords(app, world);
  registerSessions(app, world);
}

function registerSignIn(app: FastifyInstance, world: World): void {
  app.post('/auth/login', (request) => {
    const input = read(request.body, { email: email(), password: text({ min: 1, max: 200 }) });
    const account =
      accountWithAddress(world, input.email) ??
      accounts(world).find((one) => one.email === input.email);
    demandChallenge(request, 'login', input.email, account?.challenge);
    if (!account) throw wrongCredentials();
    const seen = triesOf(world, account);
    if (seen.locked_until > world.now())
      throw authError(429, 'account_locked', 'أُقفل الحساب مؤقتاً.', 'Account temporarily locked.');
    if (!account.password) {
      throw authError(
        401,
        'social_only',
        'هذا الحساب ليس له كلمة مرور.',
        'This account has no password.',
        account.social_provider ?? undefined,
      );
    }
    if (account.password !== input.password) {
      seen.wrong_passwords += 1;
      if (seen.wrong_passwords >= MAX_WRONG_PASSWORDS)
        Object.assign(seen, { wrong_passwords: 0, locked_until: world.now() + LOCK_MS });
      throw wrongCredentials();
    }
    seen.wrong_passwords = 0;
    return signIn(world, request, account);
  });

  app.post('/auth/register', (request) => {
    const input = read(request.body, {
      email: email(),
      password: text({ max: 200 }),
      first_name: text({ min: 1, max: 60 }),
      last_name: text({ max: 60 }),
      terms_accepted: flag(),
    });
    demandChallenge(request, 'register', input.email);
    if (!input.terms_accepted)
      throw refuseField('terms_accepted', 'وافق على الشروط أولاً.', 'Please accept the terms.');
    checkNewPassword(input.password);
    if (accountWithAddress(world, input.email))
      throw authError(
        409,
        'email_taken',
        'هذا البريد مسجّل في نوفيل مسبقاً.',
        'This email is already registered on Nuvel.',
      );
    const { terms_accepted: _accepted, ...given } = input;
    const account = createAccount(world, { ...given, is_email_verified: false });
    sendVerification(world, account);
    return startSession(world, account, deviceOf(request));
  });

  app.post('/auth/social', (request) => {
    const input = read(request.body, {
      provider: text(),
      token: text({ min: 1 }),
      terms_accepted: optional(flag()),
      first_name: optional(text({ max: 60 })),
      last_name: optional(text({ max: 60 })),
    });
    const [issuer, identity = ''] = input.token.split(/:(.*)/s);
    const address = identity.trim().toLowerCase();
    if (
      (issuer !== 'google' && issuer !== 'apple') ||
      issuer !== input.provider ||
      !/.@./.test(address)
    )
      throw refuse(400, 'تعذّر التحقق من هذا الحساب.', 'This account could not be verified.');
    const known =
      accountWithAddress(world, address) ?? accounts(world).find((one) => one.email === address);
    if (known) return signIn(world, request, known);
    if (!input.terms_accepted)
      throw authError(400, 'terms_required', 'وافق على الشروط أولاً.', 'Please accept the terms.');
    const account = createAccount(world, {
      email: address,
      password: null,
      social_provider: issuer,
      first_name: input.first_name || (address.split('@')[0] ?? ''),
      last_name: input.last_name ?? '',
    });
    return { ...startSession(world, account, deviceOf(request)), is_new_user: true };
  });

  app.post('/auth/reactivate', (request) => {
    const { reactivation_token } = read(request.body, { reactivation_token: text({ min: 1 }) });
    const account = accountOfPassingToken(world, reactivation_token, 'reactivate');
    if (account.status === 'deactivated') account.status = 'active';
    const answer = signIn(world, request, account);
    passingTokens(world).remove(reactivation_token);
    return answer;
  });

  app.post('/auth/phone/send-otp', (request) => {
    const { phone } = read(request.body, { phone: text({ min: 5, max: 30 }) });
    const account = accounts(world).find((one) => one.phone === phone && one.status === 'active');
    if (!account)
      throw refuse(404, 'لا يوجد حساب بهذا الرقم.', 'There is no account with this number.');
    const code = sixDigits();
    sendMail(world, {
      to: account.email,
      subject: 'رمز الدخول / Sign-in code',
      text: `رمز الدخول: ${code}`,
      code,
    });
    return { sent: true };
  });

  app.post('/auth/phone/verify-otp', (request) => {
    const { phone, otp } = read(request.body, { phone: text(), otp: text({ min: 6, max: 6 }) });
    const account = accounts(world).find((one) => one.phone === phone);
    const mail = mails(world)
      .filter((one) => one.to === account?.email && one.subject.includes('Sign-in code'))
      .at(-1);
    if (!account || !mail || mail.code !== otp)
      throw refuse(400, 'الرمز غير صحيح.', 'This code is incorrect.');
    mail.code = undefined;
    return signIn(world, request, account);
  });
}

function registerSecondStep(app: FastifyInstance, world: World): void {
  app.post('/auth/2fa/verify', (request) => {
    const input = read(request.body, { partial_auth_token: text(), code: text({ max: 20 }) });
    const account = accountOfPassingToken(world, input.partial_auth_token, 'second_step');
    refuseClosedAccount(world, account);
    if (!account.totp_secret || !isTotpCode(account.totp_secret, input.code, world.now()))
      throw refuse(400, 'رمز التحقق غير صحيح.', 'Invalid verification code.');
    passingTokens(world).remove(input.partial_auth_token);
    return startSession(world, account, deviceOf(request));
  });

  app.post('/auth/2fa/recovery', (request) => {
    const input = read(request.body, {
      partial_auth_token: text(),
      recovery_code: text({ max: 40 }),
    });
    const account = accountOfPassingToken(world, input.partial_auth_token, 'second_step');
    refuseClosedAccount(world, account);
    const plain = (code: string) => code.replace(/[\s-]/g, '').toUpperCase();
    if (!account.recovery_codes.some((code) => plain(code) === plain(input.recovery_code)))
      throw refuse(400, 'رمز الاسترداد غير صحيح.', 'Invalid recovery code.');
    turnTwoStepOff(account);
    passingTokens(world).remove(input.partial_auth_token);
    return startSession(world, account, deviceOf(request));
  });

  app.post('/auth/2fa/setup', (request) => {
    const me = mustBeSignedIn(request);
    if (me.is_totp_enabled)
      throw refuse(409, 'التحقق بخطوتين مفعّل مسبقاً.', 'Two-step verification is already on.');
    const secret = newTotpSecret();
    totpSetups(world).add({ id: me.id, secret });
    const label = encodeURIComponent(`Nuvel:${me.email}`);
    return { secret, otpauth_uri: `otpauth://totp/${label}?secret=${secret}&issuer=Nuvel` };
  });

  app.post('/auth/2fa/enable', (request) => {
    const me = mustBeSignedIn(request);
    const { code } = read(request.body, { code: text({ max: 20 }) });
    const setup = totpSetups(world).get(me.id);
    if (!setup) throw refuse(400, 'ابدأ الإعداد من جديد.', 'Start the set-up again.');
    if (!isTotpCode(setup.secret, code, world.now()))
      throw refuse(400, 'رمز التحقق غير صحيح.', 'Invalid verification code.');
    totpSetups(world).remove(me.id);
    me.totp_secret = setup.secret;
    me.is_totp_enabled = true;
    me.recovery_codes = Array.from({ length: RECOVERY_CODES }, () => {
      const letters = newTotpSecret().slice(0, 10);
      return `${letters.slice(0, 5)}-${letters.slice(5)}`;
    });
    return { recovery_codes: me.recovery_codes };
  });

  app.post('/auth/2fa/disable', (request) => {
    const me = mustBeSignedIn(request);
    const { password } = read(request.body, { password: text({ min: 1, max: 200 }) });
    // A code does for those alone who have no password: whoever holds the phone has the codes.
    const proven =
      me.password === null
        ? me.totp_secret !== null && isTotpCode(me.totp_secret, password, world.now())
        : password === me.password;
    if (!proven) throw refuse(400, 'كلمة المرور أو الرمز غير صحيح.', 'Wrong password or code.');
    turnTwoStepOff(me);
    return { is_totp_enabled: false };
  });
}

function turnTwoStepOff(account: Account): void {
  Object.assign(account, { is_totp_enabled: false, totp_secret: null, recovery_codes: [] });
}

function registerVerification(app: FastifyInstance, world: World): void {
  app.post('/auth/resend-verification', (request) => {
    const address = read(request.body, { email: email() }).email;
    const account = accountWithAddress(world, address);
    if (!account || account.is_email_verified) return { address_blocked: false, retry_after: 0 };
    if (account.address_blocked) return { address_blocked: true, retry_after: 0 };
    const seen = triesOf(world, account);
    const wait = seen.last_resend + RESEND_GAP_MS - world.now();
    if (wait > 0) return { address_blocked: false, retry_after: Math.ceil(wait / 1000) };
    seen.last_resend = world.now();
    sendVerification(world, account);
    return { address_blocked: false, retry_after: 0 };
  });

  app.post('/auth/verify-email-code', (request) => {
    const me = mustBeSignedIn(request);
    const { code } = read(request.body, { code: text({ min: 1, max: 20 }) });
    const seen = triesOf(world, me);
    const codes = verificationCodes(world, me);
    if (codes.length === 0)
      throw authError(400, 'verify_code_missing', 'لا يوجد رمز صالح.', 'There is no valid code.');
    if (seen.wrong_codes >= MAX_WRONG_CODES)
      throw authError(400, 'verify_code_locked', 'محاولات خاطئة كثيرة.', 'Too many wrong tries.');
    if (!codes.includes(code)) {
      seen.wrong_codes += 1;
      throw authError(400, 'verify_code_wrong', 'الرمز غير صحيح.', 'That code is incorrect.');
    }
    me.is_email_verified = true;
    return { is_email_verified: true };
  });
}

function registerPasswords(app: FastifyInstance, world: World): void {
  // The same answer for everybody, so that nobody learns who has an account.
  app.post('/auth/forgot-password', (request) => {
    const account = accountWithAddress(world, read(request.body, { email: email() }).email);
    if (account) {
      const token = passingToken(world, account, 'reset_password');
      const link = `${world.site}/reset-password?token=${token}`;
      sendMail(world, {
        to: account.email,
        subject: 'إعادة تعيين كلمة المرور / Reset your password',
        text: link,
        link,
      });
    }
    return { sent: true };
  });

  app.post('/auth/reset-password', (request) => {
    const input = read(request.body, { token: text({ min: 1 }), password: text({ max: 200 }) });
    const account = accountOfPassingToken(world, input.token, 'reset_password');
    checkNewPassword(input.password);
    passingTokens(world).remove(input.token);
    // Nobody can have signed in with a password that was never there.
    if (account.has_password) endSessions(world, account);
    Object.assign(account, { password: input.password, has_password: true });
    Object.assign(triesOf(world, account), { wrong_passwords: 0, locked_until: 0 });
    return { changed: true };
  });

  app.post('/auth/password-check', (request) => ({
    breached: isBreached(read(request.body, { password: text({ max: 200 }) }).password),
  }));
}
