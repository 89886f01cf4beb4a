import {
  clearanceDaysText,
  clearingDateLabel,
  formatIqd,
  formatSignedIqd,
  isValidIqdEntry,
  minimumPayoutText,
  minimumShortfallNote,
  netEarningsHint,
  parseIqdAmount,
  wholeAmounts,
} from './money';

test.each([
  [12500, '12,500 IQD', '١٢٬٥٠٠ د.ع'],
  [undefined, '0 IQD', '٠ د.ع'],
  [Number.NaN, '0 IQD', '٠ د.ع'],
])('amount %s', (amount, english, arabic) => {
  expect(formatIqd(amount, false)).toBe(english);
  expect(formatIqd(amount, true)).toBe(arabic);
});

test('a sign stays with its digits, apart from the currency', () => {
  expect(formatSignedIqd('+', 4500, false)).toBe('+4,500 IQD');
  expect(formatSignedIqd('-', 4500, true)).toBe('\u2066-٤٬٥٠٠\u2069 د.ع');
  expect(formatSignedIqd('', 4500, true)).toBe(formatIqd(4500, true));
});

test.each([
  ['10000', 10000, true],
  ['١٠٬٠٠٠ د.ع', 10000, true],
  ['۱۰۰۰۰', 10000, true],
  ['1.250.000', 1250000, true],
  ['-5,000 IQD', 5000, true],
  ['12.50', 1250, false],
  ['12.5 ', 125, false],
  ['١٢٫٥٠', 1250, false],
  ['12.50 IQD', 1250, false],
  ['50000,50', 5000050, false],
  ['٥٠٠٠٠٬٥', 500005, false],
  ['', null, false],
  ['IQD', null, false],
])('typed "%s"', (typed, amount, valid) => {
  expect(parseIqdAmount(typed)).toBe(amount);
  expect(isValidIqdEntry(typed)).toBe(valid);
});

test.each([
  ['', null],
  ['4999', null],
  ['5000', 'You receive 4,500 IQD after the 10% platform fee.'],
  // A fee of 500.5 is rounded up before it is taken off.
  ['5005', 'You receive 4,504 IQD after the 10% platform fee.'],
])('net earnings of a price typed as "%s"', (typed, hint) => {
  expect(netEarningsHint(typed, false)).toBe(hint);
});

test.each([
  [0, '0 days', '٠ يوماً'],
  [1, '1 day', 'يوم واحد'],
  [2, '2 days', 'يومين'],
  [10, '10 days', '١٠ أيام'],
  [11, '11 days', '١١ يوماً'],
])('clearance of %s days', (days, english, arabic) => {
  expect(clearanceDaysText(false, days)).toBe(english);
  expect(clearanceDaysText(true, days)).toBe(arabic);
});

test('payout minimum in both digits', () => {
  expect(minimumPayoutText(false)).toBe('10,000 IQD');
  expect(minimumPayoutText(true, 1234567.4)).toBe('١٬٢٣٤٬٥٦٧ د.ع');
});

test('card earnings clear by the calendar of Baghdad', () => {
  expect(clearingDateLabel('2026-03-04T20:59:00Z', false)).toBe('4 March');
  expect(clearingDateLabel('2026-03-04T21:00:00Z', false)).toBe('5 March');
  expect(clearingDateLabel('soon', false)).toBeNull();
});

test.each([
  ['enough', 10000, 0, null],
  [
    'short by part of a dinar',
    9999.7,
    0,
    'The minimum withdrawal is 10000. You need 1 more in earnings.',
  ],
  [
    'enough once cleared',
    4000,
    6000,
    'The minimum withdrawal is 10000. You will reach it once your card earnings clear.',
  ],
  [
    'short even then',
    4000,
    1000,
    'The minimum withdrawal is 10000. Even after clearing you need 5000 more.',
  ],
  [
    'a debt that earnings pay first',
    -80000,
    40000,
    'The minimum withdrawal is 10000. Even after clearing you need 50000 more.',
  ],
  ['below zero', -500, 0, 'The minimum withdrawal is 10000. You need 10000 more in earnings.'],
])('payout note: %s', (_what, available, clearing, note) => {
  expect(minimumShortfallNote(available, clearing, 10000, false, String)).toBe(note);
});

test('amounts stay whole', () => {
  expect(wholeAmounts('تدفع ١٠٬٠٠٠ د.ع من رصيدك')).toBe('تدفع ١٠٬٠٠٠\u00A0د.ع من رصيدك');
  expect(wholeAmounts('You pay 10,000 IQD.')).toBe('You pay 10,000\u00A0IQD.');
});
