import { requestTurnstile, setTurnstileAvailable, useTurnstile } from '@/core/api/botChallenge';
import { takeChallengeMessage } from './TurnstileVerification';

jest.mock('@/device/WebPage', () => ({ WebPage: () => null }));

// A phone names the origin of the page that speaks, and nothing more of its address.
const SITE = 'https://nuvel.example';

test('only the site’s own page passes the open challenge', async () => {
  setTurnstileAvailable(true);
  const outcome = requestTurnstile({ siteKey: 'key', action: 'login' });
  const { requestId } = useTurnstile.getState().pending!;
  const say = (origin: string, token: string, about = requestId) =>
    takeChallengeMessage(
      { origin, text: JSON.stringify({ type: 'turnstile_token', requestId: about, token }) },
      requestId,
    );
  say('https://thief.example', 'of a stranger');
  say(SITE, 'of an earlier challenge', 'earlier');
  takeChallengeMessage({ origin: SITE, text: 'no JSON' }, requestId);
  say(SITE, 'good');
  expect(await outcome).toBe('good');
  setTurnstileAvailable(false);
});
