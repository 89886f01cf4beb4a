// A web page within the app, read from its HTML. Scripts don't run: what the local marketplace's own
// pages do when a button is pressed stands here again.
import type { Phone } from '../phone';
import { button, type Seen, text, view } from './systemWindows';

const SEEN = /<(button|a|h1|p)\b([^>]*)>([\s\S]*?)<\/\1>/g;

const SIGNS: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', '#39': "'" };
const plain = (text: string) => text.replace(/&(\w+|#39);/g, (sign, name) => SIGNS[name] ?? sign);

const pageOf = ({ web }: Phone) => web.address.replace(/\?.*/, '');

const goTo = (address: (page: string) => string) => (phone: Phone) =>
  phone.web.go(address(pageOf(phone)));

const TROUBLES: Record<string, (phone: Phone) => Promise<unknown>> = {
  busy: goTo((page) => `${page}?trouble=busy&at=${Date.now()}`),
  silent: goTo((page) => `${page}?trouble=silent&at=${Date.now()}`),
  insecure: goTo(() => 'http://card-check.example/confirm'),
  app: goTo(() => 'bankapp://confirm'),
  stranger: goTo((page) => `https://prizes.example/?back=${encodeURIComponent(page)}`),
  lost: ({ web }) => web.crash(),
};

/** What a press does, by the attribute that tells it. */
const PRESSES: Record<string, (phone: Phone, value: string) => Promise<unknown>> = {
  async 'data-ending'(phone, ending) {
    const address = `${pageOf(phone)}?ending=${ending}&lang=${phone.rtl ? 'ar' : 'en'}`;
    await phone.web.go(JSON.parse(await phone.web.call(address, { method: 'POST' })).back);
  },
  'data-trouble': (phone, trouble) => TROUBLES[trouble]!(phone),
  href: ({ web }, address) => web.go(address),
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
    const words = plain(content.replace(/<[^>]+>/g, ' ')).trim();
    if (tag === 'h1') return text(words, { role: 'heading' });
    const [, name = '', value = ''] =
      /(data-ending|data-trouble|href|id)="([^"]+)"/.exec(attributes) ?? [];
    if (tag === 'p' || !name) return text(words);
    const press = () => PRESSES[name]!(phone, plain(value));
    return button(words, [words], press, tag === 'a' ? 'link' : 'button');
  });
  return view('WebPage', {}, seen);
}
