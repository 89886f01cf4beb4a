/** What the reviewers decide on a listing, and what happens when its seller lets the time pass. */
import type { FastifyInstance } from 'fastify';
import type { ReviewTime } from '@/core/api/servicesApi';
import { oneOf, optional, read, text } from '../fields';
import { categories, type ServiceRow, services } from '../marketplace';
import { notFound, refuse } from '../refusals';
import { accounts, DAY_MS, type World } from '../world';
import { tellSeller } from './notices';
import { ownView } from './ownListings';
import { dropProposed, isPublished, takeProposed } from './versions';

/** How long half of the reviews take at most, and nine in ten. */
const REVIEW_TIME: ReviewTime = { median_hours: 6, p90_hours: 20 };
const DAYS_TO_ANSWER = 7;
/**
 * Rounds count the requests already made. At 0, 1 and 2 another one is possible; at 3 it is
 * refused, and the reviewers must approve or reject.
 */
const LAST_ROUND = 3;

/** Of a listing that waits for its first approval, or of changes to a published one. */
type Decision = (world: World, row: ServiceRow, note: string) => void;

/**
 * Puts a new array in place of the old one. An empty note is left out of the event, because
 * spreading an empty string adds no keys.
 */
function noteEvent(world: World, row: ServiceRow, event: string, note?: string): void {
  row.review_history = [
    ...(row.review_history ?? []),
    { event, at: world.iso(), ...(note && { note }) },
  ];
}

/**
 * Must run before the row is touched, so that a refused request leaves neither an event nor a new
 * deadline behind.
 */
function mustHaveRoundsLeft(round: number): void {
  if (round >= LAST_ROUND)
    throw refuse(
      409,
      'كان آخر طلب تعديل. اقبل الخدمة أو ارفضها.',
      'That was the last request for edits. Approve the service or reject it.',
    );
}

const LISTING: Record<string, Decision> = {
  // Keeps the first `published_at` if there is one, and sets the rounds back to zero.
  approve(world, row) {
    noteEvent(world, row, 'approved');
    Object.assign(row, {
      status: 'active',
      published_at: row.published_at ?? world.iso(),
      revision_round: 0,
      revision_note: null,
    } satisfies Partial<ServiceRow>);
    Object.assign(accounts(world).get(row.freelancer_id)!, { is_seller: true });
    tellSeller(world, row, 'approved');
  },
  // Setting `edited_since_request` to false is what makes `refuseUnchanged` in sending.ts hold the
  // listing back until its seller has changed something.
  request_edits(world, row, note) {
    mustHaveRoundsLeft(row.revision_round ?? 0);
    noteEvent(world, row, 'edits_requested', note);
    Object.assign(row, {
      status: 'needs_revision',
      revision_note: note,
      revision_round: (row.revision_round ?? 0) + 1,
      revision_due_at: world.iso(DAYS_TO_ANSWER * DAY_MS),
      edited_since_request: false,
    } satisfies Partial<ServiceRow>);
    tellSeller(world, row, 'edits_requested');
  },
  // The reason stays on the row: `isRejected` in writing.ts needs it to recognise a rejected
  // listing that has since been archived.
  reject(world, row, note) {
    noteEvent(world, row, 'rejected', note);
    Object.assign(row, { status: 'rejected', rejection_reason: note });
    tellSeller(world, row, 'rejected');
  },
};

/**
 * None of these touches `status`, so the published version stays in its place while its changes
 * are decided on.
 */
const LIVE_EDIT: Record<string, Decision> = {
  approve(world, row) {
    takeProposed(row);
    tellSeller(world, row, 'edit_approved');
  },
  // The rounds of an edit live in `pending_edit`, apart from `revision_round`. They start anew
  // once the edit is approved or rejected, since both clear that field.
  request_edits(world, row, note) {
    const round = row.pending_edit?.round ?? 0;
    mustHaveRoundsLeft(round);
    noteEvent(world, row, 'edits_requested', note);
    row.pending_edit = {
      ...row.pending_edit,
      state: 'needs_edits',
      note,
      round: round + 1,
      due_at: world.iso(DAYS_TO_ANSWER * DAY_MS),
    };
    row.edited_since_request = false;
    tellSeller(world, row, 'edits_requested');
  },
  // The note goes straight into the notice, because `pending_edit`, where a request keeps its
  // note, is cleared by then.
  reject(world, row, note) {
    dropProposed(row);
    tellSeller(world, row, 'edit_rejected', note);
  },
};

/** Into another category or one of its parts, by its slug; the seller's next edit learns of it. */
function moveCategory(world: World, row: ServiceRow, slug: string): void {
  const category = categories(world).find((one) =>
    [one, ...one.subcategories].some((place) => place.slug === slug),
  );
  if (!category) throw notFound();
  // The slug of a category itself matches no part, so the listing then loses its old subcategory.
  const part = category.subcategories.find((one) => one.slug === slug);
  Object.assign(row, { category_id: category.id, subcategory_id: part?.id ?? null });
  // Left in `proposed`, the seller's earlier choice would still cover the new category in
  // `sellersVersion`, and an approval would write it back over the move.
  delete row.proposed?.category_id;
  delete row.proposed?.subcategory_id;
  // The time of this event is what `lastMoveOf` in writing.ts compares with the move that the
  // seller's editor has seen.
  noteEvent(world, row, 'category_moved');
}

export function reviewListing(world: World, body: unknown) {
  const input = read(body, {
    service: text({ min: 1 }),
    decision: oneOf('approve', 'request_edits', 'reject', 'move_category'),
    note: optional(text()),
    category: optional(text()),
  });
  const row = services(world).named(input.service);
  if (!row) throw notFound();
  // Handled before the check below, so a listing can be moved whether or not it waits for a
  // review.
  if (input.decision === 'move_category') {
    moveCategory(world, row, input.category ?? '');
    return ownView(world, row);
  }
  const isWaiting = row.status === 'pending_review';
  if (!isWaiting && !(isPublished(row) && row.pending_edit?.state === 'in_review'))
    throw refuse(409, 'لا شيء ينتظر المراجعة هنا.', 'Nothing waits for a review here.');
  // The status picks the table: a first approval goes by `LISTING`, changes to a published service
  // by `LIVE_EDIT`.
  (isWaiting ? LISTING : LIVE_EDIT)[input.decision]?.(world, row, input.note ?? '');
  return ownView(world, row);
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/stats/service-review-time', () => REVIEW_TIME);

  const isPast = (due: string | null | undefined, now: number) =>
    Boolean(due) && Date.parse(due ?? '') <= now;

  world.whenDue((now) => {
    for (const row of services(world).all()) {
      if (row.status === 'needs_revision' && isPast(row.revision_due_at, now)) {
        // Records the deadline, not the moment of this run. With `revision_archived_at` set,
        // `waitsForSeller` still holds, so the seller can send the archived listing again.
        Object.assign(row, { status: 'archived', revision_archived_at: row.revision_due_at });
        tellSeller(world, row, 'deadline_missed');
      }
      const edit = isPublished(row) ? row.pending_edit : null;
      if (edit?.state === 'needs_edits' && isPast(edit.due_at, now)) {
        // Only the changes are lost here; the service stays published as buyers know it.
        dropProposed(row);
        tellSeller(world, row, 'edit_withdrawn');
      }
    }
    return false;
  });
}
