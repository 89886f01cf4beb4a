/** Both sides of a finished order or contract judge each other; neither reads the other's words first. */
import type { FastifyInstance } from 'fastify';
import { nullable, read, text, whole } from './fields';
import { contracts, type ReviewRow, reviews } from './marketplace';
import { type Notice, notify } from './notifications';
import { takeStep } from './orders/life';
import { notFound, refuse } from './refusals';
import { countServiceReviews, reviewView } from './reviews';
import { DAY_MS, mustBeSignedIn, type World } from './world';

const HIDDEN_MS = 7 * DAY_MS;

const stars = () => whole({ min: 1, max: 5 });

const REVIEW = {
  rating: stars(),
  comment: nullable(text({ max: 2000 })),
  communication_rating: nullable(stars()),
  quality_rating: nullable(stars()),
  professionalism_rating: nullable(stars()),
  timeliness_rating: nullable(stars()),
  private_feedback: nullable(text({ max: 2000 })),
};

type About = Pick<
  ReviewRow,
  'role' | 'reviewer_id' | 'reviewee_id' | 'service_id' | 'order_id' | 'contract_id'
>;

function writeReview(world: World, about: About, body: unknown, link: Pick<Notice, 'link_type'>) {
  const { rating, comment, private_feedback, ...details } = read(body, REVIEW);
  const ofSame = reviews(world).filter((one) =>
    about.order_id ? one.order_id === about.order_id : one.contract_id === about.contract_id,
  );
  if (ofSame.some((one) => one.reviewer_id === about.reviewer_id))
    throw refuse(409, 'أرسلت تقييمك من قبل.', 'You have already sent your review.');
  const review = reviews(world).add({
    ...about,
    id: world.id(),
    rating,
    comment: comment?.trim() || null,
    private_feedback,
    details,
    created_at: world.iso(),
    edited_at: null,
    reviewee_response: null,
    responded_at: null,
    visible_at: world.iso(HIDDEN_MS),
  });
  const answered = ofSame.find((one) => one.reviewer_id === about.reviewee_id);
  if (answered) publish(world, [answered, review]);
  notify(world, about.reviewee_id, {
    type: 'review_received',
    title: ['تقييم جديد', 'New review'],
    message: answered
      ? ['يمكنكما الآن قراءة التقييمين.', 'Both reviews can be read now.']
      : [
          'اكتب تقييمك لتقرأ تقييم الطرف الآخر الآن، وإلا فيظهر بعد ٧ أيام.',
          'Write yours to read theirs now; otherwise it shows after 7 days.',
        ],
    ...link,
    link_id: about.order_id ?? about.contract_id,
  });
  return reviewView(world, review);
}

/** Public ones are final. */
function publish(world: World, both: ReviewRow[]): void {
  for (const review of both) if (review.visible_at > world.iso()) review.visible_at = world.iso();
  countServiceReviews(
    world,
    both.flatMap((one) => one.service_id ?? []),
  );
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/reviews/order/:id', (request) => {
    const { me, order, side, other } = takeStep(world, request, 'review');
    const isBuyer = side === 'client';
    const about: About = {
      role: isBuyer ? 'seller' : 'buyer',
      reviewer_id: me.id,
      reviewee_id: other,
      service_id: isBuyer ? order.service_id : null,
      order_id: order.id,
      contract_id: null,
    };
    return writeReview(world, about, request.body, { link_type: 'service_order' });
  });

  app.get<{ Params: { id: string } }>('/reviews/contract/:id', (request) => {
    const me = mustBeSignedIn(request);
    return reviews(world)
      .filter((one) => one.contract_id === request.params.id)
      .filter((one) => one.reviewer_id === me.id || one.visible_at <= world.iso())
      .map((one) => reviewView(world, one));
  });

  app.post<{ Params: { id: string } }>('/reviews/contract/:id', (request) => {
    const me = mustBeSignedIn(request);
    const contract = contracts(world).get(request.params.id);
    if (!contract || ![contract.client_id, contract.freelancer_id].includes(me.id))
      throw notFound();
    if (contract.status !== 'completed')
      throw refuse(409, 'لم يكتمل العقد بعد.', 'The contract is not complete yet.');
    const isBuyer = contract.client_id === me.id;
    const about: About = {
      role: isBuyer ? 'seller' : 'buyer',
      reviewer_id: me.id,
      reviewee_id: isBuyer ? contract.freelancer_id : contract.client_id,
      service_id: null,
      order_id: null,
      contract_id: contract.id,
    };
    return writeReview(world, about, request.body, { link_type: 'contract' });
  });
}
