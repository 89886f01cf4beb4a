import { fireEvent, render, screen } from '@testing-library/react-native';
import type { UploadView } from '@/files/uploadQueue';
import { MessageInput, type MessageInputProps } from './MessageInput';

const draw = (props: Partial<MessageInputProps> = {}) => (
  <MessageInput
    value=""
    onChangeText={() => {}}
    onSubmit={() => {}}
    submitting={false}
    {...props}
  />
);
const upload = (status: UploadView['status']): UploadView[] => [
  { id: 'u1', name: 'a.pdf', size: 1, progress: 0, status },
];
const STAGED = [{ id: 'f1', label: 'b.pdf' }];

test.each<[Partial<MessageInputProps>, boolean]>([
  [{ value: ' \n' }, false],
  [{ value: 'Hi' }, true],
  [{ pendingAttachments: STAGED }, true],
  [{ value: 'Hi', submitting: true }, false],
  [{ value: 'Hi', uploads: upload('queued') }, false],
  [{ value: 'Hi', uploads: upload('failed') }, true],
  [{ uploads: upload('failed') }, false],
  [{ value: 'Hi', disabledBanner: 'Locked' }, false],
])('with %j it can be sent: %s', async (props, expected) => {
  const onSubmit = jest.fn();
  await render(draw({ ...props, onSubmit }));
  await fireEvent.press(screen.getByRole('button', { name: 'Send' }));
  expect(onSubmit).toHaveBeenCalledTimes(expected ? 1 : 0);
});

test('a banner covers the error, the field and an open sheet of options', async () => {
  const onAttachPress = jest.fn();
  const view = await render(draw({ onAttachPress, error: 'Refused' }));
  expect(screen.getByText('Refused')).toBeVisible();
  await fireEvent.press(screen.getByRole('button', { name: 'Attach and message options' }));
  expect(await screen.findByRole('button', { name: 'Attach a photo or file' })).toBeVisible();
  expect(screen.queryByRole('button', { name: 'Send custom offer' })).toBeNull();

  await view.rerender(draw({ onAttachPress, error: 'Refused', disabledBanner: 'Locked' }));
  expect(screen.getByText('Locked')).toBeVisible();
  expect(screen.queryByText('Refused')).toBeNull();
  expect(screen.queryByRole('button', { name: 'Attach a photo or file' })).toBeNull();
  const field = screen.getByLabelText('Message text');
  expect(field).toHaveProp('editable', false);
  expect(field).toHaveProp('placeholder', 'Unavailable');
});

test('the counter shows near the end of the room, and no options button without options', async () => {
  const view = await render(draw({ value: 'x'.repeat(4500) }));
  expect(screen.queryByText(/5,000/)).toBeNull();
  expect(screen.queryByRole('button', { name: 'Attach and message options' })).toBeNull();
  await view.rerender(draw({ value: 'x'.repeat(4501) }));
  expect(screen.getByText(/4,501 \/ 5,000/)).toBeVisible();
});
