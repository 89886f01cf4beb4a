/** The look that all pages of the sample web site share. Text that comes from outside goes through `escapeHtml`. */
export type Language = 'ar' | 'en';

export interface SitePage {
  title: Record<Language, string>;
  /** Heading and paragraph. Without an id they are numbered from 1: `#4` leads to the fourth. */
  parts: { id?: string; ar: [string, string]; en: [string, string] }[];
}

export const money = (amount: number): Record<Language, string> => ({
  ar: `${amount.toLocaleString('ar-IQ')} د.ع`,
  en: `${amount.toLocaleString('en-US')} IQD`,
});

export const escapeHtml = (text: string) =>
  text.replace(
    /[&<>"']/g,
    (sign) =>
      ({ '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' })[sign] ?? sign,
  );

const STYLE = `
:root{color-scheme:light dark;--ink:#111827;--soft:#4b5563;--ground:#f9fafb;--card:#fff;--line:#e5e7eb;--brand:#1d4ed8}
@media(prefers-color-scheme:dark){:root{--ink:#f3f5f8;--soft:#c2c8d2;--ground:#141925;--card:#1c2230;--line:#2f3850;--brand:#90baff}}
:root[data-theme=light]{color-scheme:light;--ink:#111827;--soft:#4b5563;--ground:#f9fafb;--card:#fff;--line:#e5e7eb;--brand:#1d4ed8}
:root[data-theme=dark]{color-scheme:dark;--ink:#f3f5f8;--soft:#c2c8d2;--ground:#141925;--card:#1c2230;--line:#2f3850;--brand:#90baff}
*{box-sizing:border-box}
body{margin:0;background:var(--ground);color:var(--ink);font:1rem/1.75 "Readex Pro",system-ui,sans-serif}
main,header{max-width:44rem;margin:auto;padding:1.25rem}
header{display:flex;gap:1rem;align-items:center;justify-content:space-between;flex-wrap:wrap}
header strong{font-size:1.25rem;color:var(--brand)}
h1{font-size:1.6rem;line-height:1.35}h2{font-size:1.1rem;margin:2rem 0 .25rem}
p{color:var(--soft)}a{color:var(--brand)}
.card{background:var(--card);border:1px solid var(--line);border-radius:16px;padding:1.25rem;margin:1rem 0}
button,.button{font:inherit;font-weight:600;min-height:44px;padding:.6rem 1.2rem;border-radius:12px;border:0;background:var(--brand);color:var(--ground);cursor:pointer;text-decoration:none;display:inline-block}
button.plain{background:none;color:var(--brand)}`;

interface Sheet {
  language: Language;
  title: string;
  body: string;
  /** Goes first in the head. */
  script?: string;
  theme?: 'light' | 'dark';
}

export function sheet({ language, title, body, script, theme }: Sheet): string {
  return `<!doctype html>
<html lang="${language}" dir="${language === 'ar' ? 'rtl' : 'ltr'}"${theme ? ` data-theme="${theme}"` : ''}>
<head>${script ? `<script>${script}</script>` : ''}
<meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title><style>${STYLE}</style></head>
<body>${body}</body></html>`;
}
