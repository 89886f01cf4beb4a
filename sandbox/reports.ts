import type { FastifyInstance } from 'fastify';
import { oneOf, optional, read, text } from './fields';
import { jobs, services } from './marketplace';
import { notFound, refuseField } from './refusals';
import { accounts, defineTable, mustBeSignedIn, type World } from './world';

interface Report {
  id: string;
  by: string;
  report_type: 'service' | 'job' | 'user';
  target_id: string;
  reason: string;
  description: string | null;
  created_at: string;
}

const reports = defineTable<Report>('reports');

const LISTING_REASONS = [
  'inappropriate_content',
  'spam',
  'fraud',
  'intellectual_property',
  'other',
];
const REASONS: Record<Report['report_type'], string[]> = {
  service: LISTING_REASONS,
  job: LISTING_REASONS,
  user: ['harassment', 'spam', 'fraud', 'fake_account', 'inappropriate_content', 'other'],
};

export function register(app: FastifyInstance, world: World): void {
  app.post('/reports', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, {
      report_type: oneOf('service', 'job', 'user'),
      target_id: text({ min: 1 }),
      reason: text({ min: 1 }),
      description: optional(text({ max: 1000 })),
    });
    if (!REASONS[input.report_type].includes(input.reason))
      throw refuseField('reason', 'اختر سبباً من القائمة.', 'Choose a reason from the list.');
    const table = { service: services, job: jobs, user: accounts }[input.report_type];
    if (!table(world).get(input.target_id)) throw notFound();
    const report = reports(world).add({
      ...input,
      description: input.description?.trim() || null,
      id: world.id(),
      by: me.id,
      created_at: world.iso(),
    });
    return { id: report.id };
  });
}
