/** New listings, and changes to those that are there. */

import { isDeepStrictEqual } from 'node:util';
import type { FastifyInstance } from 'fastify';
import type { ServicePackage } from '@/core/records/services';
import { newService, type ServiceRow, services } from '../marketplace';
import { refuse } from '../refusals';
import { mustBeSignedIn, type World } from '../world';
import {
  categoryFaults,
  type PackageEdit,
  readListingEdit,
  readNewListing,
  refuseFaults,
  shortTexts,
} from './listingFields';
import { ownListing, ownView } from './ownListings';
import { changeContent, sellersVersion } from './versions';

const SLUG_LENGTH = 60;

/**
 * Letters and digits of any script are kept, so an Arabic title gives an Arabic slug. "Logo &
 * Brand Design" becomes `logo-brand-design-` and the first six characters of the id, which tell
 * equal titles apart.
 */
function slugFor(title: string, id: string): string {
  const words = title.toLowerCase().match(/[\p{L}\p{N}]+/gu) ?? [];
  // Spreading the string cuts it by code points, so that no character is split in two at the
  // limit.
  return `${[...words.join('-')].slice(0, SLUG_LENGTH).join('')}-${id.slice(0, 6)}`;
}

/** A changed package is another one: who still has the old price on the screen can't order by it. */
function packagesAfter(
  world: World,
  row: ServiceRow,
  edits: PackageEdit[],
  removed: string[],
): ServicePackage[] {
  // The published packages are included so that a seller who goes back to an earlier price gets
  // the old id again.
  const known = [...sellersVersion(row).packages, ...row.packages];
  const edited = edits.map((edit) => {
    // Ids are blanked on both sides, so the content alone decides whether a package keeps its id
    // or gets a new one.
    const like = known.find((one) => isDeepStrictEqual({ ...one, id: '' }, { ...edit, id: '' }));
    return like ?? { id: world.id(), ...edit };
  });
  // An edit replaces the package of its tier; the other tiers stay unless they are removed.
  const kept = sellersVersion(row).packages.filter(
    ({ tier }) => !removed.includes(tier) && edits.every((one) => one.tier !== tier),
  );
  const TIERS = ['basic', 'standard', 'premium', 'custom'];
  return [...kept, ...edited].sort((a, b) => TIERS.indexOf(a.tier) - TIERS.indexOf(b.tier));
}

const lastMoveOf = (row: ServiceRow): string | null =>
  row.review_history?.findLast((one) => one.event === 'category_moved')?.at ?? null;

/**
 * An archived listing counts as rejected only if it has a reason; one archived for a missed
 * deadline can still be edited.
 */
const isRejected = ({ status, rejection_reason }: ServiceRow) =>
  status === 'rejected' || (status === 'archived' && Boolean(rejection_reason));

export function refuseRejected(row: ServiceRow): void {
  if (isRejected(row))
    throw refuse(
      409,
      'رُفضت هذه الخدمة نهائياً ولا يمكن تعديلها.',
      'This service was rejected for good and can’t be edited.',
    );
}

export function noteEdit(world: World, row: ServiceRow): void {
  row.updated_at = world.iso();
  row.edited_since_request = true;
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/services', (request) => {
    const me = mustBeSignedIn(request);
    const { draft: _draft, packages: offered, ...content } = readNewListing(request.body);
    const packages = offered.map((one) => ({ id: world.id(), ...one }));
    // Faults are refused before the row is made, so that a bad request leaves no listing behind.
    refuseFaults([...categoryFaults(world, content), ...shortTexts({ ...content, packages })]);
    const id = world.id();
    const row = newService(world, {
      ...content,
      id,
      packages,
      slug: slugFor(content.title, id),
      freelancer_id: me.id,
      status: 'draft',
      published_at: null,
    });
    return ownView(world, services(world).add(row));
  });

  app.put('/services/:id', (request) => {
    const { row } = ownListing(world, request);
    refuseRejected(row);
    const edit = readListingEdit(request.body);
    const before = sellersVersion(row);
    // An editor opened before the reviewers moved the listing still shows the old category. Its
    // choice is then ignored, so that saving another field doesn't undo the move.
    const knowsCategory = edit.category_move_seen === lastMoveOf(row);
    const category_id = (knowsCategory && edit.category_id) || before.category_id;
    const subcategory_id = knowsCategory ? edit.subcategory_id : before.subcategory_id;
    const packages = packagesAfter(world, row, edit.packages ?? [], edit.removed_tiers ?? []);
    const { title, description, requirement_questions = before.requirement_questions } = edit;
    // The last check before the row is written to; a refused edit must change nothing.
    refuseFaults([
      ...categoryFaults(world, { category_id, subcategory_id }),
      ...shortTexts({ description, packages }, before),
    ]);

    const { tags, faq = row.faq, deliverables = row.deliverables } = edit;
    const atOnce = { tags, faq, deliverables };
    // Compared before the assignment below, after which both sides would be equal. These three
    // fields go into the row at once, even when the service is published; the others go through
    // `changeContent`.
    const isNewAtOnce = !isDeepStrictEqual(atOnce, {
      tags: row.tags,
      faq: row.faq,
      deliverables: row.deliverables,
    });
    Object.assign(row, atOnce);
    const isNewContent = changeContent(world, row, {
      title,
      description,
      category_id,
      subcategory_id,
      packages,
      requirement_questions,
    });
    // Saving without a change doesn't count as an edit, so `refuseUnchanged` still stops a listing
    // that was merely saved again.
    if (isNewAtOnce || isNewContent) noteEdit(world, row);
    return ownView(world, row);
  });
}
