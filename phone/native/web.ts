// Web views: pages are fetched, not drawn. The events come in the order of RNCWebViewClient.java.
import type { Phone } from '../phone';
import type { LiveNode } from './fabric';
import type { Sending } from './line';
import { messageOf } from './values';

/** The view waits this long for the app's answer and then takes it for a yes. */
const ANSWER_MS = 250;

interface WebPage {
  /** What the app told the view to show. */
  source?: string;
  history: string[];
  /** Where in the history it stands. */
  at: number;
  title: string;
  html: string;
}

const sourceOf = ({ props }: LiveNode) => (props.newSource as { uri?: string } | undefined)?.uri;

export function createWebViews(phone: Phone) {
  const { line, report, values, settings } = phone;
  /** By the tag of their view; the last one lies on top. */
  const pages = new Map<number, WebPage>();
  const answers = new Map<number, (should: boolean) => void>();
  let lock = 1;

  function top(): [tag: number, page: WebPage] {
    const last = [...pages].at(-1);
    if (!last) throw new Error('No web page is open');
    return last;
  }

  const addressOf = ({ history, at }: WebPage) => history[at] ?? '';

  const told = (page: WebPage, loading: boolean) => ({
    url: addressOf(page),
    loading,
    title: page.title,
    canGoBack: page.at > 0,
    canGoForward: page.at < page.history.length - 1,
  });

  /** The app's side of a web view hears by a name of its own. */
  function tell(tag: number, method: string, nativeEvent: object) {
    const { messagingModuleName } = phone.fabric.find(tag)?.props ?? {};
    const event = values.toApp({ nativeEvent, messagingModuleName });
    phone.runtime.call('RNCWebViewMessagingModule', method, event);
  }

  /** What the app says to a step that a page wants to take. */
  const ask = (tag: number, page: WebPage, url: string) =>
    new Promise<boolean>((resolve) => {
      const lockIdentifier = lock++;
      const answer = (should: boolean) => {
        clearTimeout(timer);
        answers.delete(lockIdentifier);
        resolve(should);
      };
      const timer = setTimeout(() => {
        report('web view', `No answer in ${ANSWER_MS} ms: ${url}`);
        answer(true);
      }, ANSWER_MS);
      answers.set(lockIdentifier, answer);
      tell(tag, 'onShouldStartLoadWithRequest', { ...told(page, true), url, lockIdentifier });
    });

  /** `stays`: a step in the page's own history. */
  async function load(tag: number, page: WebPage, url: string, stays = false): Promise<void> {
    const dispatch = (type: string, loading: boolean, more?: object) =>
      phone.fabric.dispatch(tag, type, { ...told(page, loading), ...more });
    dispatch('topLoadingProgress', true, { progress: 0.1 });
    let answer: Awaited<ReturnType<typeof line.get>>;
    try {
      const headers = { 'accept-language': settings.language, accept: 'text/html' };
      answer = await line.get(url, { headers });
    } catch (error) {
      dispatch('topLoadingFinish', false, { url });
      dispatch('topLoadingError', false, { url, code: -2, description: messageOf(error) });
      return;
    }
    if (!pages.has(tag)) return;
    if (answer.location) {
      const next = new URL(answer.location, url).href;
      if (await ask(tag, page, next)) await load(tag, page, next, stays);
      return;
    }
    if (!stays) {
      page.history.splice(page.at + 1, Number.POSITIVE_INFINITY, url);
      page.at = page.history.length - 1;
    }
    page.html = answer.bytes.toString('utf8');
    page.title = /<title>(.*?)<\/title>/.exec(page.html)?.[1] ?? '';
    dispatch('topLoadingStart', true);
    if (answer.status >= 400) {
      dispatch('topHttpError', true, { statusCode: answer.status, description: '' });
    }
    dispatch('topLoadingProgress', false, { progress: 1 });
    dispatch('topLoadingFinish', false);
  }

  function show(tag: number, page: WebPage, source: string | undefined) {
    if (!source || page.source === source) return;
    page.source = source;
    load(tag, page, source);
  }

  return {
    open(node: LiveNode) {
      const page: WebPage = { history: [], at: -1, title: '', html: '' };
      pages.set(node.tag, page);
      show(node.tag, page, sourceOf(node));
    },
    changed(node: LiveNode) {
      const page = pages.get(node.tag);
      if (page) show(node.tag, page, sourceOf(node));
    },
    close: (tag: number) => void pages.delete(tag),
    command(tag: number, name: string) {
      const page = pages.get(tag);
      const step = { goBack: -1, goForward: 1, reload: 0 }[name];
      if (!page || step === undefined || !page.history[page.at + step]) return;
      page.at += step;
      load(tag, page, addressOf(page), true);
    },
    /** The app's answer to a step. */
    answer: (should: boolean, lockIdentifier: number) => answers.get(lockIdentifier)?.(should),

    get address(): string {
      return pages.size ? addressOf(top()[1]) : '';
    },
    get html(): string {
      return pages.size ? top()[1].html : '';
    },
    /** A link or a script of the page leads on. */
    async go(url: string) {
      const [tag, page] = top();
      const next = new URL(url, addressOf(page)).href;
      if (await ask(tag, page, next)) await load(tag, page, next);
      await phone.settle();
    },
    /** The phone needed the memory, or the page's process has failed. */
    async crash() {
      const [tag, page] = top();
      phone.fabric.dispatch(tag, 'topRenderProcessGone', { ...told(page, false), didCrash: true });
      await phone.settle();
    },
    /** The page calls its own server. */
    async call(path: string, sending?: Sending) {
      const { bytes } = await line.get(new URL(path, addressOf(top()[1])).href, sending);
      return bytes.toString('utf8');
    },
    /** The page speaks to the app. */
    async say(text: string) {
      const [tag, page] = top();
      tell(tag, 'onMessage', { ...told(page, false), data: text });
      await phone.settle();
    },
  };
}
