import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { startTestSandbox, type TestSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import { storableForms } from '@/shell/state/keptForms';
import { RevisionRequestModal } from './RevisionRequestModal';

const NOTE = 'اجعل الخط أعرض من فضلك';

let sandbox: TestSandbox;
beforeAll(async () => {
  sandbox = await startTestSandbox();
  await sandbox.reset();
  await sandbox.signIn('buyer@nuvel.test');
});
afterAll(async () => {
  await forgetSession();
  await sandbox.close();
});

test('a note that was sent can be seen again, but does not wait on the device for the next delivery', async () => {
  const orders = await servicesApi.listMyOrdersAsBuyer();
  const order = orders.find(({ status }) => status === 'delivered')!;
  await sandbox.control('set', {
    path: `orders/${order.id}`,
    patch: { revisions_remaining: 1 },
  });
  const onClose = jest.fn();
  const open = () => render(<RevisionRequestModal order={order} onClose={onClose} />);
  const field = () => screen.getByLabelText('What should the seller change?');

  const sheet = await open();
  await fireEvent.changeText(field(), NOTE);
  expect(storableForms()).toHaveLength(1);
  await fireEvent.press(screen.getByRole('button', { name: 'Send revision request' }));
  await until(async () => {
    await act(async () => {});
    return onClose.mock.calls.length > 0;
  });
  expect(storableForms()).toEqual([]);
  await sheet.unmount();
  await open();
  expect(field().props.value).toBe(NOTE);
});
