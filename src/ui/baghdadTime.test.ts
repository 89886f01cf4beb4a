import { arDays, baghdadDateTime, enDays } from './baghdadTime';

test.each([
  ['2026-03-31T22:30:00Z', '١ نيسان، ٠١:٣٠', '1 Apr, 01:30'],
  ['2026-12-31T21:00:00Z', '١ كانون الثاني، ٠٠:٠٠', '1 Jan, 00:00'],
  ['2026-06-05T09:05:00Z', '٥ حزيران، ١٢:٠٥', '5 Jun, 12:05'],
  ['no time', '', ''],
  [null, '', ''],
])('%s is a day and an hour of Baghdad', (time, ar, en) => {
  expect([baghdadDateTime(time, true), baghdadDateTime(time, false)]).toEqual([ar, en]);
});

test.each([
  [0, '٠ يوماً', '0 days'],
  [1, 'يوم واحد', '1 day'],
  [2, 'يومان', '2 days'],
  [10, '١٠ أيام', '10 days'],
  [11, '١١ يوماً', '11 days'],
])('%d days are counted', (days, ar, en) => {
  expect([arDays(days), enDays(days)]).toEqual([ar, en]);
});
