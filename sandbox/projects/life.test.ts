/** @jest-environment node */
import { contracts, jobs, proposals } from '../marketplace';
import { movements } from '../money/ledger';
import { act, ownSandbox, send } from '../testCalls';
import { DAY_MS, HOUR_MS } from '../world';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';
const OTHER = 'both@nuvel.test';

const sandbox = ownSandbox();

const as = (email: string) => (method: string, path: string, body?: unknown) =>
  act(sandbox, email, method, path, body);
const buyer = as(BUYER);
const seller = as(SELLER);
const other = as(OTHER);
const control = (path: string, body: unknown) => send(sandbox, 'POST', `/sandbox/${path}`, body);

const BRIEF = {
  title: 'ثلاثة شعارات لمقهى جديد',
  description: 'نريد ثلاثة شعارات مختلفة لمقهى صغير في الكرادة.',
  category: 'Design & Creative',
  job_type: 'fixed',
  fixed_price: 100_000,
  confirm_hiring: true,
  deliverable_quantity: 3,
  deliverable_unit: 'شعارات',
  purpose: 'لافتة المقهى وصفحته',
  delivery_days: 7,
};
const OFFER = { cover_letter: 'أصمم شعارات للمقاهي منذ خمس سنوات. '.repeat(2), bid_amount: 90_000 };

const posted = async (change: object = {}) =>
  (await buyer('POST', '/jobs', { ...BRIEF, ...change })).body;
const bid = async (jobId: string, by = seller, change: object = {}) =>
  (await by('POST', `/proposals/jobs/${jobId}`, { ...OFFER, ...change })).body;
const job = async (id: string, viewer = buyer) => (await viewer('GET', `/jobs/${id}`)).body;
const statuses = (jobId: string) =>
  Object.fromEntries(
    proposals(sandbox.world)
      .filter((one) => one.job_id === jobId)
      .map((one) => [one.id, one.status]),
  );
const news = async (reader: typeof buyer) => {
  const { body } = await reader('GET', '/notifications');
  return body.notifications.map((one: { link_type: string }) => one.link_type);
};

describe('posting', () => {
  it.each([
    ['a short title', { title: 'شعار' }],
    ['a day that no calendar has', { delivery_days: null, deadline: '2030-02-30T12:00:00Z' }],
    ['a day that is over', { delivery_days: null, deadline: '2020-02-20T12:00:00Z' }],
    ['two times of delivery', { deadline: '2030-02-20T12:00:00Z' }],
    ['an unknown category', { category: 'Magic' }],
    ['too small a budget', { fixed_price: 4999 }],
    [
      'a file of somebody else',
      { attachments: [{ url: '/uploads/attachments/x.pdf', filename: 'x' }] },
    ],
    ['no wish to hire', { confirm_hiring: false }],
  ])('refuses %s', async (_what, change) => {
    expect((await buyer('POST', '/jobs', { ...BRIEF, ...change })).status).toBe(422);
  });

  it('is found by sellers at once, or held until the reviewers let it go', async () => {
    const { id } = await posted();
    const listed = async () =>
      (await seller('GET', '/jobs')).body.jobs.some((one: { id: string }) => one.id === id);
    expect(await listed()).toBe(true);

    const edited = await buyer('PUT', `/jobs/${id}`, {
      ...BRIEF,
      description: 'اتصلوا بي: 07701234567، ثلاثة شعارات.',
    });
    expect(edited.body.status).toBe('pending_review');
    expect(await listed()).toBe(false);
    expect((await seller('POST', `/proposals/jobs/${id}`, OFFER)).status).toBe(409);

    await control('review', { job: id, decision: 'request_edits', message_en: 'No numbers.' });
    expect(await job(id)).toMatchObject({
      can_edit: true,
      changes_requested: { message_en: 'No numbers.' },
    });
    expect((await job(id, seller)).changes_requested).toBeNull();
    await buyer('PUT', `/jobs/${id}`, BRIEF);
    expect(await listed()).toBe(true);
    expect((await news(buyer)).slice(0, 2)).toEqual(['job', 'job']);
  });

  it('has a limit that closing frees and deleting a post does not', async () => {
    for (const one of jobs(sandbox.world).all()) if (one.status === 'open') one.status = 'closed';
    for (const { id } of contracts(sandbox.world).all()) contracts(sandbox.world).remove(id);
    const ids = [];
    for (let i = 0; i < 5; i++) ids.push((await posted()).id);
    expect((await buyer('POST', '/jobs', BRIEF)).status).toBe(409);
    for (let i = 0; i < 5; i++) {
      expect((await buyer('DELETE', `/jobs/${ids.pop()}`)).status).toBe(204);
      ids.push((await posted()).id);
    }
    await buyer('POST', `/jobs/${ids[0]}/close`, { close_reason: null, close_note: null });
    expect((await buyer('POST', '/jobs', BRIEF)).status).toBe(409);
    await control('clock', { advance_ms: DAY_MS });
    expect((await buyer('POST', '/jobs', BRIEF)).status).toBe(200);
  });
});

describe('proposals', () => {
  it.each([
    ['more than twice the budget', { bid_amount: 200_001 }],
    ['a short letter', { cover_letter: ' '.repeat(60) }],
    ['no answers', {}],
  ])('refuses %s', async (_what, change) => {
    const { id } = await posted({ screening_questions: ['هل عملت مع مقاهٍ؟'] });
    const { status } = await seller('POST', `/proposals/jobs/${id}`, { ...OFFER, ...change });
    expect(status).toBe(422);
  });

  it('come once from each seller, also after a withdrawal, and end editing', async () => {
    const { id } = await posted();
    expect((await buyer('POST', `/proposals/jobs/${id}`, OFFER)).status).toBe(403);
    const { id: mine } = await bid(id);
    expect((await job(id)).can_edit).toBe(false);
    for (let i = 0; i < 2; i++)
      expect((await seller('POST', `/proposals/${mine}/withdraw`)).status).toBe(204);
    expect((await seller('POST', `/proposals/jobs/${id}`, OFFER)).status).toBe(409);
    expect((await buyer('GET', `/proposals/jobs/${id}/list`)).body.proposals).toEqual([]);
    expect(await job(id, seller)).toMatchObject({
      proposal_count: 0,
      proposals_received: 0,
      my_proposal: { id: mine, status: 'withdrawn' },
    });
  });

  it('pause at fifty and go on when one is rejected', async () => {
    const { id } = await posted();
    const { id: first } = await bid(id);
    const like = proposals(sandbox.world).get(first)!;
    for (let i = 1; i < 50; i++)
      proposals(sandbox.world).add({ ...like, id: `bid ${i}`, freelancer_id: `seller ${i}` });
    expect(await job(id)).toMatchObject({ accepting_proposals: false, proposal_count: 50 });
    expect((await other('POST', `/proposals/jobs/${id}`, OFFER)).status).toBe(409);
    await buyer('POST', `/proposals/${first}/respond`, { status: 'rejected' });
    expect((await other('POST', `/proposals/jobs/${id}`, OFFER)).status).toBe(200);
  });

  it('tell both sides of looks, wishes and changes', async () => {
    const { id } = await posted();
    const { id: mine } = await bid(id);
    expect((await seller('GET', `/proposals/${mine}`)).body.viewed_at).toBeNull();
    await buyer('GET', `/proposals/${mine}`);
    expect((await seller('GET', `/proposals/${mine}`)).body.viewed_at).not.toBeNull();
    await buyer('POST', `/proposals/${mine}/request-update`, { note: null });
    expect((await news(seller))[0]).toBe('proposal');
    const { body } = await seller('PUT', `/proposals/${mine}`, { bid_amount: 80_000 });
    expect(body).toMatchObject({ bid_amount: 80_000, update_requested_at: null });
    expect((await news(buyer))[0]).toBe('job_proposals');
    expect((await other('GET', `/proposals/${mine}`)).status).toBe(404);
  });
});

describe('hiring', () => {
  const hire = async (id: string, change: object = {}) => {
    const { bid_amount, updated_at } = proposals(sandbox.world).get(id)!;
    return buyer('POST', `/proposals/${id}/hire`, {
      provider: 'qi_card',
      mobile: true,
      expected_amount: bid_amount,
      expected_updated_at: updated_at,
      ...change,
    });
  };
  const end = async (page: string, ending: string) => {
    const { body } = await send(sandbox, 'POST', `${page}?ending=${ending}`);
    const reference = new URL(body.back).searchParams.get('order');
    return (await buyer('GET', `/payments/outcome/${reference}`)).body;
  };

  it('takes the seller on when the payment arrives, and tells everybody', async () => {
    const { id } = await posted();
    const [mine, theirs] = [await bid(id), await bid(id, other)];
    expect((await hire(mine.id, { expected_amount: 1 })).body.code).toBe('hire_price_changed');

    const { payment_redirect_url } = (await hire(mine.id)).body;
    expect(await job(id)).toMatchObject({ status: 'in_progress', awaiting_first_payment: true });
    expect((await job(id, seller)).status).toBe('open');
    expect((await seller('GET', '/proposals/my')).body.proposals[0].job.status).toBe('open');
    expect((await other('GET', '/proposals/my')).body.proposals[0].job.status).toBe('in_progress');
    expect((await seller('POST', `/proposals/${mine.id}/withdraw`)).status).toBe(409);
    expect((await seller('PUT', `/proposals/${mine.id}`, { bid_amount: 95_000 })).status).toBe(409);

    expect(await end(payment_redirect_url, 'paid')).toMatchObject({
      hire_checkout_state: 'hired',
      hire_checkout_job_id: id,
      escrow_status: 'funded',
    });
    expect(statuses(id)).toEqual({ [mine.id]: 'accepted', [theirs.id]: 'rejected' });
    expect(await job(id)).toMatchObject({ status: 'in_progress', awaiting_first_payment: false });
    const contract = contracts(sandbox.world).find((one) => one.job_id === id)!;
    expect(contract).toMatchObject({
      total_amount: 90_000,
      milestones: [{ title: BRIEF.title, status: 'pending', escrow_status: 'funded' }],
    });
    const booked = movements(sandbox.world).filter((one) =>
      (one.description ?? '').endsWith(BRIEF.title),
    );
    expect(booked.map((one) => one.direction).sort()).toEqual(['held', 'out']);
    expect((await news(seller))[0]).toBe('contract');
    expect((await news(buyer))[0]).toBe('contract');
  });

  it.each([
    ['cancelled', 0],
    ['failed', 0],
    ['paid_too_late', 0],
    [null, HOUR_MS],
  ])('leaves all as it was when the payment ends "%s"', async (ending, wait) => {
    const { id } = await posted();
    const { id: mine } = await bid(id);
    await buyer('POST', `/jobs/${id}/close`, { close_reason: 'other', close_note: null });
    const { payment_redirect_url } = (await hire(mine)).body;
    if (ending)
      expect((await end(payment_redirect_url, ending)).hire_checkout_state).toBe('not_hired');
    await control('clock', { advance_ms: wait });
    expect(await job(id)).toMatchObject({ status: 'closed', awaiting_first_payment: false });
    expect(statuses(id)).toEqual({ [mine]: 'pending' });
    expect(contracts(sandbox.world).find((one) => one.job_id === id)).toBeUndefined();
  });

  it('hires by the first of two payments and returns the second', async () => {
    const { id } = await posted();
    const [mine, theirs] = [await bid(id), await bid(id, other)];
    const first = (await hire(mine.id)).body.payment_redirect_url;
    const second = (await hire(theirs.id, { provider: 'switch' })).body.payment_redirect_url;
    expect((await end(second, 'paid')).hire_checkout_state).toBe('hired');
    expect(await end(first, 'paid')).toMatchObject({
      status: 'refunded',
      hire_checkout_state: 'not_hired',
    });
    expect(contracts(sandbox.world).filter((one) => one.job_id === id)).toHaveLength(1);
    expect(statuses(id)).toEqual({ [mine.id]: 'rejected', [theirs.id]: 'accepted' });
  });
});

it('asks a quiet buyer, then closes the project and tells who waits', async () => {
  const { id } = await posted();
  await bid(id);
  const ask = async () => (await buyer('GET', `/jobs/${id}/still-hiring`)).body;
  expect(await ask()).toEqual({ prompted: false, auto_close_at: null });
  await control('clock', { advance_ms: 14 * DAY_MS });
  expect((await ask()).prompted).toBe(true);
  expect(await news(buyer)).toContain('job_still_hiring');
  await buyer('POST', `/jobs/${id}/keep-open`);
  expect((await ask()).prompted).toBe(false);
  await control('clock', { advance_ms: 21 * DAY_MS });
  expect((await job(id)).status).toBe('closed');
  expect((await news(seller))[0]).toBe('proposal');
});

it('lets a buyer invite sellers whose services match', async () => {
  const { id } = await posted();
  const { body: matches } = await buyer('GET', `/jobs/${id}/matching-services`);
  const { seller_id, id: service_id } = matches[0];
  for (let i = 0; i < 2; i++) {
    const invite = { freelancer_id: seller_id, service_id };
    expect((await buyer('POST', `/jobs/${id}/invitations`, invite)).body.invites_left).toBe(9);
  }
  const again = (await buyer('GET', `/jobs/${id}/matching-services`)).body;
  for (const one of again) expect(one.invited).toBe(one.seller_id === seller_id);
});
