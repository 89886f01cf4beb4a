import { render, screen, userEvent } from '@testing-library/react-native';
import { Pressable } from 'react-native';
import { CardActionBar } from './CardActionBar';

test('while an action runs only the primary button works, and no press reaches the card', async () => {
  const pressed: string[] = [];
  const action = (label: string) => ({ label, onPress: () => pressed.push(label) });
  const card = (busy: boolean) => (
    <Pressable onPress={() => pressed.push('card')}>
      <CardActionBar
        about="Logo"
        primary={action('Edit')}
        secondary={action('Pause')}
        more={[{ ...action('Delete'), hint: 'For good' }]}
        busy={busy}
      />
    </Pressable>
  );
  const user = userEvent.setup();
  await render(card(true));
  for (const name of ['Edit', 'Pause', 'More']) {
    await user.press(screen.getByRole('button', { name }));
  }
  expect(pressed).toEqual(['Edit']);

  await screen.rerender(card(false));
  await user.press(screen.getByRole('button', { name: 'More' }));
  await user.press(screen.getByRole('button', { name: 'Delete. For good' }));
  expect(pressed).toEqual(['Edit', 'Delete']);
  expect(screen.queryByRole('button', { name: 'Delete. For good' })).toBeNull();
});

test('a card without actions has no bar', async () => {
  await render(<CardActionBar about="Logo" />);
  expect(screen.queryByTestId('card-actions')).toBeNull();
});
