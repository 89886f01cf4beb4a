import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { CoveredScreen } from './CoveredScreen';
import { PlacedScreen } from './PlacedScreen';

let total: number | null = null;
const Total = () => <Text>{total!.toFixed()}</Text>;

const pane = (covered: boolean) => (
  <CoveredScreen covered={covered}>
    <PlacedScreen tab="orders">
      <Total />
    </PlacedScreen>
  </CoveredScreen>
);

test('a screen that broke unseen is drawn anew when one comes back to it', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const { rerender } = await render(pane(true));
  const notice = 'This screen could not be shown';
  expect(screen.getByText(notice, { includeHiddenElements: true })).toBeTruthy();
  total = 6;
  await rerender(pane(false));
  expect(screen.getByText('6')).toBeTruthy();
});
