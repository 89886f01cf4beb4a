import { Share } from 'react-native';
import { share } from './share';

test('a double tap opens one sheet; the next tap opens another', async () => {
  jest.useFakeTimers();
  const open = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  const both = Promise.all([share({ message: 'one' }), share({ message: 'one' })]);
  await jest.runAllTimersAsync();
  await both;
  expect(open).toHaveBeenCalledTimes(1);

  open.mockRejectedValueOnce(new Error('no sheet'));
  await expect(share({ message: 'two' })).rejects.toThrow('no sheet');
  void share({ message: 'three' });
  expect(open).toHaveBeenCalledTimes(3);
  await jest.runAllTimersAsync();
  jest.useRealTimers();
});
