import type { ProfileChanges } from '@/core/api/usersApi';
import type { User } from '@/core/records/account';
import {
  countOfLimit,
  formatCount,
  isIraqiMobile,
  ltrIsolate,
  normalizeIraqiPhone,
  t,
} from '@/core/words';
import { canonicalGovernorate } from '@/ui/governorates';
import { previewPublicName } from '@/ui/people/names';
import { addSkill, skillsChanged } from './skillRules';

/** In UTF-16 code units. */
export const BIO_MAX_LENGTH = 2000;

export type ProfileForm = {
  first_name: string;
  last_name: string;
  display_name: string;
  bio: string;
  /** The English name of a governorate, or nothing. */
  city: string;
  phone: string;
  show_full_name: boolean;
  skills: string[];
  /** Still being typed; saving adds it. */
  new_skill: string;
  /** Has a button of its own, and is no part of what is saved. */
  username: string;
};

const TEXTS = ['first_name', 'last_name', 'display_name', 'bio', 'city', 'phone'] as const;

/** The form as the account fills it. */
export function savedProfile(user: User | null): ProfileForm {
  return {
    first_name: user?.first_name ?? '',
    last_name: user?.last_name ?? '',
    display_name: user?.display_name ?? '',
    bio: user?.bio ?? '',
    city: canonicalGovernorate(user?.city) ?? '',
    phone: user?.phone ?? '',
    show_full_name: user?.show_full_name ?? false,
    skills: user?.skills ?? [],
    new_skill: '',
    username: user?.username ?? '',
  };
}

/** What saving sends: only what differs from the account, null for what is cleared. */
export function profileChanges(form: ProfileForm, user: User | null): ProfileChanges {
  const saved = savedProfile(user);
  const changes: Record<string, unknown> = {};
  for (const field of TEXTS) {
    const typed = form[field].trim();
    if (typed !== saved[field].trim()) changes[field] = typed || null;
  }
  // A legal name is never cleared, and a locked one is the support team's.
  for (const name of ['first_name', 'last_name'])
    if (changes[name] === null || user?.legal_name_locked) delete changes[name];
  if ('phone' in changes) {
    const phone = normalizeIraqiPhone(form.phone);
    if (phone === saved.phone) delete changes.phone;
    else changes.phone = phone || null;
  }
  if (form.show_full_name !== saved.show_full_name) changes.show_full_name = form.show_full_name;
  const skills = addSkill(form.skills, form.new_skill);
  if (skillsChanged(saved.skills, skills)) changes.skills = skills;
  return changes;
}

/** The account with the changes, as the server will show it. */
export function withChanges(changes: ProfileChanges): Partial<User> {
  const { bio, city, ...rest } = changes;
  return {
    ...rest,
    ...('bio' in changes && { bio: bio ?? '' }),
    ...('city' in changes && { city: city ?? '' }),
  };
}

/** A saved bio from before the limit may stay, but not be changed to another one as long. */
export function bioBlocksSave(typed: string, saved: string): boolean {
  return typed.trim() !== saved.trim() && typed.trim().length > BIO_MAX_LENGTH;
}

/** The line below the bio. */
export function bioHint(typed: string, saved: string): { hint?: string; error?: string } {
  const count = countOfLimit(typed.length, BIO_MAX_LENGTH);
  const limit = formatCount(BIO_MAX_LENGTH);
  if (bioBlocksSave(typed, saved)) {
    const length = formatCount(typed.trim().length);
    return {
      error: t(
        `${count} · يمكن أن تصل النبذة التعريفية إلى ${limit} حرف. هذا النص ${length} حرفاً، يرجى اختصاره.`,
        `${count} · Your bio can be up to ${limit} characters. This text is ${length} characters, please shorten it.`,
      ),
    };
  }
  if (typed.length <= BIO_MAX_LENGTH) return { hint: count };
  return {
    hint: t(
      `${count} · نبذتك المحفوظة أطول من الحد الجديد (${limit} حرف). يمكنك إبقاؤها كما هي، لكن لتعديلها يجب اختصارها إلى ${limit} حرف أو أقل.`,
      `${count} · Your saved bio is longer than the new ${limit}-character limit. It can stay as it is, but to change it you'll need to shorten it to ${limit} characters or fewer.`,
    ),
  };
}

export function phoneHint(typed: string): string | undefined {
  if (!typed.trim() || isIraqiMobile(typed)) return undefined;
  return t(
    `رقم عراقي يبدأ بـ 07، مثل ${ltrIsolate('0770 123 4567')}.`,
    'An Iraqi mobile starts with 07, e.g. 0770 123 4567.',
  );
}

/** Under which name others will see the person. */
export function publicName(form: ProfileForm, user: User | null): string {
  const { first_name, last_name, display_name, show_full_name } = form;
  return (
    previewPublicName(first_name, last_name, display_name, show_full_name) || (user?.username ?? '')
  );
}
