import type { FastifyInstance } from 'fastify';
import type { User } from '@/core/records/account';
import { checkNewPassword } from './auth';
import { email, flag, listOf, nullable, oneOf, optional, read, text } from './fields';
import { receiveUpload } from './files';
import { homeSummary } from './homeSummary';
import { sendMail } from './mail';
import { isPayoutReady } from './money/payoutAccounts';
import { notify } from './notifications';
import { profileCompleteness } from './profileCompleteness';
import { type FieldFault, Refusal, refuse, refuseField } from './refusals';
import { signOutEverywhere } from './sessions';
import { passingToken } from './tokens';
import {
  type Account,
  accounts,
  isStaff,
  mustBeSignedIn,
  ownerOfUsername,
  type World,
} from './world';

const EMAIL_CATEGORIES = ['orders', 'messages', 'reviews', 'marketing', 'payouts', 'disputes'];
const USERNAME =
  /^[A-Za-z0-9_\-\u0620-\u063f\u0641-\u064a\u066e\u066f\u0671-\u06d3\u06d5\u06ee\u06ef\u06fa-\u06fc\u06ff\u0750-\u077f]{3,50}$/;

/** The account as its owner's app reads it: nothing of what only the server may know. */
export function accountRecord(world: World, person: Account): User {
  return {
    id: person.id,
    username: person.username,
    email: person.email,
    phone: person.phone,
    first_name: person.first_name,
    last_name: person.last_name,
    display_name: person.display_name,
    show_full_name: person.show_full_name,
    avatar_url: person.avatar_url,
    bio: person.bio,
    city: person.city,
    skills: person.skills,
    locale: person.locale,
    primary_role: person.primary_role,
    is_seller: person.is_seller,
    onboarding_completed_at: person.onboarding_completed_at,
    signup_intent: person.signup_intent,
    is_superuser: person.is_superuser,
    is_support: person.is_support,
    is_email_verified: person.is_email_verified,
    is_totp_enabled: person.is_totp_enabled,
    has_password: person.has_password,
    hide_presence: person.hide_presence,
    legal_name_locked: person.legal_name_locked,
    is_payout_ready: isPayoutReady(world, person.id),
    username_change: isStaff(person) ? 'staff' : person.username_change,
    deletion_requested_at: person.deletion_requested_at,
    chat_suspended_until: person.chat_suspended_until,
    ...profileCompleteness(world, person),
  };
}

export function mustKnowPassword(me: Account, password: string | undefined): void {
  if (me.password !== null && me.password !== password)
    throw refuse(400, 'كلمة المرور الحالية غير صحيحة.', 'Your current password is incorrect.');
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/auth/me', (request) => accountRecord(world, mustBeSignedIn(request)));
  app.get('/users/me/home-summary', (request) => homeSummary(world, mustBeSignedIn(request)));

  registerProfile(app, world);
  registerPreferences(app);
  registerCredentials(app, world);
}

function registerProfile(app: FastifyInstance, world: World): void {
  app.put('/users/profile', (request) => {
    const me = mustBeSignedIn(request);
    const changes = read(request.body, {
      first_name: optional(text({ min: 1, max: 100 })),
      last_name: optional(text({ min: 1, max: 100 })),
      display_name: optionalText(60),
      bio: optionalText(2000),
      city: optionalText(100),
      title: optionalText(120),
      phone: optionalText(30),
      show_full_name: optional(flag()),
      hide_presence: optional(flag()),
      skills: optional(listOf(text({ min: 1, max: 50 }), { max: 20 })),
    });
    const faults: FieldFault[] = [];
    if (changes.phone && !/^\+9647\d{9}$/.test(changes.phone))
      faults.push({
        loc: ['body', 'phone'],
        msg: 'Enter an Iraqi mobile number, such as 0770 123 4567.',
        msg_ar: 'أدخل رقم موبايل عراقياً، مثل \u20660770 123 4567\u2069.',
      });
    if (changes.display_name && claimsTooMuch(changes.display_name))
      faults.push({
        loc: ['body', 'display_name'],
        msg: 'This name could mislead others. Choose another one.',
        msg_ar: 'قد يُضلّل هذا الاسم الآخرين. اختر اسماً آخر.',
      });
    if (faults.length > 0) throw new Refusal(422, faults);
    if (me.legal_name_locked && (changes.first_name || changes.last_name))
      throw refuse(
        409,
        'الاسم القانوني مقفل. اطلب تصحيحه.',
        'Your legal name is locked. Ask for a correction.',
      );
    const renamed = (['first_name', 'last_name'] as const).some(
      (name) => changes[name] !== undefined && changes[name] !== me[name],
    );
    if (renamed && isPayoutReady(world, me.id)) tellOfNewName(world, me);
    const given = Object.entries(changes).filter(([, value]) => value !== undefined);
    for (const [key, value] of given) {
      const mayBeNull = key === 'display_name' || key === 'phone';
      Object.assign(me, { [key]: value ?? (mayBeNull ? null : '') });
    }
    return accountRecord(world, me);
  });

  app.post('/users/avatar', async (request) => {
    const me = mustBeSignedIn(request);
    const { file } = await receiveUpload(request, world, { folder: 'avatars', only: 'images' });
    me.avatar_url = file.url;
    return { avatar_url: file.url };
  });

  app.delete('/users/avatar', (request) => {
    mustBeSignedIn(request).avatar_url = null;
    return { avatar_url: null };
  });

  app.get('/users/me/username/check', (request) => {
    const me = mustBeSignedIn(request);
    const { username } = read(request.query, { username: text() }, 'query');
    return usernameState(world, me, username);
  });

  app.put('/users/me/username', (request) => {
    const me = mustBeSignedIn(request);
    const { username } = read(request.body, { username: text() });
    if (me.username_change !== 'available' || isStaff(me))
      throw refuse(
        409,
        'سبق أن غيّرت اسم المستخدم، ولا يمكن تغييره مرة أخرى.',
        "You have already changed your username; it can't be changed again.",
      );
    const state = usernameState(world, me, username);
    if (!state.available)
      throw refuse(409, state.message_ar, state.message_en, {
        headers: { 'x-auth-error': 'username_taken' },
      });
    me.former_usernames.push(me.username);
    Object.assign(me, { username, username_change: 'used' });
    return accountRecord(world, me);
  });
}

/** Titles that only the platform may give, and its own name. */
const CLAIMS = /expert|certified|verified|official|support|nuvel|خبير|معتمد|موثق|رسمي|دعم|نوفيل/iu;
const claimsTooMuch = (name: string) => CLAIMS.test(name);

/** Payouts depend on the name: its owner hears of every change. */
function tellOfNewName(world: World, me: Account): void {
  const title: [string, string] = ['تغيّر اسمك القانوني', 'Your legal name was changed'];
  const message: [string, string] = [
    'إن لم تكن أنت من غيّره، تواصل مع الدعم الآن.',
    'If this was not you, contact support now.',
  ];
  notify(world, me.id, { type: 'system_alert', title, message });
  sendMail(world, { to: me.email, subject: title.join(' / '), text: message.join(' / ') });
}

/** Null empties the field. */
const optionalText = (max: number) => optional(nullable(text({ max })));

function usernameState(world: World, me: Account, username: string) {
  const owner = ownerOfUsername(world, username);
  if (!USERNAME.test(username))
    return {
      available: false,
      message_ar: 'من ٣ إلى ٥٠ حرفاً أو رقماً أو _ أو -.',
      message_en: 'Use 3 to 50 letters, digits, _ or -.',
    };
  if (owner && owner !== me)
    return {
      available: false,
      message_ar: 'اسم المستخدم هذا محجوز.',
      message_en: 'This username is taken.',
    };
  return { available: true, message_ar: 'متاح', message_en: 'Available' };
}

function registerPreferences(app: FastifyInstance): void {
  const prefsOf = (me: Account) =>
    Object.fromEntries(EMAIL_CATEGORIES.map((key) => [key, me.email_prefs[key] ?? true]));

  app.get('/users/me/email-prefs', (request) => {
    const me = mustBeSignedIn(request);
    return {
      prefs: prefsOf(me),
      master_enabled: me.email_notifications_enabled,
      categories: EMAIL_CATEGORIES,
    };
  });

  app.patch('/users/me/email-prefs', (request) => {
    const me = mustBeSignedIn(request);
    const shape = Object.fromEntries(EMAIL_CATEGORIES.map((key) => [key, optional(flag())]));
    for (const [key, on] of Object.entries(read(request.body, shape)))
      if (on !== undefined) me.email_prefs[key] = on;
    return { prefs: prefsOf(me) };
  });

  app.put('/users/me/email-preferences', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, { email_notifications_enabled: flag() });
    me.email_notifications_enabled = input.email_notifications_enabled;
    return input;
  });

  app.put('/users/me/locale', (request) => {
    const me = mustBeSignedIn(request);
    me.locale = read(request.body, { locale: oneOf('ar', 'en') }).locale;
    return { locale: me.locale };
  });

  app.put('/users/me/signup-intent', (request) => {
    const me = mustBeSignedIn(request);
    me.signup_intent = read(request.body, { intent: oneOf('hire', 'sell') }).intent;
    return { signup_intent: me.signup_intent };
  });
}

function registerCredentials(app: FastifyInstance, world: World): void {
  app.put('/users/password', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, {
      current_password: text(),
      new_password: text({ max: 200 }),
    });
    mustKnowPassword(me, input.current_password);
    checkNewPassword(input.new_password, 'new_password');
    if (input.new_password === me.password)
      throw refuseField('new_password', 'اختر كلمة مرور جديدة.', 'Choose a new password.');
    Object.assign(me, { password: input.new_password, has_password: true });
    signOutEverywhere(world, me);
    return { changed: true };
  });

  app.post('/users/email/change', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, { current_password: optional(text()), new_email: email() });
    mustKnowPassword(me, input.current_password);
    if (accounts(world).find((one) => one.email === input.new_email && one.status !== 'deleted'))
      throw refuse(409, 'هذا البريد مستخدم في حساب آخر.', 'Another account uses this email.');
    const token = passingToken(world, me, 'change_email', input.new_email);
    const link = `${world.site}/change-email?token=${token}`;
    sendMail(world, {
      to: input.new_email,
      subject: 'أكّد بريدك الجديد / Confirm your new email',
      text: link,
      link,
    });
    return { sent: true };
  });
}
