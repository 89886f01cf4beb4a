import { SITE_ORIGIN } from '@/core/config';
import { serviceShareText, serviceShareUrl } from './serviceShare';

test.each([
  ['9F3C21AB-0000-4000-8000-000000000001', '/s/9f3c21ab'],
  ['service-17', '/en/services/%D8%B4%D8%B9%D8%A7%D8%B1%20%26%20logo#src=share'],
  [undefined, '/en/services/%D8%B4%D8%B9%D8%A7%D8%B1%20%26%20logo#src=share'],
])('the link of service %s', (id, path) => {
  expect(serviceShareUrl('شعار & logo', id)).toBe(SITE_ORIGIN + path);
});

test('the words follow the title, then the interface', () => {
  expect(serviceShareText('تصميم logo')).toBe('تصميم logo: اطلب الآن من نوفيل');
  expect(serviceShareText('Logo')).toBe('Logo: Order on Nuvel');
});
