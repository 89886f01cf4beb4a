import type { Receipt } from '@/core/records/money';
import {
  paidForText,
  receiptFootnote,
  receiptRows,
  receiptShareText,
  receiptTotals,
  receiptWebUrl,
} from './receiptTexts';

const payment: Receipt = {
  kind: 'payment',
  receipt_number: 'RCP-1',
  date: '2027-01-01T09:00:00Z',
  payer_name: 'سارة الجبوري',
  payer_email: 'buyer@nuvel.test',
  transaction_id: 't1',
  paid_for: { kind: 'order', title: 'تصميم شعار', ref: 'NVL-7' },
  method_en: 'Qi Card',
  method_ar: '',
  refund_of: null,
  tip_seller_amount: null,
  tip_platform_fee: null,
  gateway_reference: null,
  amount: 25_000,
  service_fee: 0,
  total: 25_000,
};
const keys = (receipt: Receipt) => receiptRows(receipt, false).map(({ key }) => key);
const rowOf = (receipt: Receipt, key: string, ar = false) =>
  receiptRows(receipt, ar).find((row) => row.key === key);
const plain = (text: string) => text.replace(/[\u2068\u2069]/g, '');

test.each<[Partial<Receipt['paid_for']> | null, string, string]>([
  [payment.paid_for, 'Service order (NVL-7)\nتصميم شعار', 'طلب خدمة، تصميم شعار (NVL-7)'],
  [{ kind: 'milestone', title: 'Logo' }, 'Project milestone, Logo', 'مرحلة مشروع\nLogo'],
  [{ kind: 'tip', title: '2027' }, 'Tip, 2027', 'إكرامية، 2027'],
  [{ kind: 'gift' as never }, 'Service order', 'طلب خدمة'],
  [null, 'Service order', 'طلب خدمة'],
  [
    {
      kind: 'promotion',
      duration_days: 5,
      starts_at: '2027-01-01T09:00:00Z',
      ends_at: '2027-01-06T09:00:00Z',
    },
    'Featured placement: 5 days\n1 Jan, 12:00 – 6 Jan, 12:00 Baghdad time',
    'ظهور مميّز: ٥ أيام\n١ كانون الثاني، ١٢:٠٠ – ٦ كانون الثاني، ١٢:٠٠ بتوقيت بغداد',
  ],
  [
    { kind: 'promotion', duration_days: 0, starts_at: 'x', ends_at: 'y', paused: true },
    'Service promotion\nStarts when the service is live again',
    'ترويج خدمة\nتبدأ عندما تعود الخدمة منشورة',
  ],
  [{ kind: 'promotion', ends_at: 'y', paused: true }, 'Service promotion', 'ترويج خدمة'],
])('what was paid for: %j', (paidFor, english, arabic) => {
  expect(plain(paidForText(paidFor, false))).toBe(english);
  expect(plain(paidForText(paidFor, true))).toBe(arabic);
});

test('a refund has neither a tip nor a fee, whatever it gives back', () => {
  const tip = { kind: 'tip', title: '', ref: '' } as const;
  const refund: Receipt = {
    ...payment,
    kind: 'refund',
    refund_of: 'RCP-0',
    tip_seller_amount: 9000,
    paid_for: tip,
  };
  expect(keys(refund)).toEqual(['number', 'date', 'name', 'email', 'for', 'method', 'refund_of']);
  expect(rowOf(refund, 'method')?.label).toBe('Returned to');
  expect(receiptTotals(refund, false).map(({ label }) => label)).toEqual([
    'Amount',
    'Total refunded',
  ]);
  expect(receiptFootnote(refund, false)).toContain('went back');
  expect(receiptFootnote({ ...payment, paid_for: tip }, false)).toContain('goes to the seller');
});

test('rows that the server can leave out', () => {
  expect(keys({ ...payment, method_en: '', method_ar: 'كي كارد' })).not.toContain('method');
  expect(rowOf(payment, 'method', true)?.value).toBe('Qi Card');
  const tipped = { ...payment, tip_seller_amount: 0, tip_platform_fee: 500 };
  expect(rowOf(tipped, 'tip_seller')).toMatchObject({
    label: 'Seller receives (after the platform fee of 500 IQD)',
    value: '0 IQD',
  });
  expect(rowOf({ ...tipped, tip_platform_fee: null }, 'tip_seller')?.label).toContain('no fee');
  expect(rowOf({ ...payment, date: 'soon' }, 'date')?.value).toBe('soon');
});

test('the shared text has every row, and no invisible marks', () => {
  const lines = receiptShareText(payment, false).split('\n');
  expect(lines[0]).toBe('Nuvel: Payment receipt');
  expect(lines).toEqual(expect.arrayContaining(['For: Service order (NVL-7)', 'تصميم شعار']));
  expect(lines.at(-2)).toBe('Total paid: 25,000 IQD');
  expect(lines.join('')).not.toMatch(/[\u2068\u2069]/);
  expect(receiptWebUrl('a/b c')).toMatch(/\/receipt\/a%2Fb%20c$/);
});
