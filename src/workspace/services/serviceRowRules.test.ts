import type { Service } from '@/core/records/services';
import { rowActions, sortServices } from './serviceRowRules';

const service = (fields: Partial<Service>) => ({ orders_count: 0, ...fields }) as Service;
const needsEdits = { state: 'needs_edits' as const };

test.each<[Partial<Service>, main: string | null, second: string | null, more: string]>([
  [{ status: 'draft' }, 'Send for review!', null, 'delete'],
  [{ status: 'pending_review' }, null, null, ''],
  [{ status: 'needs_revision' }, 'Make the edits!', null, 'delete'],
  [{ status: 'active' }, 'Edit', 'analytics', 'pause delete'],
  [{ status: 'active', orders_count: 2 }, 'Edit', 'analytics', 'pause archive'],
  [
    { status: 'active', pending_edit: needsEdits },
    'Make the changes!',
    'analytics',
    'pause delete',
  ],
  [{ status: 'paused' }, 'Edit', 'resume', 'analytics delete'],
  [{ status: 'paused', orders_count: 1 }, 'Edit', 'resume', 'analytics archive'],
  [{ status: 'rejected' }, 'Create a new service!', null, 'delete'],
  [{ status: 'rejected', orders_count: 1 }, 'Create a new service!', null, 'archive'],
  [
    { status: 'archived', revision_archived_at: '2027-01-01' },
    'Make the edits & resubmit!',
    null,
    'delete',
  ],
  [{ status: 'archived', orders_count: 4 }, null, null, 'restore'],
  [{ status: 'archived', rejection_reason: 'No' }, 'Create a new service!', null, ''],
])('%j offers "%s", "%s" and "%s"', (fields, main, second, more) => {
  const actions = rowActions(service(fields), false);
  const label = actions.main && actions.main.label + (actions.main.filled ? '!' : '');
  expect([label, actions.second, actions.more.join(' ')]).toEqual([main, second, more]);
});

test('what waits for the seller comes first, what they put away last', () => {
  const rows = [
    service({ id: 'put away', status: 'archived', updated_at: '2027-03-01' }),
    service({ id: 'live', status: 'active', updated_at: '2027-02-02' }),
    service({ id: 'same day', status: 'draft', updated_at: '2027-02-02' }),
    service({ id: 'newer', status: 'paused', updated_at: '2027-02-03' }),
    service({ id: 'edits', status: 'needs_revision', updated_at: '2026-01-01' }),
    service({ id: 'edit', status: 'active', pending_edit: needsEdits, updated_at: '2026-01-02' }),
  ];
  const ids = sortServices(rows).map(({ id }) => id);
  expect(ids).toEqual(['edit', 'edits', 'newer', 'live', 'same day', 'put away']);
});
