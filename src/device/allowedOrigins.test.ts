import { originAllowed } from './allowedOrigins';

const ALLOWED = ['https://nuvel.example', 'http://pay.localhost:8080', 'about:blank'];

it.each([
  ['https://nuvel.example/path?x=1', true],
  ['HTTPS://Nuvel.Example', true],
  ['http://pay.localhost:8080/#top', true],
  ['about:blank', true],
  ['https://nuvel.example.thief.example/', false],
  ['https://nuvel.example@thief.example/', false],
  ['http://nuvel.example/', false],
  ['http://pay.localhost:9090/', false],
  ['intent://nuvel.example#Intent;end', false],
  ['about:srcdoc', false],
])('%s may load: %s', (url, allowed) => {
  expect(originAllowed(url, ALLOWED)).toBe(allowed);
});
