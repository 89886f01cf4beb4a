import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import type { UploadedFile } from '@/core/records/messages';
import type { Dispute } from '@/core/records/orders';
import type { Contract } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import type { Photo } from '@/device/photos';
import { DeliveryPhotoPicker } from './DeliveryPhotoPicker';
import { DisputeModal } from './DisputeModal';
import { DisputeSidesCard } from './DisputeSidesCard';
import { LeaveReviewModal } from './LeaveReviewModal';
import { useDeliveryPhotos } from './useDeliveryPhotos';

const mockPhotos: Photo[] = [];
jest.mock('@/device/photos', () => ({
  pickPhotos: async ({ limit }: { limit: number }) => ({
    kind: 'photos',
    photos: mockPhotos.slice(0, limit),
  }),
}));
const mockUpload = jest.fn<Promise<UploadedFile>, [Photo, string, undefined, AbortSignal]>();
jest.mock('@/core/api/messagesApi', () => ({
  messagesApi: {
    uploadAttachment: (...call: Parameters<typeof mockUpload>) => mockUpload(...call),
  },
}));

const CLIENT = 'buyer@nuvel.test';

const sandbox = testSandbox();
beforeEach(() => sandbox.reset());
afterEach(() => forgetSession());

const ask = <T,>(email: string, path: string) =>
  sandbox.control<T>('act', { email, method: 'GET', path });

/** One of the sample client's, with its milestones. */
async function contractIn(status: Contract['status']): Promise<Contract> {
  const { contracts } = await ask<{ contracts: Contract[] }>(CLIENT, '/contracts/my');
  const { id } = contracts.find((contract) => contract.status === status)!;
  return ask<Contract>(CLIENT, `/contracts/${id}`);
}

async function signIn(email: string): Promise<void> {
  await sandbox.signIn(email);
  useAuthStore.setState({ user: await ask<User>(email, '/auth/me') });
}
const emailOf = ({ freelancer }: Contract) =>
  `${freelancer?.username === 'ali_saadi' ? 'seller' : freelancer?.username}@nuvel.test`;

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const loseAnswerTo = (path: string) =>
  sandbox.control('answer', { method: 'POST', path, after: true, drop: true });

test('a contract is reviewed once as a whole, also when the answer is lost', async () => {
  const contract = await contractIn('completed');
  const path = `/reviews/contract/${contract.id}`;
  await signIn(emailOf(contract));
  await loseAnswerTo(path);
  const onSubmitted = jest.fn();
  await render(
    <LeaveReviewModal
      contractId={contract.id}
      side="selling"
      revieweeName="Sara"
      onClose={() => {}}
      onSubmitted={onSubmitted}
    />,
  );
  expect(screen.getByText('Rate the buyer')).toBeTruthy();
  await fireEvent.press(screen.getAllByRole('button', { name: '4 stars' })[0]!);
  await press('Submit review');
  await act(() => until(() => onSubmitted.mock.calls.length > 0));
  expect(onSubmitted).toHaveBeenCalledWith(
    expect.objectContaining({ rating: 4, visible_at: expect.any(String) }),
  );
  expect(await sandbox.calls(`POST ${path}`)).toHaveLength(1);
});

const COMPLAINT = 'Half of the texts that we agreed on are missing.';
const ANSWER = 'All of the texts are in the second file of the delivery.';

test('a milestone is disputed by one side and answered by the other', async () => {
  const contract = await contractIn('active');
  const milestone = contract.milestones!.find(({ status }) => status === 'submitted')!;
  const path = `/disputes/milestones/${milestone.id}`;
  await signIn(CLIENT);
  await loseAnswerTo(path);
  const onSubmitted = jest.fn();
  const sheet = await render(
    <DisputeModal
      milestoneId={milestone.id}
      milestoneTitle={milestone.title}
      myRole="client"
      otherPartyName="Zahraa"
      onClose={() => {}}
      onSubmitted={onSubmitted}
    />,
  );
  await fireEvent.press(screen.getByRole('radio', { name: 'Communication' }));
  expect(screen.getByText(/^The other party is unresponsive/)).toBeTruthy();
  await fireEvent.changeText(screen.getByLabelText('Explain what happened'), COMPLAINT);
  await press('Open a dispute');
  await act(() => until(() => onSubmitted.mock.calls.length > 0));
  await sheet.unmount();
  const [sent, ...again] = await sandbox.calls(`POST ${path}`);
  expect(again).toHaveLength(0);
  expect(sent!.body).toEqual({ reason: 'communication', description: COMPLAINT });

  await signIn(emailOf(contract));
  await render(<DisputeSidesCard milestoneId={milestone.id} myRole="freelancer" />);
  await fireEvent.changeText(await screen.findByLabelText('Your answer to the dispute'), ANSWER);
  await press('Send answer');
  expect(await screen.findByText(ANSWER)).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'Send answer' })).toBeNull();
  const dispute = await ask<Dispute>(CLIENT, path);
  expect(dispute.respondent_statement).toBe(ANSWER);
});

test('who is second to open a dispute keeps what they wrote, as nobody has got it', async () => {
  const contract = await contractIn('active');
  const { id, title } = contract.milestones!.find(({ status }) => status === 'submitted')!;
  await signIn(CLIENT);
  const onSubmitted = jest.fn();
  const sheet = await render(
    <DisputeModal
      milestoneId={id}
      milestoneTitle={title}
      myRole="client"
      otherPartyName="Zahraa"
      onClose={() => {}}
      onSubmitted={onSubmitted}
    />,
  );
  await fireEvent.press(screen.getByRole('radio', { name: 'Communication' }));
  const field = screen.getByLabelText('Explain what happened');
  await fireEvent.changeText(field, COMPLAINT);
  await sandbox.control('act', {
    email: emailOf(contract),
    method: 'POST',
    path: `/disputes/milestones/${id}`,
    body: { reason: 'other', description: ANSWER },
  });
  await press('Open a dispute');
  expect(await screen.findByText('A dispute was opened on the milestone.')).toBeTruthy();
  expect(field.props.value).toBe(COMPLAINT);
  expect(onSubmitted).not.toHaveBeenCalled();

  // It is their answer now.
  await sheet.unmount();
  await render(<DisputeSidesCard milestoneId={id} myRole="client" />);
  await screen.findByDisplayValue(COMPLAINT);
  await press('Send answer');
  expect(await screen.findByText(COMPLAINT)).toBeTruthy();
});

function Photos({ onProblem }: { onProblem: (problem: string | null) => void }) {
  const [photos, setPhotos] = useState<UploadedFile[]>([]);
  const uploads = useDeliveryPhotos({
    keptAs: 'delivery',
    stagedCount: photos.length,
    maxFiles: 4,
    onUploaded: (photo) => setPhotos((held) => [...held, photo]),
    onProblem,
  });
  const remove = (url: string) => setPhotos((held) => held.filter((photo) => photo.url !== url));
  return <DeliveryPhotoPicker uploads={uploads} photos={photos} onRemove={remove} />;
}

test('photos go up one by one, in their order; one that is too large is left out, and one that fails waits', async () => {
  const photo = (fileName: string, size = 1): Photo => ({ uri: fileName, fileName, size });
  mockPhotos.push(
    photo('front.png'),
    photo('huge.png', 11 * 1024 * 1024),
    photo('broken.png'),
    photo('back.png'),
    photo('one-too-many.png'),
  );
  let underWay = 0;
  mockUpload.mockImplementation(async ({ fileName = '' }) => {
    underWay += 1;
    expect(underWay).toBe(1);
    await Promise.resolve();
    underWay -= 1;
    if (fileName === 'broken.png') throw new Error('lost');
    return { url: `/${fileName}`, filename: fileName, mime_type: 'image/png', size_bytes: 1 };
  });
  const onProblem = jest.fn();
  await render(<Photos onProblem={onProblem} />);
  await press('Add photos');
  expect(await screen.findByText('back.png')).toBeTruthy();
  expect(mockUpload.mock.calls.map(([{ fileName }]) => fileName)).toEqual([
    'front.png',
    'broken.png',
    'back.png',
  ]);
  expect(screen.getByRole('button', { name: 'Retry broken.png' })).toBeTruthy();
  expect(onProblem.mock.lastCall).toEqual([expect.stringContaining('larger than 10 MB')]);
  await press('Remove front.png');
  expect(screen.queryByText('front.png')).toBeNull();
});
