import { fireEvent, render, screen } from '@testing-library/react-native';
import { useScreenReader } from '@/device/screenReader';
import { Button } from './Button';
import { Input } from './Input';

jest.mock('@/device/screenReader', () => ({ useScreenReader: jest.fn(() => false) }));
const reader = jest.mocked(useScreenReader);

test('a loading button keeps its caption, reports busy and takes no press', async () => {
  const onPress = jest.fn();
  const view = await render(<Button label="Pay" loading onPress={onPress} />);
  const button = screen.getByRole('button', { name: 'Pay' });
  expect(button).toBeDisabled();
  expect(button).toBeBusy();
  await fireEvent.press(button);
  expect(onPress).not.toHaveBeenCalled();

  await view.rerender(<Button label="Pay" onPress={onPress} />);
  await fireEvent.press(screen.getByRole('button', { name: 'Pay' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('an error takes the place of the hint until it is gone', async () => {
  const view = await render(
    <Input label="Name" required helperText="As others see it" errorText="Too short" />,
  );
  expect(screen.getByText('Name *')).toBeVisible();
  expect(screen.getByRole('alert')).toHaveTextContent('Too short');
  expect(screen.queryByText('As others see it')).toBeNull();
  await view.rerender(<Input label="Name" helperText="As others see it" errorText="" />);
  expect(screen.getByText('As others see it')).toBeVisible();
});

test('who listens hears an example as a hint, not as what is typed', async () => {
  reader.mockReturnValue(true);
  const field = () => screen.getByLabelText('Price');
  const view = await render(<Input label="Price" placeholder="e.g. 15000" value="" />);
  expect(field()).not.toHaveProp('placeholder');
  expect(field()).toHaveProp('accessibilityHint', 'e.g. 15000');
  await view.rerender(<Input label="Price" placeholder="e.g. 15000" value="20000" />);
  expect(field()).not.toHaveProp('placeholder');
  expect(field()).toHaveProp('accessibilityHint', 'Price');
  reader.mockReturnValue(false);
  await view.rerender(<Input label="Price" placeholder="e.g. 15000" value="" />);
  expect(field()).toHaveProp('placeholder', 'e.g. 15000');
});

test('a password is hidden until its toggle is pressed', async () => {
  await render(<Input label="Password" secureTextEntry value="secret" />);
  const field = screen.getByLabelText('Password');
  expect(field).toHaveProp('secureTextEntry', true);
  await fireEvent.press(screen.getByRole('button', { name: 'Show password' }));
  expect(field).toHaveProp('secureTextEntry', false);
  expect(screen.getByRole('button', { name: 'Hide password' })).toBeVisible();
});
