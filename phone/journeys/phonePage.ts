import { type AppPhone, type AppStart, HOSTS, openApp } from '../app';
import { createLine } from '../native/line';
import type { PhoneStorage } from '../phone';
import { ByEar } from './byEar';
import { finger } from './finger';
import { PhoneLocator } from './locator';
import { otherApps } from './otherApps';
import type { Answer, Opening, Page, Role, RoleOptions, Words } from './page';
import { until } from './patience';
import { Screen, textOf } from './screen';
import { webPage } from './webPage';

const WINDOW = { width: 390, height: 844 };

/** What a person has on their phone before they open the app. */
function startOf(server: string, opening: Opening): AppStart {
  const { language = 'en', theme, as, link, push, device = {}, storage = {} } = opening;
  const { toPhone } = createLine({ server, hosts: HOSTS });
  const values = Object.entries(storage).map(([key, value]) => [key, toPhone(value)]);
  return {
    server,
    ...WINDOW,
    language,
    as,
    link: link ? toPhone(link) : null,
    values: { ...Object.fromEntries(values), ...(theme && { 'nuvel.theme_mode': theme }) },
    fontScale: device.fontScale ?? 1,
    screenReader: device.screenReader ?? false,
    canOpen: (url: string) => device.authenticatorApp || !url.startsWith('otpauth:'),
    askAboutNotifications: opening.askAboutNotifications,
    notificationsOn: opening.notificationsOn,
    launchMessage: push && {
      messageId: '0:1',
      data: push.data,
      notification: { title: push.title },
    },
  };
}

/** Playwright's page over a phone. */
export class PhonePage implements Page {
  static async open(server: string, opening: Opening): Promise<PhonePage> {
    const page = new PhonePage(startOf(server, opening));
    await page.start();
    return page;
  }

  private readonly screen = new Screen(() => this.phone);
  private readonly top = new PhoneLocator(this.screen, 'page', () => [this.screen.all()]);
  /** The app as a screen reader tells it; the page has to be opened with one. */
  readonly reader = new ByEar(this.screen);
  private readonly others = otherApps(() => this.phone);
  phone!: AppPhone;
  private ahead = 0;

  private constructor(private readonly beginning: AppStart) {}

  private async start(storage?: PhoneStorage): Promise<void> {
    this.phone = await openApp({
      ...this.beginning,
      ...(storage && { storage, link: null, launchMessage: null }),
      ...this.others.settings,
      ahead: this.ahead,
      onRestart: () => setTimeout(() => this.restart(), 50),
      onProblem: (problem) => {
        const { kind, message, within = '', stack = '' } = problem;
        const top = stack.split('\n').slice(1, 4).join('\n');
        // The server may answer what it likes, and a busy machine is slow.
        if (!/: Unexpected HTTP code|^No answer in/.test(message)) {
          this.screen.complaints.add(`${kind}: ${message} ${within} ${top}`.trim());
        }
      },
    });
  }

  /** All that a developer would see on the phone by now, and what nobody would. */
  complaints(): string[] {
    this.screen.watch();
    return [...this.screen.complaints];
  }

  async reload(): Promise<void> {
    // Nobody ends an app within a blink.
    await this.phone.settle(100);
    await this.restart();
  }

  private async restart(): Promise<void> {
    const { storage, files } = this.phone;
    this.phone.stop();
    await this.start(storage);
    // The app's own folders outlive it; its leave to read a picked document may not.
    for (const [address, bytes] of files) {
      if (address.startsWith('file:')) this.phone.files.set(address, bytes);
    }
  }

  getByRole = (role: Role, options?: RoleOptions) => this.top.getByRole(role, options);
  getByText = (text: Words, options?: { exact?: boolean }) => this.top.getByText(text, options);
  getByLabel = (text: Words, options?: { exact?: boolean }) => this.top.getByLabel(text, options);
  getByPlaceholder = (text: Words) => this.top.getByPlaceholder(text);
  getByTestId = (id: Words) => this.top.getByTestId(id);
  locator = (selector: string) => this.top.locator(selector);
  frameLocator = () => new PhoneLocator(this.screen, 'web page', () => [webPage(this.phone)]);

  async goBack(): Promise<void> {
    // The keyboard takes the first press; a browser has none.
    if (this.phone.keyboard) await this.phone.back();
    await this.phone.back();
  }

  keyboard = {
    press: (key: string) => (key === 'Escape' ? this.goBack() : this.screen.pressKey(key)),
    type: async (text: string) => {
      for (const letter of text) {
        const field = this.screen.focusedField();
        await this.phone.type(field, this.screen.valueOf(field) + letter);
      }
    },
  };

  mouse = finger(this.screen);

  clock = {
    install: async ({ time }: { time?: number } = {}) => {
      if (time !== undefined) await this.clock.fastForward(time - Date.now() - this.ahead);
    },
    fastForward: async (ms: number) => {
      this.ahead += ms;
      this.phone.runtime.fastForward(ms);
      await this.phone.settle();
    },
  };

  setViewportSize = (size: { width: number; height: number }) => this.phone.resize(size);

  waitForEvent = (_name: 'filechooser') => this.others.fileChooser();

  waitForResponse(wanted: RegExp | ((answer: Answer) => boolean)): Promise<Answer> {
    const { answerListeners } = this.phone;
    return new Promise((resolve) => {
      const hear = ({ method, url }: { method: string; url: string }) => {
        const finished = () => this.phone.settle();
        const answer = { url: () => url, request: () => ({ method: () => method }), finished };
        if (!(wanted instanceof RegExp ? wanted.test(url) : wanted(answer))) return;
        answerListeners.delete(hear);
        resolve(answer);
      };
      answerListeners.add(hear);
    });
  }

  /** A link comes while the app runs. */
  async follow(link: string): Promise<void> {
    // Before the first screen a phone hands it over as the one that started the app.
    await until(() => {
      if (!textOf(this.screen.all())) throw new Error('The app shows nothing yet');
    });
    await this.phone.settle(200);
    await this.phone.link(this.phone.line.toPhone(link));
  }

  /** In the server's names, as a journey knows them. */
  lastOpened(): string | undefined {
    const address = this.phone.opened.at(-1)?.replace(/^browser:/, '');
    return address && this.phone.line.toServer(address);
  }

  /** All that the app keeps on the phone; secrets have the names that they have in a browser. */
  stored(): Record<string, string> {
    const { values, secure } = this.phone.storage;
    const secrets = Object.entries(secure);
    const named = secrets.map(([key, value]) => [key.replace(/^nuvel-/, 'nuvel-secret.'), value]);
    return { ...values, ...Object.fromEntries(named) };
  }
}
