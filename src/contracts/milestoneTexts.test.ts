import { lateCancelWhy, overdueText, revisionsLeftText } from './milestoneTexts';

jest.mock('@/device/direction', () => ({ isRtl: true }));

it.each([
  [1, 'متأخرة يوماً واحداً عن موعد التسليم'],
  [2, 'متأخرة يومين عن موعد التسليم'],
  [5, 'متأخرة ٥ أيام عن موعد التسليم'],
  [12, 'متأخرة ١٢ يوم عن موعد التسليم'],
])('%i days late: %s', (days, words) => {
  expect(overdueText(days)).toBe(words);
});

it.each([
  [-1, 'لا طلبات تعديل متبقية'],
  [1, 'بقي طلب تعديل واحد'],
  [2, 'بقي طلبا تعديل'],
  [10, 'بقيت ١٠ طلبات تعديل'],
  [11, 'بقي ١١ طلب تعديل'],
])('%i revisions left: %s', (count, words) => {
  expect(revisionsLeftText(count)).toBe(words);
});

it('says why a late milestone can not be cancelled yet, with the day in Baghdad', () => {
  const none = { late_cancel_reason: null, late_cancel_available_at: null };
  expect(lateCancelWhy(none)).toBe('يُتاح بعد ٧ أيام من موعد التسليم، إن لم يُسلَّم شيء.');
  // Ten in the evening in UTC is the next day there.
  const dated = { ...none, late_cancel_available_at: '2027-03-14T22:00:00Z' };
  expect(lateCancelWhy(dated)).toMatch(/، أي ١٥ .*٢٠٢٧، إن/);
  expect(lateCancelWhy({ ...dated, late_cancel_reason: 'frozen' })).toBe('العقد قيد مراجعة نوفيل.');
});
