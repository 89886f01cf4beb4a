import { t } from '@/core/words';

export interface RegisterForm {
  email: string;
  firstName: string;
  lastName: string;
  password: string;
}

export const EMPTY_REGISTER_FORM: RegisterForm = {
  email: '',
  firstName: '',
  lastName: '',
  password: '',
};

export type RegisterErrors = Partial<Record<keyof RegisterForm, string>>;

const MIN_PASSWORD_LENGTH = 10;
const NAME_LETTER = /[A-Za-z\u0600-\u06FF\u0750-\u077F]/;
const PASSWORD_LETTER = /[A-Za-z\u0600-\u06FF]/;
const DIGIT = /[0-9\u0660-\u0669\u06F0-\u06F9]/;

type Rule = readonly [holds: (value: string) => boolean, otherwise: string];

const FILLED: Rule = [(value) => value !== '', t('هذا الحقل مطلوب', 'Required')];

const EMAIL_RULES: Rule[] = [
  FILLED,
  [
    (email) => email.includes('@') && email.includes('.'),
    t('يرجى إدخال بريد إلكتروني صحيح', 'Please enter a valid email'),
  ],
];
const NAME_RULES: Rule[] = [
  FILLED,
  [
    (name) => !name.includes('@'),
    t('اكتب اسمك وليس بريدك الإلكتروني', 'Enter your name, not an email'),
  ],
  [(name) => NAME_LETTER.test(name), t('يجب أن يحتوي على حرف', 'Must contain a letter')],
];
const PASSWORD_RULES: Rule[] = [
  FILLED,
  [
    (password) => password.length >= MIN_PASSWORD_LENGTH,
    t('١٠ أحرف كحد أدنى', 'At least 10 characters'),
  ],
  [(password) => DIGIT.test(password), t('أضف رقماً واحداً على الأقل', 'Add at least one digit')],
  [
    (password) => PASSWORD_LETTER.test(password),
    t('أضف حرفاً واحداً على الأقل', 'Add at least one letter'),
  ],
];

/** The first thing wrong with each field; the server has the last word on the rest. */
export function validateForm(fields: RegisterForm): RegisterErrors {
  const errors: RegisterErrors = {};
  const check = (field: keyof RegisterForm, value: string, rules: Rule[]) => {
    const broken = rules.find(([holds]) => !holds(value));
    if (broken) errors[field] = broken[1];
  };
  check('email', fields.email.trim(), EMAIL_RULES);
  check('firstName', fields.firstName.trim(), NAME_RULES);
  check('lastName', fields.lastName.trim(), NAME_RULES);
  check('password', fields.password, PASSWORD_RULES);
  return errors;
}
