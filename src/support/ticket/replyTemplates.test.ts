import type { SupportMacro } from '@/core/records/support';
import {
  fillKnownPlaceholders,
  hasUnfilledPlaceholder,
  macroBodyForCustomer,
  withTemplate,
} from './replyTemplates';

test.each([
  ['Hi {name}, {name}!', { name: '  Sara ' }, 'Hi Sara, Sara!'],
  ['Hi {name}!', { name: '   ' }, 'Hi {name}!'],
  ['{admin_name} for {username}', { adminName: 'Rusul', username: 'dilan' }, 'Rusul for dilan'],
  ['Order {order_id}: {amount}', { orderId: null }, 'Order {order_id}: {amount}'],
  // A person's name is no template.
  ['{name} {username}', { name: '{username}', username: 'x' }, '{username} x'],
])('"%s" with %j becomes "%s"', (text, values, filled) => {
  expect(fillKnownPlaceholders(text, values)).toBe(filled);
});

test.each([
  ['{amount}', true],
  ['سيصلك {order_id} غداً', true],
  ['{Amount} {} {step2} {two words}', false],
])('"%s" still waits for a value: %s', (text, waits) => {
  expect(hasUnfilledPlaceholder(text)).toBe(waits);
});

test.each([
  ['en', 'Hello'],
  ['EN', 'مرحباً'],
  ['fr', 'مرحباً'],
  [undefined, 'مرحباً'],
])('a customer with the locale %s reads "%s"', (locale, body) => {
  const macro = { id: 'm', label_ar: '', label_en: '', body_ar: 'مرحباً', body_en: 'Hello' };
  expect(macroBodyForCustomer(macro, locale)).toBe(body);
});

test('a template in one language serves everybody', () => {
  const macro = { id: 'm', body_ar: 'مرحباً', body_en: null } as unknown as SupportMacro;
  expect(macroBodyForCustomer(macro, 'en')).toBe('مرحباً');
});

test('a template takes the place of blanks and follows words', () => {
  expect(withTemplate(' \n', 'Hello')).toBe('Hello');
  expect(withTemplate('One moment.', 'Hello')).toBe('One moment.\n\nHello');
});
