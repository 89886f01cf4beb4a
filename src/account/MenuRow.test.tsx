import { render, screen } from '@testing-library/react-native';
import { MenuRow } from './MenuRow';

test('a row tells a screen reader all that it shows', async () => {
  await render(
    <MenuRow
      icon="bell"
      label="Notifications"
      count={150}
      badge="Off"
      subtitle="Turn them on"
      onPress={() => {}}
    />,
  );
  screen.getByRole('button', { name: 'Notifications. 150 unread. Off. Turn them on' });
  screen.getByText('99+');
});

test('a row with a state is a switch', async () => {
  await render(
    <MenuRow
      icon="eye"
      label="Online"
      count={0}
      switchChecked={false}
      disabled
      onPress={() => {}}
    />,
  );
  expect(screen.getByRole('switch', { name: 'Online' })).toBeDisabled();
  expect(screen.getByRole('switch')).not.toBeChecked();
});
