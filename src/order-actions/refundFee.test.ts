import type { RefundFeePreview } from '@/core/api/servicesApi';
import { type Party, refundFeeLine } from './refundFee';

const preview: RefundFeePreview = {
  applies: true,
  gateway_fee_iqd: 500,
  paid_iqd: 25_000,
  buyer: { refund_iqd: 24_500 },
};

test.each<[cause: Party, viewer: Party, amounts: string[]]>([
  ['seller', 'seller', ['500']],
  ['seller', 'buyer', ['25,000']],
  ['buyer', 'buyer', ['24,500', '500']],
  ['buyer', 'seller', ['24,500', '500']],
])('cancelled by the %s, told to the %s', (cause, viewer, amounts) => {
  expect(refundFeeLine(preview, cause, viewer, false)?.match(/\d[\d,]*/g)).toEqual(amounts);
});

test('Arabic sentences have Arabic digits', () => {
  expect(refundFeeLine(preview, 'seller', 'buyer', true)).toBe(
    'سيُعاد لك المبلغ كاملاً (٢٥٬٠٠٠ د.ع).',
  );
});

test('without a fee, or without amounts, nothing is said', () => {
  expect(refundFeeLine({ ...preview, applies: false }, 'buyer', 'buyer', false)).toBeNull();
  const { buyer: _buyer, ...partial } = preview;
  expect(refundFeeLine(partial as RefundFeePreview, 'buyer', 'seller', false)).toBeNull();
});
