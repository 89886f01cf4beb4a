/** The work itself: what the buyer needs, what the seller hands over, and how the buyer judges it. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { RequirementAnswer } from '@/core/records/orders';
import { group, listOf, optional, read, text } from '../fields';
import { refuseForeignFiles, uploadedFile } from '../files';
import { type OrderRow, orders, services } from '../marketplace';
import { refuse, refuseField } from '../refusals';
import { DAY_MS, type World } from '../world';
import { moveOrder, takeStep } from './life';
import { releaseMoney } from './money';
import { orderFor, orderView } from './reading';
import { countOutcome } from './standing';
import { announce } from './talk';

const REVISION_DAYS = 3;
const JUDGING_DAYS = 3;
const MAX_DELIVERED_FILES = 20;
const MAX_ANSWER_FILES = 5;
/** The chat shows the beginning of what was written with a delivery. */
const NOTE_LENGTH = 200;

const answers = listOf(
  group({
    question: text({ min: 1 }),
    answer: text({ max: 2000 }),
    files: optional(listOf(uploadedFile, { max: MAX_ANSWER_FILES })),
  }),
);

function refuseMissingAnswers(world: World, order: OrderRow, given: RequirementAnswer[]): void {
  const isAnswered = (question: string) =>
    given.some(
      (one) => one.question === question && (one.answer.trim() || (one.files ?? []).length > 0),
    );
  const questions = services(world).get(order.service_id)?.requirement_questions ?? [];
  if (questions.some((one) => one.required && !isAnswered(one.question)))
    throw refuseField('answers', 'أجب عن الأسئلة المطلوبة.', 'Answer the required questions.');
}

/** The buyer accepted, or let the days pass. */
export function completeOrder(world: World, order: OrderRow): void {
  moveOrder(world, order, { status: 'completed', completed_at: world.iso() });
  releaseMoney(world, order);
  countOutcome(world, order, 'completed');
}

/** Without an answer the delivery counts as accepted. */
function completeByItself(world: World): void {
  world.whenDue((now) => {
    const due = orders(world).filter(
      (one) =>
        one.status === 'delivered' &&
        one.frozen_at === null &&
        Date.parse(one.delivered_at ?? '') + JUDGING_DAYS * DAY_MS <= now,
    );
    for (const order of due) {
      completeOrder(world, order);
      announce(world, order, 'order_auto_completed', [order.client_id, order.freelancer_id]);
    }
    return due.length > 0;
  });
}

export function register(app: FastifyInstance, world: World): void {
  completeByItself(world);

  app.get(
    '/services/orders/:id/deliveries',
    (request) => orderFor(world, request).order.deliveries,
  );

  app.post('/services/orders/:id/requirements', (request) => {
    const { me, order, other } = takeStep(world, request, 'send_requirements');
    const input = read(request.body, { answers });
    refuseMissingAnswers(world, order, input.answers);
    refuseForeignFiles(
      world,
      me,
      input.answers.flatMap((one) => (one.files ?? []).map((file) => file.url)),
    );
    moveOrder(world, order, {
      status: 'in_progress',
      requirement_answers: input.answers.map(({ files, ...one }) => ({
        ...one,
        ...(files?.length && { files }),
      })),
      requirements_submitted_at: world.iso(),
      due_date: world.iso(order.delivery_days * DAY_MS),
    });
    announce(world, order, 'requirements_submitted', [other]);
    return orderView(world, order, me);
  });

  app.post('/services/orders/:id/deliver', (request) => deliver(world, request));

  app.post('/services/orders/:id/revision', (request) => {
    const { me, order, other } = takeStep(world, request, 'ask_for_revision');
    const { note } = read(request.body, { note: text({ min: 10, max: 1000 }) });
    const left = order.revisions_remaining;
    if (left === 0)
      throw refuse(
        409,
        'استُخدمت كل تعديلات هذه الباقة.',
        'All the revisions in this package are used.',
      );
    const soonest = world.iso(REVISION_DAYS * DAY_MS);
    moveOrder(world, order, {
      status: 'revision_requested',
      revisions_remaining: left < 0 ? left : left - 1,
      due_date: order.due_date && order.due_date > soonest ? order.due_date : soonest,
    });
    announce(world, order, 'revision_requested', [other], {
      note: note.trim(),
      ...(left > 0 && { revisions_remaining: left - 1 }),
    });
    return orderView(world, order, me);
  });

  app.post('/services/orders/:id/complete', (request) => {
    const { me, order, other } = takeStep(world, request, 'accept');
    completeOrder(world, order);
    announce(world, order, 'order_completed', [other]);
    return orderView(world, order, me);
  });
}

function deliver(world: World, request: FastifyRequest) {
  const { me, order, other } = takeStep(world, request, 'deliver');
  const input = read(request.body, {
    message: text({ min: 5, max: 5000 }),
    files: optional(listOf(text({ min: 1, max: 2000 }), { max: MAX_DELIVERED_FILES })),
  });
  const files = [...new Set(input.files)];
  refuseForeignFiles(world, me, files);
  const revision_number = order.deliveries.length;
  const message = input.message.trim();
  order.deliveries.push({
    id: world.id(),
    revision_number,
    created_at: world.iso(),
    message,
    files,
  });
  moveOrder(world, order, { status: 'delivered', delivered_at: world.iso() });
  announce(world, order, 'order_delivered', [other], {
    revision_number,
    file_count: files.length,
    note: message.slice(0, NOTE_LENGTH),
  });
  return orderView(world, order, me);
}
