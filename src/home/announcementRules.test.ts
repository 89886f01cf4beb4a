import type { Announcement } from '@/core/api/systemApi';
import { shownAnnouncement } from './announcementRules';

const NOW = Date.parse('2027-03-01T12:00:00Z');
const base: Announcement = {
  is_active: true,
  ends_at: null,
  message_ar: 'صيانة الليلة',
  message_en: 'Maintenance tonight',
  severity: 'warning',
  updated_at: '2027-03-01T10:00:00Z',
};

test.each<[string, Partial<Announcement>, string | null, string | null]>([
  ['active', {}, null, 'صيانة الليلة'],
  ['not active', { is_active: false }, null, null],
  ['ends in a minute', { ends_at: '2027-03-01T12:01:00Z' }, null, 'صيانة الليلة'],
  ['ends now', { ends_at: '2027-03-01T12:00:00Z' }, null, null],
  ['has an unreadable end', { ends_at: 'soon' }, null, 'صيانة الليلة'],
  ['is written in English only', { message_ar: '' }, null, 'Maintenance tonight'],
  ['has no text', { message_ar: '', message_en: '' }, null, null],
  ['was closed', {}, base.updated_at, null],
  ['was closed in an older version', {}, '2027-02-01T10:00:00Z', 'صيانة الليلة'],
  ['is critical and was closed', { severity: 'critical' }, base.updated_at, 'صيانة الليلة'],
])('an announcement that %s', (_name, change, dismissedAt, text) => {
  const known = { data: { ...base, ...change }, dismissedAt };
  expect(shownAnnouncement(known, true, NOW)?.text ?? null).toBe(text);
});

test('an unknown severity is drawn as information', () => {
  const data = { ...base, severity: 'party' as never };
  expect(shownAnnouncement({ data, dismissedAt: null }, false, NOW)).toEqual({
    text: 'Maintenance tonight',
    severity: 'info',
    dismissible: true,
  });
});
