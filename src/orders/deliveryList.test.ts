import { deliveryFileLabel, sortDeliveriesNewestFirst } from './deliveryList';

test('the newest revision comes first, whatever the dates say', () => {
  const row = (revision_number: number, created_at: string) => ({ revision_number, created_at });
  const [first, again, second, unreadable] = [
    row(0, '2026-05-09'),
    row(1, '2026-05-03'),
    row(1, '2026-05-04'),
    row(0, 'soon'),
  ];
  expect(sortDeliveriesNewestFirst([first, unreadable, again, second])).toEqual([
    second,
    again,
    first,
    unreadable,
  ]);
});

test.each([
  ['/uploads/attachments/final%20logo.pdf?v=2', 'final logo.pdf'],
  ['https://drive.example/folder/work/', 'work'],
  ['https://', 'https://'],
  ['/files/100%.zip', '100%.zip'],
])('%s is shown as %s', (url, label) => {
  expect(deliveryFileLabel(url)).toBe(label);
});
