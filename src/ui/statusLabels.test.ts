import {
  contractStatusLabel,
  customOfferStatusLabel,
  milestoneStatusLabel,
  orderStatusLabel,
  proposalStatusLabel,
  transactionStatusLabel,
} from './statusLabels';

test.each([
  ['order', orderStatusLabel, 'pending', 'Pending payment', 'بانتظار الدفع'],
  ['contract', contractStatusLabel, 'pending', 'Pending', 'قيد الانتظار'],
  ['milestone', milestoneStatusLabel, 'pending', 'Pending', 'بانتظار البدء'],
  ['order', orderStatusLabel, 'completed', 'Completed', 'مكتمل'],
  ['transaction', transactionStatusLabel, 'completed', 'Completed', 'مكتملة'],
  ['proposal', proposalStatusLabel, 'declined', '—', '—'],
  ['custom offer', customOfferStatusLabel, 'rejected', '—', '—'],
  ['order', orderStatusLabel, 'PENDING', '—', '—'],
  ['order', orderStatusLabel, undefined, '—', '—'],
  ['order', orderStatusLabel, 'toString', '—', '—'],
])('%s status %#: %s', (_record, lookup, status, english, arabic) => {
  expect(lookup(status, false)).toBe(english);
  expect(lookup(status, true)).toBe(arabic);
});
