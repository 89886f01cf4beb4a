import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { notePaymentBegun, openPayments } from '@/checkout/begunPayments';
import { useGatewayCheckout } from '@/checkout/gatewayCheckout';
import { testSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import type { Contract, Milestone } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import { ContractDetailScreen } from './ContractDetailScreen';
import { reloadContract } from './contractRead';

const mockAlert = jest.fn<void, [{ title: string; buttons?: { onPress?: () => void }[] }]>();
jest.mock('@/device/alerts', () => ({
  alert: (shown: Parameters<typeof mockAlert>[0]) => mockAlert(shown),
}));

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';
const PAGE = 'https://pay.example/1';

const sandbox = testSandbox();
beforeEach(() => {
  mockAlert.mockClear();
  return sandbox.reset();
});
afterEach(() => forgetSession());

const as = <T,>(email: string, method: string, path: string, body?: object) =>
  sandbox.control<T>('act', { email, method, path, body });

/** The one with something in every state. */
async function busyContract(): Promise<Contract> {
  const { contracts } = await as<{ contracts: Contract[] }>(SELLER, 'GET', '/contracts/my');
  const { id } = contracts.find(({ milestone_count: count = 0 }) => count > 5)!;
  return as<Contract>(BUYER, 'GET', `/contracts/${id}`);
}

async function openAs(email: string, { id }: Contract) {
  await sandbox.signIn(email);
  useAuthStore.setState({ user: await as<User>(email, 'GET', '/auth/me') });
  await render(<ContractDetailScreen id={id} />);
  await screen.findByText('Extra work');
}

const card = (number: number) => within(screen.getByTestId(`milestone-${number}`));
const stateOf = ({ milestones }: Contract, fits: (one: Milestone) => boolean) =>
  milestones!.find(fits)!;
const confirm = () => act(async () => mockAlert.mock.lastCall![0].buttons![1]!.onPress!());

test('each side reads whose move it is, and is offered only its own', async () => {
  const contract = await busyContract();
  await openAs(BUYER, contract);
  expect(screen.getByText(/^Review the delivery before .*, or the money goes to/)).toBeTruthy();
  expect(screen.queryByText(/^Answer the dispute before/)).toBeNull();
  expect(card(2).getByText('3 revisions left')).toBeTruthy();
  expect(card(2).getByText(/^Auto-approves by/)).toBeTruthy();
  expect(card(4).getByText('9 days overdue')).toBeTruthy();
  expect(card(4).getByText(/^Another paid milestone is being worked on/)).toBeTruthy();
  expect(card(5).getByText('Escrow funded. Waiting for the seller to start')).toBeTruthy();
  expect(card(5).queryAllByRole('button')).toHaveLength(0);
  expect(
    card(6)
      .getAllByRole('button')
      .map((one) => one.props.accessibilityLabel),
  ).toEqual(['Pay for this milestone · 75,000 IQD', 'Cancel payment attempt']);
});

test('whoever has to answer a dispute reads at the head until when, until they have answered', async () => {
  const contract = await busyContract();
  const { id } = stateOf(contract, (one) => one.escrow_status === 'disputed');
  await openAs(SELLER, contract);
  expect(await screen.findByText(/^Answer the dispute before .*, or it may be/)).toBeTruthy();
  const dispute = await as<{ id: string }>(SELLER, 'GET', `/disputes/milestones/${id}`);
  const statement = 'The build is on your phone since Monday, with all that we agreed on.';
  await as(SELLER, 'POST', `/disputes/${dispute.id}/response`, { statement, evidence_files: [] });
  await act(async () => reloadContract(contract.id));
  await waitFor(() => expect(screen.queryByText(/^Answer the dispute before/)).toBeNull());
});

test('where nothing of the total is left, a new milestone comes on top of it', async () => {
  const contract = await busyContract();
  const milestones = contract.milestones!.filter((one) => one.escrow_status === 'released');
  const total_amount = milestones.reduce((sum, { amount }) => sum + amount, 0);
  await sandbox.control('set', {
    path: `contracts/${contract.id}`,
    patch: { milestones, total_amount },
  });
  await openAs(BUYER, contract);
  await fireEvent.press(screen.getByRole('button', { name: '＋ Add milestone' }));
  expect(mockAlert.mock.lastCall![0].title).toBe('The whole contract value is assigned');
  await confirm();
  expect(screen.getByRole('button', { name: 'Add milestone' })).toBeTruthy();
  expect(screen.getByLabelText('Amount (IQD)')).toBeTruthy();
});

test('nothing is promised by itself while the staff look at the contract', async () => {
  const contract = await busyContract();
  const blocked_reason = { ar: 'موقوفة', en: 'On hold for now' };
  await sandbox.control('set', {
    path: `contracts/${contract.id}`,
    patch: {
      frozen_at: contract.started_at,
      milestones: contract.milestones!.map((one) => ({ ...one, blocked_reason })),
    },
  });
  await openAs(BUYER, contract);
  expect(card(2).queryByText(/^Auto-approves by/)).toBeNull();
  expect(screen.getByText('The delivery waits for your review')).toBeTruthy();
  // The server's reason stands there whether or not there are buttons.
  expect(card(2).getByText('On hold for now')).toBeTruthy();
  expect(card(2).getByRole('button', { name: 'Review work' })).toBeTruthy();
});

test('a payment attempt that is dropped when its money arrives: the card tells that it is paid', async () => {
  const contract = await busyContract();
  const { id, pending_escrow_id } = stateOf(contract, (one) => one.pending_escrow_id !== null);
  await openAs(BUYER, contract);
  await fireEvent.press(card(6).getByRole('button', { name: 'Cancel payment attempt' }));
  const booked_from = new Date(Date.now() + 60_000).toISOString();
  await sandbox.control('set', { path: `payments/${pending_escrow_id}`, patch: { booked_from } });
  await confirm();
  await act(() => until(() => mockAlert.mock.calls.length > 1));
  expect(mockAlert.mock.lastCall![0]).toMatchObject({
    title: 'Could not cancel the payment attempt',
    message: 'Your payment has arrived: the milestone is funded.',
  });
  expect(await card(6).findByText('Escrow funded')).toBeTruthy();
  expect(await sandbox.calls(`POST /payments/escrow/${pending_escrow_id}/cancel`)).toHaveLength(1);
  const { milestones } = await as<Contract>(BUYER, 'GET', `/contracts/${contract.id}`);
  expect(milestones!.find((one) => one.id === id)!.escrow_status).toBe('funded');
});

test.each([
  ['Cancel contract', 'its next milestone'],
  ['Cancel contract', 'the hire'],
  ['Cancel and refund', 'another milestone'],
])('%s: not while the buyer may have paid for %s', async (name, paidFor) => {
  const isLate = paidFor === 'another milestone';
  const isHire = paidFor === 'the hire';
  const contract = await busyContract();
  const before = stateOf(contract, (one) => (isLate ? one.days_overdue === 9 : one.order === 1));
  const paying = stateOf(contract, (one) => one.pending_escrow_id !== null);
  const patch = { milestones: isHire ? [paying] : [before, paying] };
  await sandbox.control('set', { path: `contracts/${contract.id}`, patch });
  await openAs(BUYER, contract);
  const paidId = isHire ? `hire/${contract.job!.id}` : `milestone/${paying.id}`;
  await act(() => notePaymentBegun({ paidId }));
  await fireEvent.press(screen.getByRole('button', { name }));
  if (!isLate) {
    await fireEvent.changeText(screen.getByLabelText(/^Reason/), 'We do it ourselves.');
    await fireEvent.press(screen.getAllByRole('button', { name }).at(-1)!);
  }
  await act(() => until(() => mockAlert.mock.calls.length > 0));
  const { title, buttons } = mockAlert.mock.lastCall![0];
  expect(title).toBe('Have you paid already?');
  await act(async () => buttons![0]!.onPress!());
  expect(mockAlert).toHaveBeenCalledTimes(1);
  expect(screen.queryByLabelText(/^Reason/)).toBeNull();
  const now = await as<Contract>(BUYER, 'GET', `/contracts/${contract.id}`);
  expect(now.status).toBe('active');
});

test('a payment that is confirmed later shows on the open page by itself, and is asked about no more', async () => {
  const contract = await busyContract();
  const { id, pending_escrow_id } = stateOf(contract, (one) => one.pending_escrow_id !== null);
  await openAs(BUYER, contract);
  const paidId = `milestone/${id}`;
  await act(() => notePaymentBegun({ paidId }));
  const patch = { status: 'completed' };
  await sandbox.control('set', { path: `payments/${pending_escrow_id}`, patch });
  await act(() => until(() => card(6).queryByText('Escrow funded') !== null));
  expect(openPayments()).not.toContain(paidId);
});

test('of a divided milestone the card says who got how much', async () => {
  const contract = await busyContract();
  const { id } = stateOf(contract, (one) => one.escrow_status === 'disputed');
  const decision = { milestone: id, status: 'resolved_split', split_refund_amount: 10_000 };
  await sandbox.control('dispute', decision);
  await openAs(SELLER, contract);
  expect(
    await screen.findByText(/released to the seller, 10,000.IQD refunded to the buyer/),
  ).toBeTruthy();
  expect(card(1).getByText('Payment released')).toBeTruthy();
});

test('in a cancelled contract nothing waits or goes on, and what was paid stays paid', async () => {
  const contract = await busyContract();
  const patch = { status: 'cancelled' };
  await sandbox.control('set', { path: `contracts/${contract.id}`, patch });
  await openAs(BUYER, contract);
  const pills = contract.milestones!.map(
    (_one, index) => card(index + 1).queryByText('Cancelled') !== null,
  );
  expect(pills).toEqual([false, true, true, true, true, true, false, true, true, true]);
  expect(card(6).queryAllByRole('button')).toHaveLength(0);
});

test('without a revision left the button keeps its place and says why it rests', async () => {
  const contract = await busyContract();
  const milestones = contract.milestones!.map((one) => ({ ...one, revisions_left: 0 }));
  await sandbox.control('set', { path: `contracts/${contract.id}`, patch: { milestones } });
  await openAs(BUYER, contract);
  await fireEvent.press(card(2).getByRole('button', { name: 'Review work' }));
  expect(inSheet('Request revision')).toBeDisabled();
  expect(inSheet('Approve & release')).toBeEnabled();
  expect(screen.getByText('No revisions left')).toBeTruthy();
  expect(screen.queryByLabelText(/^Feedback/)).toBeNull();
});

test('an approval that nobody can tell of closes its sheet once it turns out to be done', async () => {
  const contract = await busyContract();
  const { id } = stateOf(contract, ({ status }) => status === 'submitted');
  const review = { method: 'POST', path: `/contracts/milestones/${id}/review` };
  const look = { method: 'GET', path: `/contracts/${contract.id}`, drop: true };
  await openAs(BUYER, contract);
  await fireEvent.press(card(2).getByRole('button', { name: 'Review work' }));
  await sandbox.control('answer', { ...review, after: true, drop: true });
  await sandbox.control('answer', look);
  await fireEvent.press(inSheet('Approve & release'));
  await confirm();
  await screen.findByText(/^The connection dropped/, {}, { timeout: 15_000 });
  await sandbox.control('answer', { ...look, times: 0 });
  await waitFor(() => expect(screen.queryByText('Approve & release')).toBeNull(), {
    timeout: 15_000,
  });
  expect(card(2).getByText('Payment released')).toBeTruthy();
});

test('a revision that did not get out stays typed, also where the sheet was looked at before the last one', async () => {
  const contract = await busyContract();
  const { id } = stateOf(contract, ({ status }) => status === 'submitted');
  const path = `/contracts/milestones/${id}`;
  await openAs(BUYER, contract);
  const look = () => fireEvent.press(card(2).getByRole('button', { name: 'Review work' }));
  await look();
  await fireEvent.press(inSheet('Close'));
  // From the buyer's other phone.
  const feedback = 'The colours are too dark.';
  await as(BUYER, 'POST', `${path}/review`, { action: 'request_revision', feedback });
  const anew = { submission_note: 'Brighter now.', deliverables: [] };
  await as(SELLER, 'POST', `${path}/submit`, anew);
  await act(async () => reloadContract(contract.id));
  await waitFor(() => expect(card(2).getByText('2 revisions left')).toBeTruthy());

  await look();
  await fireEvent.changeText(screen.getByLabelText(/^Feedback/), feedback);
  await sandbox.control('answer', { method: 'POST', path: `${path}/review`, drop: true });
  await fireEvent.press(inSheet('Request revision'));
  await screen.findByText(/^The connection dropped|^No connection/, {}, { timeout: 15_000 });
  expect(screen.getByDisplayValue(feedback)).toBeTruthy();
});

test('work is begun once, though the answer is lost', async () => {
  const contract = await busyContract();
  const { id } = stateOf(
    contract,
    (one) => one.status === 'pending' && one.escrow_status === 'funded',
  );
  const path = `/contracts/milestones/${id}/start`;
  await openAs(SELLER, contract);
  await sandbox.control('answer', { method: 'POST', path, after: true, drop: true });
  const start = card(5).getByRole('button', { name: 'Start work' });
  await fireEvent.press(start);
  await fireEvent.press(start);
  expect(mockAlert).toHaveBeenCalledTimes(1);
  await confirm();
  expect(await card(5).findByText('In progress')).toBeTruthy();
  expect(mockAlert).toHaveBeenCalledTimes(1);
  expect(await sandbox.calls(`POST ${path}`)).toHaveLength(1);
});

const inSheet = (name: string) => screen.getByRole('button', { name });

test.each([
  ['paid already', { already_paid: true }, 'Payment received', null],
  ['no address', {}, null, 'No payment link was returned. Please try again.'],
  ['an address, whatever else', { already_paid: true, payment_redirect_url: PAGE }, null, null],
])('paying a milestone: %s', async (_, body, told, error) => {
  await openAs(BUYER, await busyContract());
  await fireEvent.press(card(9).getByRole('button', { name: /^Pay for this milestone/ }));
  const pay = await screen.findByRole('button', { name: 'Pay 45,000 IQD with Qi Card' });
  await waitFor(() => expect(pay).toBeEnabled());
  await sandbox.control('answer', { method: 'POST', path: '/payments/escrow/fund', body });
  await fireEvent.press(pay);
  if (error) expect(await screen.findByText(error)).toBeTruthy();
  else await waitFor(() => expect(screen.queryByText('Fund milestone')).toBeNull());
  expect(mockAlert.mock.lastCall?.[0].title ?? null).toBe(told);
  expect(useGatewayCheckout.getState().url).toBe('payment_redirect_url' in body ? PAGE : null);
});

test('what is written about one milestone is never sent with another', async () => {
  await openAs(SELLER, await busyContract());
  const open = (number: number) =>
    fireEvent.press(card(number).getByRole('button', { name: 'Submit for review' }));
  const note = () => screen.getByLabelText('Note to the buyer');
  await open(3);
  await fireEvent.changeText(note(), 'The basket works.');
  await fireEvent.press(inSheet('Close'));
  await open(4);
  expect(note().props.value).toBe('');
  await fireEvent.press(inSheet('Close'));
  await open(3);
  expect(note().props.value).toBe('The basket works.');
});
