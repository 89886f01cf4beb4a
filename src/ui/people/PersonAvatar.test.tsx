import { act, render, screen } from '@testing-library/react-native';
import { PersonAvatar } from './PersonAvatar';

test('a picture that does not load gives way to the whole file, then to the initial', async () => {
  await render(<PersonAvatar path="/uploads/avatars/sara.jpg" name="Sara" diameter={96} />);
  const picture = () => screen.root!.queryAll(({ type }) => type === 'Image')[0];
  expect(picture()!.props.source.uri).toMatch('sara_256.webp');
  await act(() => picture()!.props.onError());
  expect(picture()!.props.source.uri).toMatch('sara.jpg');
  await act(() => picture()!.props.onError());
  expect(picture()).toBeUndefined();
  // Who listens hears the name beside it.
  expect(screen.queryByText('S')).toBeNull();
  expect(screen.getByText('S', { includeHiddenElements: true })).toBeTruthy();
});
