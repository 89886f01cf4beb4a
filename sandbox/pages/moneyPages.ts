/** The site's printable receipt, and the page behind the link that confirms new payout details. */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { Receipt } from '@/core/records/money';
import { ownReceipt } from '../money/history';
import { confirmChange, payoutRules } from '../money/payoutAccounts';
import { mustBeSignedIn, type World } from '../world';
import { languageOf } from './pages';
import { escapeHtml, type Language, money, sheet } from './sheet';

const BRAND = '<header><strong>Nuvel</strong></header>';

const html = (reply: FastifyReply, text: string) =>
  reply.type('text/html; charset=utf-8').send(text);

type Words = Record<Language, string>;

const TITLES: Record<Receipt['kind'], Words> = {
  payment: { ar: 'إيصال دفع', en: 'Payment receipt' },
  refund: { ar: 'إيصال استرداد', en: 'Refund receipt' },
};

const LABELS: [Words, (receipt: Receipt, language: Language) => string | null][] = [
  [{ ar: 'رقم الإيصال', en: 'Receipt no.' }, (one) => one.receipt_number],
  [
    { ar: 'التاريخ', en: 'Date' },
    ({ date }, language) =>
      new Date(date).toLocaleString(language === 'ar' ? 'ar-IQ' : 'en-GB', {
        timeZone: 'Asia/Baghdad',
        dateStyle: 'long',
        timeStyle: 'short',
      }),
  ],
  [{ ar: 'الاسم', en: 'Name' }, (one) => one.payer_name],
  [{ ar: 'البريد', en: 'Email' }, (one) => one.payer_email],
  [{ ar: 'مقابل', en: 'For' }, (one) => [one.paid_for.title, one.paid_for.ref].join(' ')],
  [
    { ar: 'وسيلة الدفع', en: 'Method' },
    (one, language) => (language === 'ar' ? one.method_ar : one.method_en),
  ],
  [{ ar: 'استرداد للإيصال', en: 'Refund of receipt' }, (one) => one.refund_of],
  [{ ar: 'مرجع بوابة الدفع', en: 'Gateway reference' }, (one) => one.gateway_reference],
  [{ ar: 'الإجمالي', en: 'Total' }, (one, language) => money(one.total)[language]],
];

function receiptSheet(receipt: Receipt, language: Language): string {
  const rows = LABELS.flatMap(([label, read]) => {
    const value = read(receipt, language);
    if (!value) return [];
    return `<tr><th>${label[language]}</th><td dir="auto">${escapeHtml(value)}</td></tr>`;
  });
  return `<h1>${TITLES[receipt.kind][language]}</h1><table>${rows.join('')}</table>
<button onclick="print()">${language === 'ar' ? 'طباعة' : 'Print'}</button>`;
}

/** The site knows its visitor by the session of the app in the same browser. */
const SHOW_OWN_RECEIPT = `
onload = async () => {
  const token = localStorage.getItem('nuvel-secret.nuvel.access_token');
  const answer = await fetch(location.pathname + '/sheet', token ? { headers: { authorization: 'Bearer ' + token } } : {});
  if (answer.ok) document.querySelector('main').innerHTML = await answer.text();
};`;

const SIGN_IN: Words = {
  ar: 'سجّل الدخول بالحساب الذي دفع لعرض الإيصال.',
  en: 'Sign in with the account that paid to see the receipt.',
};

const PRINTED = `<style>table{width:100%;border-spacing:0;margin:1rem 0}th,td{text-align:start;padding:.6rem 0;border-bottom:1px solid var(--line);vertical-align:top}th{color:var(--soft);font-weight:400;padding-inline-end:1rem}@media print{button{display:none}}</style>`;

const confirmationWords = (
  holdHours: number,
): Record<'yes' | 'no', Record<Language, [title: string, text: string]>> => ({
  yes: {
    ar: [
      'تم تأكيد بيانات استلام أرباحك',
      `ارجع إلى التطبيق. يُتاح السحب إليها بعد ${holdHours.toLocaleString('ar-IQ')} ساعة.`,
    ],
    en: [
      'Your payout details are confirmed',
      `Go back to the app. Withdrawals to them open after ${holdHours} hours.`,
    ],
  },
  no: {
    ar: ['انتهت صلاحية الرابط', 'بقيت بياناتك كما كانت. اطلب التغيير من جديد في التطبيق.'],
    en: [
      'This link no longer works',
      'Your details have stayed as they were. Ask for the change again in the app.',
    ],
  },
});

type ReceiptRequest = FastifyRequest<{ Params: { id: string } }>;

export function registerMoneyPages(app: FastifyInstance, world: World): void {
  for (const path of ['', '/en'].map((site) => `${site}/dashboard/payments/receipt/:id`)) {
    app.get(path, (request, reply) => {
      const language = languageOf(request);
      const body = `${PRINTED}${BRAND}<main><p>${SIGN_IN[language]}</p></main>`;
      return html(reply, sheet({ language, title: 'Nuvel', body, script: SHOW_OWN_RECEIPT }));
    });
    app.get(`${path}/sheet`, (request: ReceiptRequest, reply) => {
      const receipt = ownReceipt(world, mustBeSignedIn(request), request.params.id);
      return html(reply, receiptSheet(receipt, languageOf(request)));
    });
  }

  app.get<{ Querystring: { token?: string } }>('/confirm-payout-change', (request, reply) => {
    const language = languageOf(request);
    const isConfirmed = confirmChange(world, request.query.token ?? '');
    const [title, text] = confirmationWords(payoutRules(world).destination_hold_hours)[
      isConfirmed ? 'yes' : 'no'
    ][language];
    const body = `${BRAND}<main><h1>${title}</h1><p>${text}</p></main>`;
    return html(reply.code(isConfirmed ? 200 : 410), sheet({ language, title, body }));
  });
}
