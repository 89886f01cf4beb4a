/**
 * A published service has two versions: its row is what buyers see, `proposed` what the seller has
 * changed since and the reviewers have not approved yet. Any other listing has its row alone.
 */
import { isDeepStrictEqual } from 'node:util';
import type { ServicePackage } from '@/core/records/services';
import type { ReviewedContent, ServiceRow } from '../marketplace';
import type { World } from '../world';

export const isPublished = ({ status }: ServiceRow) => status === 'active' || status === 'paused';

/** The listing as its seller left it: the editor goes on from there. */
export const sellersVersion = (row: ServiceRow): ServiceRow => ({ ...row, ...row.proposed });

const withoutIds = (packages: ServicePackage[]) => packages.map(({ id: _id, ...rest }) => rest);

function isSame(key: string, one: unknown, other: unknown): boolean {
  return key === 'packages'
    ? isDeepStrictEqual(withoutIds(one as ServicePackage[]), withoutIds(other as ServicePackage[]))
    : isDeepStrictEqual(one, other);
}

/** Takes over what differs from the seller's version; true when anything did. */
export function changeContent(
  world: World,
  row: ServiceRow,
  changes: Partial<ReviewedContent>,
): boolean {
  const before = sellersVersion(row);
  const news = Object.entries(changes).filter(
    ([key, value]) => !isSame(key, value, before[key as keyof ReviewedContent]),
  );
  if (news.length === 0) return false;
  if (isPublished(row)) propose(world, row, Object.fromEntries(news));
  else Object.assign(row, Object.fromEntries(news));
  return true;
}

function propose(world: World, row: ServiceRow, news: Partial<ReviewedContent>): void {
  const differing = Object.entries({ ...row.proposed, ...news }).filter(
    ([key, value]) => !isSame(key, value, row[key as keyof ReviewedContent]),
  );
  const proposed = differing.length > 0 ? Object.fromEntries(differing) : null;
  const isNewer = !isDeepStrictEqual(proposed, row.proposed);
  row.proposed = proposed;
  // After a request for changes the edit goes back to the reviewers when its seller sends it.
  if (!isNewer || row.pending_edit?.state === 'needs_edits') return;
  row.pending_edit = proposed && {
    ...row.pending_edit,
    state: 'in_review',
    submitted_at: world.iso(),
  };
}

/** What was proposed becomes the listing itself. */
export function takeProposed(row: ServiceRow): void {
  Object.assign(row, row.proposed);
  dropProposed(row);
}

export function dropProposed(row: ServiceRow): void {
  row.proposed = null;
  row.pending_edit = null;
}
