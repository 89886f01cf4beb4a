/** The payment companies' pages: what a buyer sees there, with a button for every way in which it can end. */
import type { CheckoutProvider } from '@/core/records/orders';
import type { PaymentEnding } from '../money/payments';
import { frameSteps } from './frameSteps';
import { escapeHtml, type Language, sheet } from './sheet';

type Words = readonly [ar: string, en: string];

interface Brand {
  name: Words;
  colour: string;
  /** What the company asks for before it lets anybody pay. */
  hint: Words;
  /** An address that only the company's own app would take. */
  app: string;
}

const BRANDS: Readonly<Record<CheckoutProvider, Brand>> = {
  qi_card: {
    name: ['كي كارد', 'Qi Card'],
    colour: '#8a6100',
    hint: ['بطاقة كي كارد تنتهي بـ ٤٢٠١', 'Qi Card ending in 4201'],
    app: 'superqi://pay',
  },
  zain_cash: {
    name: ['زين كاش', 'Zain Cash'],
    colour: '#8f1d5c',
    hint: ['محفظة \u20660770 ••• 1234\u2069', 'Wallet 0770 ••• 1234'],
    app: 'zaincash://pay',
  },
  switch: {
    name: ['فيزا / ماستركارد', 'Visa / Mastercard'],
    colour: '#1f4e8c',
    hint: ['بطاقة تنتهي بـ ٠٠٢٦', 'Card ending in 0026'],
    app: 'bankapp://confirm',
  },
  fib: {
    name: ['FIB', 'FIB'],
    colour: '#0f6b5c',
    hint: ['حساب ينتهي بـ ٧٧٢', 'Account ending in 772'],
    app: 'fib://pay',
  },
};

/** The first is the page's own button; the rest stand below it, in this order. */
const ENDINGS: Readonly<Record<PaymentEnding, Words>> = {
  paid: ['ادفع', 'Pay'],
  paid_told_later: ['مدفوع، ويصل التأكيد بعد دقيقة', 'Paid, confirmed a minute later'],
  paid_too_late: ['مدفوع بعد إلغاء الطلب', 'Paid after the order was cancelled'],
  cancelled: ['إلغاء الدفع', 'Cancel the payment'],
  failed: ['فشل الدفع', 'The payment fails'],
  no_balance: ['الرصيد غير كافٍ', 'Not enough balance'],
  timed_out: ['انتهت مهلة الصفحة', 'The page times out'],
};

export const TROUBLES = {
  busy: ['خطأ في الخادم (503)', 'Server error (503)'],
  silent: ['لا جواب من الصفحة', 'No answer'],
  insecure: ['عنوان غير آمن (http)', 'An insecure address (http)'],
  app: ['عنوان تطبيق آخر', "Another app's address"],
  stranger: ['موقع غريب', 'A foreign site'],
  lost: ['تنهار الصفحة', 'The page crashes'],
} satisfies Record<string, Words>;

/** Both languages stand in the page: a frame's own script is the first to know which one the app speaks. */
const both = ([ar, en]: Words) =>
  `<span lang="ar">${escapeHtml(ar)}</span><span lang="en">${escapeHtml(en)}</span>`;

const iqd = (amount: number): Words => [
  `${new Intl.NumberFormat('ar-IQ').format(amount)} د.ع`,
  `${new Intl.NumberFormat('en-US').format(amount)} IQD`,
];

const joined = (...parts: Words[]): Words => [
  parts.map(([ar]) => ar).join(' '),
  parts.map(([, en]) => en).join(' '),
];

const STYLE = `<style>
:root[lang=ar] span[lang=en],:root[lang=en] span[lang=ar]{display:none}
body{min-height:100vh}
.top{background:var(--company);color:#fff;padding:1.1rem 1.25rem;font-weight:600;font-size:1.15rem;display:flex;justify-content:space-between;align-items:center}
.top button{background:none;color:#fff;padding:0 .5rem;font-weight:400;font-size:.95rem}
main{max-width:28rem;padding:1rem 1.25rem 2rem}
.card{margin:0 0 1.25rem}.card p{margin:.15rem 0}
.sum{font-size:1.75rem;line-height:1.4;font-weight:600;color:var(--ink)!important}
.way{border-top:1px solid var(--line);margin-top:.9rem!important;padding-top:.75rem}
.card button,.card .button{width:100%;margin-top:1rem;background:var(--company);color:#fff;text-align:center}
h2{font-size:.95rem;margin:1.25rem 0 .5rem;color:var(--soft);font-weight:600}
.list{background:var(--card);border:1px solid var(--line);border-radius:16px;overflow:hidden}
.list button{display:block;width:100%;text-align:start;background:none;color:var(--ink);font-weight:400;border-radius:0;min-height:48px;padding:.6rem 1.1rem}
.list button+button{border-top:1px solid var(--line)}
button:disabled{opacity:.55}
</style>`;

interface CompanySheet extends Pick<Brand, 'name' | 'colour'> {
  language: Language;
  title: Words;
  body: string;
  /** As the frame is to hear it. */
  status?: number;
  script?: string;
}

function companySheet(page: CompanySheet): string {
  const { language, name, colour, title, body, status, script = '' } = page;
  const other = `<button id="language">${both(['English', 'العربية'])}</button>`;
  return sheet({
    language,
    title: title[language === 'ar' ? 0 : 1],
    // Before anything is drawn, so that no word of the other language flashes up.
    script: `${frameSteps(status)}
const speak = (language) => {
  document.documentElement.lang = language;
  document.documentElement.dir = language === 'ar' ? 'rtl' : 'ltr';
};
if (nuvelFrame.language) speak(nuvelFrame.language);`,
    body: `${STYLE}<div style="--company:${colour}"><div class="top"><span>${both(name)}</span>${other}</div><main>${body}</main></div>
<script>
document.getElementById('language').onclick = () => speak(document.documentElement.lang === 'ar' ? 'en' : 'ar');
${script}</script>`,
  });
}

interface Payment {
  provider: CheckoutProvider;
  amount: number;
  title: string;
  reference: string;
}

export function paymentPage(language: Language, payment: Payment, strangersSite: string): string {
  const { provider, amount, title, reference } = payment;
  const [pay, ...others] = Object.entries(ENDINGS);
  const button =
    (kind: string) =>
    ([name, words]: [string, Words]) =>
      `<button data-${kind}="${name}">${both(words)}</button>`;
  return companySheet({
    ...BRANDS[provider],
    language,
    title: joined(['الدفع عبر', 'Pay with'], BRANDS[provider].name),
    body: `<div class="card"><p>${both(['إلى نوفيل', 'To Nuvel'])}</p><p class="sum">${both(iqd(amount))}</p>
<p><bdi>${escapeHtml(title)}</bdi></p><p><small>${both(['المرجع', 'Reference'])} <bdi>${escapeHtml(reference.slice(-8))}</bdi></small></p>
<p class="way">${both(BRANDS[provider].hint)}</p>
<button data-ending="${pay![0]}">${both(joined(pay![1], iqd(amount)))}</button></div>
<h2>${both(['أو ينتهي الدفع هكذا', 'Or the payment ends like this'])}</h2>
<div class="list">${others.map(button('ending')).join('')}</div>
<h2>${both(['أو تتعثر الصفحة', 'Or the page gets into trouble'])}</h2>
<div class="list">${Object.entries(TROUBLES).map(button('trouble')).join('')}</div>`,
    script: `
const here = location.origin + location.pathname;
const troubles = {
  busy: () => nuvelFrame.go(here + '?trouble=busy&at=' + Date.now()),
  silent: () => nuvelFrame.go(here + '?trouble=silent&at=' + Date.now()),
  insecure: () => nuvelFrame.go('http://card-check.example/confirm'),
  app: () => nuvelFrame.go(${JSON.stringify(BRANDS[provider].app)}),
  stranger: () => nuvelFrame.go(${JSON.stringify(strangersSite)} + '/?back=' + encodeURIComponent(here)),
  lost: () => nuvelFrame.lose(),
};
document.addEventListener('click', async ({ target }) => {
  const { ending, trouble } = target.closest('button')?.dataset ?? {};
  if (trouble) troubles[trouble]();
  if (!ending) return;
  const buttons = document.querySelectorAll('[data-ending]');
  for (const one of buttons) one.disabled = true;
  try {
    const language = document.documentElement.lang;
    const answer = await fetch(here + '?ending=' + ending + '&lang=' + language, { method: 'POST' });
    nuvelFrame.go((await answer.json()).back);
  } catch {
    for (const one of buttons) one.disabled = false;
  }
});`,
  });
}

interface Note {
  title: Words;
  text: Words;
  /** The one way on. */
  action?: { label: Words; address: string };
  status?: number;
}

const noteBody = ({ title, text, action }: Note) => {
  const on =
    action && `<a class="button" href="${escapeHtml(action.address)}">${both(action.label)}</a>`;
  return `<div class="card"><h1>${both(title)}</h1><p>${both(text)}</p>${on ?? ''}</div>`;
};

export function gatewayNote(language: Language, company: CheckoutProvider, note: Note): string {
  const { title, status } = note;
  return companySheet({ ...BRANDS[company], language, title, status, body: noteBody(note) });
}

/** A site that takes no payments: a company's own, or one that a payment page should never lead to. */
export function otherSite(language: Language, host: string, back?: string): string {
  const name: Words = [host, host];
  const note: Note = {
    title: name,
    text: [
      'هذا موقع آخر، ولا يُدفع فيه شيء لنوفيل.',
      'This is another site. Nothing is paid to Nuvel here.',
    ],
    ...(back && {
      action: { label: ['العودة إلى صفحة الدفع', 'Back to the payment'], address: back },
    }),
  };
  return companySheet({ language, name, colour: '#4b5563', title: name, body: noteBody(note) });
}
