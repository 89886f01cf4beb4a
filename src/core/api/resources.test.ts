import { AxiosError, type AxiosRequestConfig, type InternalAxiosRequestConfig } from 'axios';
import { api } from './client';
import { contractsApi } from './contractsApi';
import { favoritesApi } from './favoritesApi';
import { attachmentFilename } from './filesApi';
import { jobsApi } from './jobsApi';
import { messagesApi } from './messagesApi';
import { notificationsApi } from './notificationsApi';
import { appendPage, refreshLimit, totalFromResponse } from './offsetPaging';
import { paymentsApi } from './paymentsApi';
import { portfolioApi } from './portfolioApi';
import { proposalsApi } from './proposalsApi';
import { isResponseLocked, reviewsApi } from './reviewsApi';
import { servicesApi } from './servicesApi';
import { supportApi } from './supportApi';
import { usersApi } from './usersApi';

/** Answers by "METHOD /path"; a number is a refusal with that status. */
let answers: Record<string, unknown> = {};
let sent: { call: string; query?: unknown; body?: unknown }[] = [];

beforeAll(() => {
  api.defaults.adapter = async (request: InternalAxiosRequestConfig) => {
    const call = `${request.method?.toUpperCase()} ${request.url}`;
    const { params: query, data } = request as AxiosRequestConfig;
    sent.push({ call, query, body: data && JSON.parse(data) });
    const answer = answers[call] ?? { id: 'record' };
    const refused = typeof answer === 'number';
    const response = {
      data: refused ? {} : answer,
      status: refused ? answer : 200,
      statusText: '',
      headers: {},
      config: request,
    };
    if (refused) throw new AxiosError(call, undefined, request, null, response);
    return response;
  };
});
beforeEach(() => {
  answers = {};
  sent = [];
});

const calls = () => sent.map(({ call }) => call);

test.each<[string, () => Promise<unknown>, string]>([
  [
    'a path out of the resource',
    () => servicesApi.completeOrder('../../auth/sessions'),
    'POST /services/orders/..%2F..%2Fauth%2Fsessions/complete',
  ],
  [
    'a query of its own',
    () => messagesApi.getConversationSummary('a?b#c'),
    'GET /messages/conversations/a%3Fb%23c/summary',
  ],
  // An encoded dot would still count as one.
  ['dots alone', () => usersApi.blockUser('..'), 'POST /users/%252E%252E/block'],
  [
    'an Arabic name',
    () => usersApi.getFreelancerProfile('علي'),
    'GET /users/profile/%D8%B9%D9%84%D9%8A',
  ],
])('an id from a link can not smuggle in %s', async (_name, request, call) => {
  await request();
  expect(calls()).toEqual([call]);
});

test.each<[string, () => Promise<unknown>, unknown]>([
  ['a message without files', () => messagesApi.sendMessage('c', 'Hi', []), { content: 'Hi' }],
  [
    'an order paid at once, without extras',
    () => servicesApi.placeOrder({ serviceId: 's', packageId: 'p', provider: 'fib' }),
    { service_id: 's', package_id: 'p', provider: 'fib', mobile: true },
  ],
  [
    'a dispute without evidence',
    () => servicesApi.openDispute('o', { reason: 'late', description: 'Nothing came' }),
    { reason: 'late', description: 'Nothing came', evidence_files: [] },
  ],
  [
    'a closing note without a reason',
    () => jobsApi.close('j', { note: 'typed, then no reason chosen' }),
    { close_reason: null, close_note: null },
  ],
  ['a declined change without a reason', () => contractsApi.declineScopeChange('c'), {}],
  [
    'a hire at the price that was seen',
    () => proposalsApi.hire('p', { provider: 'qi_card', expectedAmount: 50_000 }),
    { provider: 'qi_card', mobile: true, expected_amount: 50_000 },
  ],
  [
    'a hire at the proposal as it was, told in the server’s own words',
    async () => {
      answers = { 'GET /proposals/p': { id: 'p', updated_at: '2027-01-01T10:00:00.5' } };
      const { updated_at } = await proposalsApi.getById('p');
      sent = [];
      const seen = { expectedAmount: 50_000, expectedUpdatedAt: updated_at };
      return proposalsApi.hire('p', { provider: 'qi_card', ...seen });
    },
    {
      provider: 'qi_card',
      mobile: true,
      expected_amount: 50_000,
      expected_updated_at: '2027-01-01T10:00:00.5',
    },
  ],
  [
    'a review without details',
    () => reviewsApi.submitOrderReview('o', { rating: 5 }),
    {
      rating: 5,
      comment: null,
      communication_rating: null,
      quality_rating: null,
      professionalism_rating: null,
      timeliness_rating: null,
      private_feedback: null,
    },
  ],
])('%s sends what the server expects', async (_name, request, body) => {
  await request();
  expect(sent[0]?.body).toEqual(body);
});

test('a page of a thread is asked for by cursor only with both halves of it', async () => {
  await messagesApi.getMessages('c', { before_id: 'm' });
  answers = { 'GET /messages/conversations/c': { next_before_created_at: '2027-01-01T10:00:00' } };
  const { next_before_created_at: before_created_at } = await messagesApi.getMessages('c');
  await messagesApi.getMessages('c', { before_id: 'm', before_created_at });
  await notificationsApi.list({ category: 'all', page: 2 });
  expect(sent.map(({ query }) => query)).toEqual([
    { page: 1, page_size: 50 },
    { page: 1, page_size: 50 },
    { page_size: 50, before_id: 'm', before_created_at: '2027-01-01T10:00:00' },
    { page: 2 },
  ]);
});

test.each<[string, () => Promise<unknown>, string[]]>([
  ['a draft', () => servicesApi.createDraft({}), ['images', 'packages', 'faq']],
  ['a saved service', () => servicesApi.updateService('s', {}), ['images', 'packages', 'faq']],
  ['a saved project', () => jobsApi.updateJob('j', {} as never), ['attachments', 'clarifications']],
  ['a portfolio item', () => portfolioApi.update('p', {}), ['images', 'tools']],
  ['a sent message', () => messagesApi.sendMessage('c', 'Hi'), ['attachments']],
  ['an order', () => servicesApi.getOrder('o'), ['addons']],
])(
  '%s has its lists, also those that the server leaves out as empty',
  async (_name, write, lists) => {
    expect(await write()).toMatchObject(Object.fromEntries(lists.map((list) => [list, []])));
  },
);

test('who is blocked can be let go, also without their account', async () => {
  answers = { 'GET /users/me/blocks': { blocks: [{ id: 'b', blocked: null }] } };
  expect(await usersApi.listMyBlocks()).toEqual({ blocks: [{ id: 'b', blocked: {} }] });
});

test('a draft of a project is one, also before anything is written', async () => {
  expect(await jobsApi.getById('j')).toMatchObject({ title: '', description: '' });
});

test('a proposal whose project and seller are gone names them in general', async () => {
  answers = { 'GET /proposals/my': { proposals: [{ id: 'p', job: null, freelancer: null }] } };
  const { proposals } = await proposalsApi.getMyProposals();
  expect(proposals).toMatchObject([
    { id: 'p', job: { title: 'Project' }, freelancer: { first_name: 'Seller' } },
  ]);

  answers = { 'GET /proposals/jobs/j/list': { proposals: [{ id: 'p' }] } };
  const received = await proposalsApi.getJobProposals('j');
  expect(received.proposals).toMatchObject([{ id: 'p', job: { id: 'j' } }]);
});

test.each<[string, () => Promise<unknown>]>([
  ['POST /services/orders/o/complete', () => servicesApi.completeOrder('o')],
  ['GET /contracts/c', () => contractsApi.getById('c')],
])('%s without the record is no answer', async (call, request) => {
  answers = { [call]: { page: 'Hotel Wi-Fi' } };
  await expect(request()).rejects.toMatchObject({ code: 'ERR_BAD_RESPONSE' });
});

describe('a service that moved', () => {
  test('is found under its new name', async () => {
    answers = {
      'GET /services/old': 404,
      'GET /services/slug-redirect/old': { slug: 'new' },
      'GET /services/new': { id: 's' },
    };
    expect(await servicesApi.getBySlug('old')).toMatchObject({ id: 's' });
  });

  test.each([
    ['nowhere', 500],
    ['in a circle', { slug: 'old' }],
  ])('%s stays not found', async (_name, redirect) => {
    answers = { 'GET /services/old': 404, 'GET /services/slug-redirect/old': redirect };
    await expect(servicesApi.getBySlug('old')).rejects.toMatchObject({ response: { status: 404 } });
    expect(sent).toHaveLength(2);
  });
});

test('an order that the server does not give alone is looked for on the asked sides only', async () => {
  answers = { 'GET /services/orders/o': 405, 'GET /services/orders/buying': [{ id: 'o' }] };
  const order = { id: 'o', addons: [] };
  expect(await servicesApi.findMyOrder('o', ['buying'])).toEqual({ order, buying: [order] });
  answers = { 'GET /services/orders/o': 403 };
  sent = [];
  await expect(servicesApi.findMyOrder('o')).rejects.toMatchObject({ response: { status: 403 } });
  expect(calls()).toEqual(['GET /services/orders/o']);
});

test.each([
  [{ 'x-total-count': '120' }, 30, 120],
  [{ 'x-total-count': 120 }, 30, 120],
  [{ 'x-total-count': 'many' }, 30, 91],
  [{ 'x-total-count': '-1' }, 30, 91],
  [{}, 12, 72],
])('the size of a list by %j and %i rows', (headers, count, total) => {
  expect(totalFromResponse(headers, 60, 30, count)).toBe(total);
});

test('pages join without repeating a row, and a reload asks for all that is shown', () => {
  const rows = (...ids: string[]) => ids.map((id) => ({ id }));
  expect(appendPage(rows('a', 'b'), rows('b', 'c'))).toEqual(rows('a', 'b', 'c'));
  expect([0, 45, 900].map(refreshLimit)).toEqual([30, 45, 500]);
});

test.each([
  ['https://any.example/uploads/attachments/a.pdf?x=1', 'a.pdf'],
  ['/api/v1/files/attachments/b.png', 'b.png'],
  ['/uploads/attachments/dir/a.pdf', null],
  ['/uploads/attachments/', null],
  ['/uploads/covers/a.jpg', null],
])('the private file behind %s', (address, name) => {
  expect(attachmentFilename(address)).toBe(name);
});

test('a public reply can be changed for 48 hours', () => {
  const written = Date.parse('2027-01-01T00:00:00Z');
  const locked = (responded_at: string | null, hours: number, extraMs = 0) =>
    isResponseLocked(
      { reviewee_response: 'Thanks', responded_at },
      written + hours * 3_600_000 + extraMs,
    );
  expect(locked('2027-01-01T00:00:00Z', 48)).toBe(false);
  expect(locked('2027-01-01T00:00:00Z', 48, 1)).toBe(true);
  expect(locked('soon', 1000)).toBe(false);
  expect(locked(null, 1000)).toBe(false);
});

test('what the wallet is to get stays as the server wrote it; an outcome is an amount to read', async () => {
  const amount = '25000.00';
  answers['GET /payments/qi-card/sdk/p'] = { amount };
  answers['GET /payments/outcome/tip-1'] = { amount };
  expect(await paymentsApi.getQiCardWalletPayment('p')).toEqual({ amount });
  expect(await paymentsApi.getOutcome('tip-1')).toEqual({ amount: 25_000 });
});

test('the payment of an order is found by either of its names', async () => {
  answers['GET /payments/outcome/service-order-o'] = 404;
  answers['GET /payments/outcome/gig-order-o'] = { status: 'refunded' };
  expect(await paymentsApi.getOrderOutcome('o')).toEqual({ status: 'refunded' });
});

test('a late cancellation may be answered in any form: the contract is read anew', async () => {
  answers = { 'POST /contracts/milestones/m/late-cancel': { refunded_milestones: 2 } };
  await expect(contractsApi.lateCancelMilestone('m')).resolves.toEqual({ refunded_milestones: 2 });
});

test('people get the copy of their data as the server wrote it', async () => {
  const data = { files: null, price: '5000.00', created_at: '2027-01-01T10:00:00' };
  answers = { 'POST /gdpr/export': { ...data } };
  expect(await usersApi.exportMyData()).toEqual(data);
});

test('a list with nothing in it may be left out', async () => {
  answers = {
    'GET /users/me/blocks': { page: 1 },
    'GET /favorites': { page: 1 },
    'GET /messages/conversations': { page: 1 },
    'GET /messages/conversations/c': { has_more: false },
    'GET /admin/support/conversations': { total: 0 },
  };
  expect(await usersApi.listMyBlocks()).toMatchObject({ blocks: [] });
  expect(await favoritesApi.list('service')).toEqual([]);
  expect(await messagesApi.listConversations()).toMatchObject({ conversations: [] });
  expect(await messagesApi.getMessages('c')).toMatchObject({ messages: [] });
  expect(await supportApi.findTicket('t')).toBeNull();
});
