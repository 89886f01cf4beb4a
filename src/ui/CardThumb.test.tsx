import { fireEvent, render, screen } from '@testing-library/react-native';
import { CardThumb } from './CardThumb';

const shown = () =>
  screen
    .getByTestId('thumb')
    .queryAll((node) => node.type === 'Image')
    .at(-1);

test('a card walks its pictures and gives up once, after the last', async () => {
  const onError = jest.fn();
  const thumb = (sources: string[]) => (
    <CardThumb sources={sources} backdropSources={['b']} onError={onError} testID="thumb" />
  );
  await render(thumb(['one', 'two']));
  expect(shown()?.props.source).toEqual({ uri: 'one' });
  await fireEvent(shown()!, 'error');
  expect(shown()?.props.source).toEqual({ uri: 'two' });
  expect(onError).not.toHaveBeenCalled();
  await fireEvent(shown()!, 'error');
  expect(onError).toHaveBeenCalledTimes(1);

  await screen.rerender(thumb(['three', 'two']));
  expect(shown()?.props.source).toEqual({ uri: 'three' });
});
