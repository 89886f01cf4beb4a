import { dateFormat } from './dates';

const time = dateFormat({ hour: 'numeric', minute: '2-digit', hour12: true });

test('a time is never torn from its half of the day', () => {
  expect(time('2027-01-02T06:11:00', true)).toBe('٦:١١\u00A0ص');
  expect(time('2027-01-02T18:11:00', false)).toBe('6:11\u00A0PM');
  expect(time('soon')).toBe('');
});
