import { testSandbox } from '@/core/api/testSandbox';
import { idFor } from '../../../sandbox/world';
import { canSubmitReport, REPORT_REASONS, reportTarget, submitReport } from './reportRules';

const SERVICE = idFor('services/old-photo-restoration');
const targetUser = { id: 'person' };

it.each([
  [{ conversationId: 'c', serviceId: 's', jobId: 'j' }, 'conversation', 'c'],
  [{ serviceId: 's', jobId: 'j' }, 'service', 's'],
  [{ jobId: 'j' }, 'job', 'j'],
  [{}, 'user', 'person'],
])('a menu given %j reports the %s', (content, kind, id) => {
  expect(reportTarget({ targetUser, ...content })).toEqual({ kind, id });
});

it.each([
  [null, 'A long note', false],
  ['spam', '', true],
  ['other', ' ab ', false],
  ['other', ' abc ', true],
])('the reason %j with the note %j', (reason, note, submittable) => {
  expect(canSubmitReport(reason, note)).toBe(submittable);
});

describe('on the server', () => {
  const sandbox = testSandbox();
  beforeAll(() => sandbox.signIn('buyer@nuvel.test'));

  it('takes every reason for a listing, and the note only when there is one', async () => {
    const reasons = REPORT_REASONS.service.map(({ value }) => value);
    for (const reason of reasons) {
      await submitReport(
        { kind: 'service', id: SERVICE },
        reason,
        reason === 'other' ? ' x y ' : ' ',
      );
    }
    const seen = await sandbox.calls('POST /reports');
    expect(seen.map(({ body, status }) => ({ body, status }))).toEqual(
      reasons.map((reason) => ({
        status: 200,
        body: {
          report_type: 'service',
          target_id: SERVICE,
          reason,
          ...(reason === 'other' && { description: 'x y' }),
        },
      })),
    );
  });
});
