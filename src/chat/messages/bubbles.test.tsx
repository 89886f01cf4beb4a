import { fireEvent, render, screen } from '@testing-library/react-native';
import { filesApi } from '@/core/api/filesApi';
import { useNavStore } from '@/core/navigation';
import { forgetSession } from '@/core/personalMemory';
import type { Message } from '@/core/records/messages';
import { openAddress } from '@/device/openAddress';
import { MessageBubble } from './MessageBubble';
import { SystemMessageBubble } from './SystemMessageBubble';

jest.mock('@/device/openAddress', () => ({ openAddress: jest.fn(async () => {}) }));
const askLink = jest.spyOn(filesApi, 'getAttachmentLink');

beforeEach(() => {
  void forgetSession();
  jest.mocked(openAddress).mockClear();
  askLink.mockReset();
  askLink.mockImplementation(async (name) => ({
    url: `https://nuvel.example/signed/${name}?s=1`,
    expires_in: 600,
  }));
});

const file = (filename: string, mime_type: string, url = `/uploads/attachments/${filename}`) => ({
  url,
  filename,
  mime_type,
  size_bytes: 2048,
});
const message = (changes: Partial<Message> = {}) =>
  ({
    id: 'm1',
    content: 'Hello',
    message_type: 'text',
    is_system: false,
    attachments: [],
    created_at: '2026-03-08T10:00:00Z',
    is_read: false,
    ...changes,
  }) as Message;

const buttons = () =>
  screen.queryAllByRole('button').map((button) => button.props.accessibilityHint);

test('only what the server has is marked as sent, and only what stands can be changed', async () => {
  const onLongPress = jest.fn();
  const draw = (changes: Partial<Message>) => (
    <MessageBubble isOwn writer="You" message={message(changes)} onLongPress={onLongPress} />
  );
  const view = await render(draw({ edited_at: '2026-03-08T10:01:00Z' }));
  expect(screen.getByRole('button', { name: 'You: Hello' })).toBeVisible();
  expect(screen.getByLabelText('Sent')).toBeVisible();
  expect(screen.getByText('(edited)')).toBeVisible();
  await fireEvent.press(screen.getByRole('button', { name: 'Message options' }));
  expect(onLongPress).toHaveBeenCalledTimes(1);

  await view.rerender(draw({ id: 'temp-1' }));
  expect(screen.queryByLabelText('Sent')).toBeNull();

  await view.rerender(draw({ is_removed: true, content: '', edited_at: '2026-03-08T10:01:00Z' }));
  expect(screen.getByText('This message was deleted.')).toBeVisible();
  expect(screen.queryByText('(edited)')).toBeNull();
  expect(buttons()).toEqual([]);
});

test('a picture that loads in neither form becomes a row that still opens the file', async () => {
  const picture = message({ content: '(attachment)', attachments: [file('a.png', 'image/png')] });
  await render(<MessageBubble isOwn={false} writer="Maryam" message={picture} />);
  const shown = () => screen.getByTestId('attachment-picture');
  await screen.findByRole('button', { name: 'Open photo a.png' });
  expect(screen.queryByText('(attachment)')).toBeNull();
  expect(shown().props.source.uri).toBe('https://nuvel.example/signed/a.png?s=1&v=t');
  await fireEvent(shown(), 'error');
  expect(shown().props.source.uri).toBe('https://nuvel.example/signed/a.png?s=1');
  await fireEvent(shown(), 'error');

  await fireEvent.press(screen.getByRole('link', { name: 'a.png' }));
  expect(openAddress).toHaveBeenCalledWith(expect.stringContaining('/signed/a.png'));
});

test('a file outside the site asks first', async () => {
  const outside = file('brief.pdf', 'application/pdf', 'https://bad.example/brief.pdf');
  await render(
    <MessageBubble isOwn={false} writer="Maryam" message={message({ attachments: [outside] })} />,
  );
  await fireEvent.press(screen.getByRole('link', { name: 'brief.pdf' }));
  expect(await screen.findByTestId('leave-app-host')).toHaveTextContent('bad.example');
  expect(openAddress).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByTestId('leave-app-open'));
  expect(openAddress).toHaveBeenCalledWith('https://bad.example/brief.pdf');
});

test('a message that could not be sent offers its two ways on', async () => {
  const failed = { onRetry: jest.fn(), onDiscard: jest.fn() };
  await render(
    <MessageBubble isOwn writer="You" message={message({ id: 'temp-1' })} failed={failed} />,
  );
  await fireEvent.press(screen.getByRole('button', { name: 'Failed. Tap to retry' }));
  await fireEvent.press(screen.getByRole('button', { name: 'Discard' }));
  expect(failed.onRetry).toHaveBeenCalledTimes(1);
  expect(failed.onDiscard).toHaveBeenCalledTimes(1);
});

test('an event leads its buyer into the order, and nobody else', async () => {
  const params = { order_id: 'o1', buyer_id: 'u1' };
  const event = message({
    attachments: [{ type: 'order_event', event: 'order_delivered', params }],
  });
  const view = await render(<SystemMessageBubble message={event} viewerId="seller" />);
  expect(screen.getByText('📦 The seller delivered the order')).toBeVisible();
  expect(screen.queryByRole('link')).toBeNull();
  await view.rerender(<SystemMessageBubble message={event} viewerId="u1" />);
  await fireEvent.press(screen.getByRole('link', { name: 'Review the delivery' }));
  expect(useNavStore.getState().stacks.orders).toEqual([{ kind: 'order_detail', id: 'o1' }]);
});

test.each<[content: string, first: object, shown: RegExp, reportable: boolean]>([
  ['x', { type: 'offplatform_reminder', prompted_by: 'u2' }, /aren't protected by escrow/, true],
  ['x', { type: 'nuvel_advice', kind: 'credentials' }, /never share a password/, false],
  ['As written', { type: 'nuvel_advice', kind: 'weather' }, /^As written$/, false],
  ['As written', { type: 'order_event', event: 'unheard_of' }, /^As written$/, false],
])('“%s” with %j', async (content, first, shown, reportable) => {
  const onReport = jest.fn();
  const attachments = [first] as Message['attachments'];
  await render(<SystemMessageBubble message={{ content, attachments }} onReport={onReport} />);
  expect(screen.getByText(shown)).toBeVisible();
  const report = screen.queryByRole('button', { name: 'Report an off-platform request' });
  expect(report !== null).toBe(reportable);
});
