import { openOnce } from './openOnce';

test('a double tap opens an address once; a failed or later press tries again', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1_000_000);
  const open = jest.fn(async () => {});
  await Promise.all([openOnce('a', open), openOnce('a', open)]);
  await openOnce('a', open);
  expect(open).toHaveBeenCalledTimes(1);
  await openOnce('b', open);
  expect(open).toHaveBeenCalledTimes(2);

  const failing = jest.fn(async () => {
    throw new Error('Nothing took it');
  });
  await expect(openOnce('c', failing)).rejects.toThrow();
  await openOnce('c', open);
  now.mockReturnValue(1_001_000);
  await openOnce('c', open);
  expect(open).toHaveBeenCalledTimes(4);
});
