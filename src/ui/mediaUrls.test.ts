import {
  avatarVariantUrl,
  mediaUrl,
  mediumUrl,
  serviceCardImageCandidates,
  serviceCardTier,
  serviceSmallImageCandidates,
  thumbUrl,
} from './mediaUrls';

jest.mock('@/core/config', () => ({ SITE_ORIGIN: 'https://site.example' }));

const SITE = 'https://site.example';

test.each([
  [' /a.jpg ', `${SITE}/a.jpg`],
  ['a.jpg', `${SITE}/a.jpg`],
  ['http://cdn.example/a.jpg', 'http://cdn.example/a.jpg'],
  ['HTTPS://cdn.example/a.jpg', `${SITE}/HTTPS://cdn.example/a.jpg`],
  ['  ', undefined],
  [null, undefined],
])('address of "%s"', (path, url) => {
  expect(mediaUrl(path)).toBe(url);
});

test('a variant changes the last extension only and keeps the query', () => {
  expect(thumbUrl('a/b.c.jpg?v=2')).toBe(`${SITE}/a/b.c_t.jpg?v=2`);
  expect(mediumUrl('a/b.c.jpg?v=2')).toBe(`${SITE}/a/b.c_m.webp?v=2`);
  expect(mediumUrl(' ')).toBeUndefined();
});

test.each([
  ['/uploads/avatars/u1.PNG', '/uploads/avatars/u1_96.webp'],
  ['/uploads/avatars/u1.jpg?v=1#x', '/uploads/avatars/u1_96.webp?v=1#x'],
  ['/uploads/avatars/old/u1.jpg', '/uploads/avatars/old/u1.jpg'],
  ['/uploads/services/u1.jpg', '/uploads/services/u1.jpg'],
  ['/uploads/avatars/u1.gif', '/uploads/avatars/u1.gif'],
])('avatar of %s', (path, variant) => {
  expect(avatarVariantUrl(path, 96)).toBe(SITE + variant);
});

test.each([
  [160, 3, 'thumb'],
  [200, 3, 'thumb'],
  [201, 3, 'card'],
  [360, 3, 'card'],
  [400, 3, 'medium'],
])('%s points at density %s take the %s file', (width, pixelRatio, tier) => {
  expect(serviceCardTier(width, pixelRatio)).toBe(tier);
});

test('the smallest file that fills a card comes first, the uploaded one last', () => {
  expect(serviceCardImageCandidates('/s.jpg', 100, 2)).toEqual([
    `${SITE}/s_t.webp`,
    `${SITE}/s_t.jpg`,
    `${SITE}/s.jpg`,
  ]);
  expect(serviceCardImageCandidates('/s.jpg', 360, 3)).toEqual([
    `${SITE}/s_c.webp`,
    `${SITE}/s.jpg`,
  ]);
  expect(serviceSmallImageCandidates('/no-extension')).toEqual([`${SITE}/no-extension`]);
  expect(serviceSmallImageCandidates('')).toEqual([]);
});
