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

test('only a picture of another shape than its box gets a blurred copy behind it', async () => {
  const load = async (width: number, height: number) => {
    await render(<CardThumb sources={['one']} backdropSources={['b']} testID="thumb" />);
    await fireEvent(shown()!, 'load', { nativeEvent: { source: { width, height } } });
    await fireEvent(screen.getByTestId('thumb'), 'layout', {
      nativeEvent: { layout: { x: 0, y: 0, width: 360, height: 270 } },
    });
    return screen.queryByTestId('thumb-backdrop', { includeHiddenElements: true })?.props.source;
  };
  expect(await load(720, 541)).toBeUndefined();
  expect(await load(500, 500)).toEqual({ uri: 'b' });
});
