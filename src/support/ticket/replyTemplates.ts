import type { SupportMacro } from '@/core/records/support';

export type TemplateLanguage = 'ar' | 'en';

/** The customer's language: Arabic unless they chose English. */
export function templateLanguage(locale: string | null | undefined): TemplateLanguage {
  return locale === 'en' ? 'en' : 'ar';
}

export function macroBodyForCustomer(macro: SupportMacro, locale?: string | null): string {
  const { body_ar, body_en } = macro;
  return (templateLanguage(locale) === 'en' ? body_en || body_ar : body_ar || body_en) ?? '';
}

export type TemplateValues = {
  name?: string | null;
  adminName?: string | null;
  username?: string | null;
  orderId?: string | null;
};

/** Fills in what the app knows; all other words in braces wait for whoever sends the reply. */
export function fillKnownPlaceholders(text: string, values: TemplateValues): string {
  const known: Record<string, string | null | undefined> = {
    name: values.name?.trim(),
    admin_name: values.adminName?.trim(),
    username: values.username,
    order_id: values.orderId,
  };
  return text.replace(
    /\{(name|admin_name|username|order_id)\}/g,
    (placeholder, word) => known[word] || placeholder,
  );
}

export function hasUnfilledPlaceholder(text: string): boolean {
  return /\{[a-z_]+\}/.test(text);
}

/** Below what has been written already. */
export function withTemplate(reply: string, body: string): string {
  return reply.trim() ? `${reply}\n\n${body}` : body;
}
