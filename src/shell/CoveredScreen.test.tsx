import { fireEvent, render, screen } from '@testing-library/react-native';
import { Pressable } from 'react-native';
import { CoveredScreen } from './CoveredScreen';

test.each([
  [false, 1],
  [true, 0],
])('a finger reaches what is in sight only: covered %s', async (covered, presses) => {
  const onPress = jest.fn();
  await render(
    <CoveredScreen covered={covered}>
      <Pressable testID="button" onPress={onPress} />
    </CoveredScreen>,
  );
  await fireEvent.press(screen.getByTestId('button', { includeHiddenElements: true }));
  expect(onPress).toHaveBeenCalledTimes(presses);
});
