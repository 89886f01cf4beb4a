import { act, renderHook } from '@testing-library/react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { testSandbox, until } from '@/core/api/testSandbox';
import { idFor } from '../../../sandbox/world';
import { useFirstMessage } from './useFirstMessage';

jest.mock('@/core/api/bootWindow', () => ({ deferMsFor: () => 0 }));

const sandbox = testSandbox();
beforeAll(() => sandbox.signIn('buyer@nuvel.test'));

const untilDrawn = (holds: () => boolean) =>
  until(async () => {
    await act(() => new Promise((done) => setTimeout(done, 100)));
    return holds();
  });

test('a message that turns out to have arrived leads to its conversation', async () => {
  const service = await servicesApi.getBySlug('old-photo-restoration');
  const sheet = {
    // Asks for no allowance.
    visible: false,
    recipientId: service.freelancer?.id ?? '',
    context: { serviceId: idFor('services/old-photo-restoration') },
    onClose: jest.fn(),
    onSent: jest.fn(),
  };
  const { result } = await renderHook(() => useFirstMessage(sheet));
  await act(() => result.current.change('How many days?'));
  const path = '/messages/conversations';
  await sandbox.control('answer', { method: 'POST', path, after: true, drop: true, times: 1 });
  await sandbox.control('answer', { method: 'GET', path, hold: true, times: 1 });
  await act(async () => result.current.send());
  await untilDrawn(() => result.current.error !== null);
  expect(sheet.onSent).not.toHaveBeenCalled();

  await act(async () => {
    await sandbox.control('release', {});
    await until(() => sheet.onSent.mock.calls.length + sheet.onClose.mock.calls.length > 0);
  });
  expect(sheet.onSent).toHaveBeenCalledWith(expect.any(String));
  expect(sheet.onClose).not.toHaveBeenCalled();
});
