// A web page within the app, read from its HTML. Scripts don't run: what the local marketplace's own
// pages do when a button is pressed stands here again.
import type { Phone } from '../phone';
import { button, type Seen, text, view } from './systemWindows';

const SEEN = /<(button|a|h1|p)\b([^>]*)>([\s\S]*?)<\/\1>/g;

const pageOf = ({ web }: Phone) => web.address.replace(/\?.*/, '');

const TROUBLES: Record<string, (phone: Phone) => string> = {
  busy: (phone) => `${pageOf(phone)}?trouble=busy&at=${Date.now()}`,
  silent: (phone) => `${pageOf(phone)}?trouble=silent&at=${Date.now()}`,
  insecure: () => 'http://card-check.example/confirm',
  stranger: (phone) => `https://prizes.example/?back=${encodeURIComponent(pageOf(phone))}`,
};

/** What a press does, by the attribute that tells it. */
const PRESSES: Record<string, (phone: Phone, value: string) => Promise<unknown>> = {
  async 'data-ending'(phone, ending) {
    const address = `${pageOf(phone)}?ending=${ending}&lang=${phone.rtl ? 'ar' : 'en'}`;
    await phone.web.go(JSON.parse(await phone.web.call(address, { method: 'POST' })).back);
  },
  'data-trouble': (phone, trouble) => phone.web.go(TROUBLES[trouble]!(phone)),
  href: ({ web }, address) => web.go(address.replaceAll('&amp;', '&')),
  id({ web }, id) {
    const requestId = new URL(web.address).searchParams.get('request_id');
    const told =
      id === 'pass' ? { type: 'turnstile_token', token: 'human' } : { type: 'turnstile_cancel' };
    return web.say(JSON.stringify({ ...told, requestId }));
  },
};

export function webPage(phone: Phone): Seen {
  const { web, rtl } = phone;
  const other = new RegExp(`<span lang="${rtl ? 'en' : 'ar'}">[\\s\\S]*?</span>`, 'g');
  const html = (web.html ?? '').replace(other, '');
  const seen = [...html.matchAll(SEEN)].map(([, tag, attributes = '', content = '']) => {
    const words = content.replace(/<[^>]+>/g, ' ').trim();
    if (tag === 'h1') return text(words, { role: 'heading' });
    const [, name = '', value = ''] =
      /(data-ending|data-trouble|href|id)="([^"]+)"/.exec(attributes) ?? [];
    if (tag === 'p' || !name) return text(words);
    const press = () => PRESSES[name]!(phone, value);
    return button(words, [words], press, tag === 'a' ? 'link' : 'button');
  });
  return view('WebPage', {}, seen);
}
