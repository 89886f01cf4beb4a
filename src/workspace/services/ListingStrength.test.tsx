import { render, screen, userEvent } from '@testing-library/react-native';
import type { ListingStrengthReport } from '@/core/records/services';
import { ListingStrength } from './ListingStrength';
import { clampScore, strengthTone } from './listingStrengthRules';

test.each<[unknown, number, string]>([
  [79.5, 80, 'success'],
  [79.4, 79, 'warning'],
  [39.5, 40, 'warning'],
  [39.4, 39, 'danger'],
  [-3, 0, 'danger'],
  [140, 100, 'success'],
  ['90', 0, 'danger'],
  [Number.NaN, 0, 'danger'],
  [null, 0, 'danger'],
])('a score of %p shows as %d in %s', (score, shown, tone) => {
  expect([clampScore(score), strengthTone(clampScore(score))]).toEqual([shown, tone]);
});

const report = (done: boolean): ListingStrengthReport => ({
  score: 60,
  items: [
    { key: 'images', done, ar: 'أضف صوراً', en: 'Add pictures' },
    { key: 'tags', done: true, ar: 'أضف كلمات', en: 'Add tags' },
  ],
});

test('only what is still open unfolds, and a missing report leaves the last one', async () => {
  const user = userEvent.setup();
  await render(<ListingStrength strength={report(false)} onImprove={jest.fn()} />);
  expect(screen.getByText('Improve')).toBeTruthy();
  await user.press(screen.getByRole('button', { name: /^Listing strength/ }));
  expect(screen.getByText('Add pictures')).toBeTruthy();
  expect(screen.queryByText('Add tags')).toBeNull();

  await screen.rerender(<ListingStrength strength={undefined} />);
  expect(screen.getByText('Add pictures')).toBeTruthy();
  await screen.rerender(<ListingStrength strength={report(true)} onImprove={jest.fn()} />);
  expect(screen.queryByText('Improve')).toBeNull();
  expect(screen.getByRole('button', { name: /^Listing strength/ })).toBeDisabled();
  await screen.rerender(<ListingStrength strength={null} />);
  expect(screen.queryByRole('button')).toBeNull();
});
