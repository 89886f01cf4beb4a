import { fireEvent, render, screen } from '@testing-library/react-native';
import { type OptionRow, OptionsSheet } from './OptionsSheet';

test('an option runs once the sheet was told to close; one that is not available never', async () => {
  const calls: string[] = [];
  const row = (key: string, more?: Partial<OptionRow>): OptionRow => ({
    key,
    label: key,
    icon: 'info',
    onPress: () => calls.push(key),
    ...more,
  });
  await render(
    <OptionsSheet
      visible
      onClose={() => calls.push('close')}
      title="Options"
      rows={[
        row('free', { detail: 'Takes a minute', reasonTestID: 'why-free' }),
        row('taken', { disabled: true, reason: 'Asked already', detail: 'Takes a day' }),
        row('running', { busy: true }),
      ]}
    />,
  );
  await fireEvent.press(screen.getByRole('button', { name: 'taken' }));
  await fireEvent.press(screen.getByRole('button', { name: 'running' }));
  expect(calls).toEqual([]);
  expect(screen.getByText('Asked already')).toBeOnTheScreen();
  expect(screen.queryByText('Takes a day')).toBeNull();
  expect(screen.queryByTestId('why-free')).toBeNull();

  await fireEvent.press(screen.getByRole('button', { name: 'free' }));
  expect(calls[0]).toBe('close');
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(calls).toEqual(['close', 'free']);
});
