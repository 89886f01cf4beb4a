/** Sellers who already offer what a project asks for. */
import type { FastifyInstance } from 'fastify';
import type { MatchingService } from '@/core/api/jobsApi';
import { isLive, minPrice } from '../catalogue';
import { nullable, read, text } from '../fields';
import { areApart, categories, type JobRow, type ServiceRow, services } from '../marketplace';
import { notFound, refuse } from '../refusals';
import { foldText, searchWords } from '../searchText';
import { accounts, defineTable, personRef, type World } from '../world';
import { tellAbout } from './notices';
import { bidsOn, notNow, ownJob } from './standing';

const MOST_INVITATIONS = 10;
const MOST_MATCHES = 5;

export const invitations = defineTable<{ id: string; job_id: string; seller_id: string }>(
  'project_invitations',
);

const invitationsTo = (world: World, job: JobRow) =>
  invitations(world).filter((one) => one.job_id === job.id);

export const isInvited = (world: World, job: JobRow, sellerId: string) =>
  invitationsTo(world, job).some((one) => one.seller_id === sellerId);

/** Live services of the category by others, those that share the most words first. */
function matchesOf(world: World, job: JobRow): ServiceRow[] {
  const category = categories(world).find((one) => one.name_en === job.category);
  const words = searchWords(`${job.title} ${job.skills_required.join(' ')}`);
  const shared = (one: ServiceRow) => {
    const text = foldText(`${one.title} ${one.tags.join(' ')}`);
    return words.filter((word) => text.includes(word)).length;
  };
  return services(world)
    .filter((one) => one.category_id === category?.id && one.freelancer_id !== job.client_id)
    .filter((one) => isLive(world, one))
    .map((one) => ({ one, score: shared(one) }))
    .sort((a, b) => b.score - a.score || b.one.avg_rating - a.one.avg_rating)
    .slice(0, MOST_MATCHES)
    .map(({ one }) => one);
}

function matchView(world: World, job: JobRow, service: ServiceRow): MatchingService {
  const { id, slug, title, freelancer_id, avg_rating, reviews_count } = service;
  const seller = accounts(world).get(freelancer_id);
  const { first_name = '', last_name = '' } = seller ? personRef(seller) : {};
  return {
    id,
    slug,
    title,
    seller_id: freelancer_id,
    seller_name: `${first_name} ${last_name}`.trim(),
    avg_rating,
    reviews_count,
    starting_price: minPrice(service),
    invited: isInvited(world, job, freelancer_id),
  };
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/jobs/:id/matching-services', (request) => {
    const { job } = ownJob(world, request);
    return matchesOf(world, job).map((one) => matchView(world, job, one));
  });

  app.post('/jobs/:id/invitations', (request) => {
    const { me, job } = ownJob(world, request);
    const { freelancer_id } = read(request.body, {
      freelancer_id: text({ min: 1 }),
      service_id: nullable(text()),
    });
    const seller = accounts(world).get(freelancer_id);
    if (seller?.status !== 'active' || seller === me) throw notFound();
    if (areApart(world, me, seller))
      throw refuse(403, 'لا يمكنك دعوة هذا البائع.', 'You cannot invite this seller.');
    if (!isInvited(world, job, seller.id)) {
      if (job.status !== 'open') throw notNow();
      if (invitationsTo(world, job).length >= MOST_INVITATIONS)
        throw refuse(
          409,
          `دعوت ${MOST_INVITATIONS} بائعين إلى هذا المشروع، وهو الحد.`,
          `You have invited ${MOST_INVITATIONS} sellers to this project, which is the limit.`,
        );
      invitations(world).add({ id: world.id(), job_id: job.id, seller_id: seller.id });
      const bid = bidsOn(world, job).find((one) => one.freelancer_id === seller.id);
      if (bid) bid.invited = true;
      tellAbout(world, job, 'invited', [seller.id]);
    }
    return { invites_left: MOST_INVITATIONS - invitationsTo(world, job).length };
  });
}
