import { alertLinkNotOpened, openUrl } from '@/core/openUrl';
import { detectMediaProvider, mediaProviderLabel, openMediaLink } from './mediaLinks';

jest.mock('@/core/openUrl', () => ({ openUrl: jest.fn(), alertLinkNotOpened: jest.fn() }));

test.each([
  ['https://www.youtube.com/watch?v=1', 'youtube'],
  ['HTTPS://M.YOUTUBE.COM', 'youtube'],
  ['https://youtu.be/abc', 'youtube'],
  ['https://me:secret@player.vimeo.com:443/video/1', 'vimeo'],
  ['https://soundcloud.com#t=1', 'soundcloud'],
  ['https://myyoutube.com/watch', null],
  ['https://youtube.com.example.org/', null],
  ['https://example.org/youtube.com', null],
  ['https://example.org?@youtube.com', null],
  ['https://example.org#@youtube.com/', null],
  ['https://example.org\\@youtube.com/', null],
  ['https://example.org\\.youtube.com/', null],
  ['youtube.com/watch?v=1', null],
  ['', null],
  [null, null],
])('%s leads to %s', (url, provider) => {
  expect(detectMediaProvider(url)).toBe(provider);
});

test('the label names the site only when it is known', () => {
  expect(mediaProviderLabel('vimeo', true)).toBe('شاهد على Vimeo');
  expect(mediaProviderLabel(detectMediaProvider('https://example.org'), false)).toBe('Open link');
});

test.each([
  ['https://example.org/clip', openUrl, alertLinkNotOpened],
  ['Http://example.org', openUrl, alertLinkNotOpened],
  ['intent://pay#Intent;scheme=bank;end', alertLinkNotOpened, openUrl],
  ['javascript:alert(1)//https://example.org', alertLinkNotOpened, openUrl],
  ['tel:+9647700000000', alertLinkNotOpened, openUrl],
])('%s is opened only as a web address', (url, called, notCalled) => {
  jest.clearAllMocks();
  openMediaLink(url);
  expect(called).toHaveBeenCalledWith(url);
  expect(notCalled).not.toHaveBeenCalled();
});
