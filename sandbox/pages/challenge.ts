import { frameSteps } from './frameSteps';
import { type Language, sheet } from './sheet';

const TEXTS = {
  ar: {
    title: 'تحقّق سريع',
    why: 'نتأكد أنك إنسان قبل أن نكمل.',
    confirm: 'أنا إنسان',
    checking: 'لحظة من فضلك…',
    done: 'تم التحقق.',
    leave: 'ليس الآن',
  },
  en: {
    title: 'A quick check',
    why: 'We make sure that you are a person before we go on.',
    confirm: 'I am human',
    checking: 'One moment…',
    done: 'Done.',
    leave: 'Not now',
  },
};

const CHECK_MS = 500;

/**
 * Stands in for the human-verification page. It tells the app what the real one tells it: a token once the
 * challenge is passed, or that the person gave up. To see it fail, plan an answer for its path with
 * `POST /sandbox/answer`.
 */
export function challengePage(language: Language, theme: 'light' | 'dark' | undefined): string {
  const text = TEXTS[language];
  return sheet({
    language,
    theme,
    title: text.title,
    script: frameSteps(),
    body: `<main><div class="card"><h1>${text.title}</h1><p id="state" role="status">${text.why}</p>
<button id="pass">${text.confirm}</button> <button id="leave" class="plain">${text.leave}</button></div></main>
<script>
const requestId = new URLSearchParams(location.search).get('request_id');
const tell = (message) => window.ReactNativeWebView?.postMessage(JSON.stringify({ ...message, requestId }));
const say = (text) => { document.getElementById('state').textContent = text; };
document.getElementById('pass').onclick = (event) => {
  event.target.disabled = true;
  say(${JSON.stringify(text.checking)});
  setTimeout(() => {
    say(${JSON.stringify(text.done)});
    tell({ type: 'turnstile_token', token: 'human-' + Math.random().toString(36).slice(2) });
  }, ${CHECK_MS});
};
document.getElementById('leave').onclick = () => tell({ type: 'turnstile_cancel' });
</script>`,
  });
}
