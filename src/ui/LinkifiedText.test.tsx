import { fireEvent, render, screen } from '@testing-library/react-native';
import { LinkifiedText } from './LinkifiedText';

const mockOpenUrl = jest.fn();
jest.mock('@/core/openUrl', () => ({ openUrl: (url: string) => mockOpenUrl(url) }));
jest.mock('@/core/session/authStore', () => ({ useAuthStore: {} }));

const BAIT = 'https://bad.example/@bank.example';

test('an outside link opens only after a question that names its real host', async () => {
  await render(<LinkifiedText text={`Pay at ${BAIT}!`} />);

  await fireEvent.press(screen.getByRole('link', { name: BAIT }));
  expect(screen.getByTestId('leave-app-host')).toHaveTextContent('bad.example');
  await fireEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  expect(screen.queryByTestId('leave-app-host')).toBeNull();
  expect(mockOpenUrl).not.toHaveBeenCalled();

  await fireEvent.press(screen.getByRole('link', { name: BAIT }));
  await fireEvent.press(screen.getByRole('button', { name: 'Open' }));
  expect(mockOpenUrl.mock.calls).toEqual([[BAIT]]);
});

test('a caller may deal with the tap itself', async () => {
  const onLinkPress = jest.fn(() => true);
  await render(<LinkifiedText text={BAIT} onLinkPress={onLinkPress} />);
  await fireEvent.press(screen.getByRole('link'));
  expect(onLinkPress).toHaveBeenCalledWith(BAIT);
  expect(screen.queryByTestId('leave-app-host')).toBeNull();
});
