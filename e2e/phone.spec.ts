// The phone has to complain by itself: a journey that passes tells nothing of what went wrong aside.
import { writeFileSync } from 'node:fs';
import { setImmediate } from 'node:timers/promises';
import { expect, test } from '@playwright/test';
import { startPhone } from '../phone/host';
import { ByEar } from '../phone/journeys/byEar';
import { Screen } from '../phone/journeys/screen';
import type { PhoneSettings } from '../phone/phone';

/** An app of a few lines, which draws what `tree` returns. */
const appOf = (code: string) => `
  const ui = nativeFabricUIManager;
  const draw = (...views) => ui.completeRoot(11, views);
  const view = (tag, name, props, ...children) => {
    const made = ui.createNode(tag, name, 11, props, null);
    for (const child of children) ui.appendChild(made, child);
    return made;
  };
  const native = (name) => nativeModuleProxy[name];
  globalThis.RN$AppRegistry = { runApplication() { ${code} } };
`;

const text = `view(3, 'RCTRawText', { text: 'Hello' })`;
const FAULTS: Record<string, [code: string, complaint: RegExp]> = {
  'what nobody catches': [`throw new Error('lost')`, /^fatal: lost/],
  'a promise that nobody catches': [
    `Promise.reject(new Error('lost'))`,
    /^unhandled rejection: lost/,
  ],
  'a call without all arguments': [
    `native('DialogManagerAndroid').showAlert({})`,
    /^refused call: DialogManagerAndroid/,
  ],
  'a call with null for a text': [
    `expo.modules.ExpoSecureStore.getValueWithKeySync(null, {})`,
    /^refused call: ExpoSecureStore/,
  ],
  'words that a dialog interrupts': [
    `native('AccessibilityInfo').announceForAccessibility('Done');
     native('DialogManagerAndroid').showAlert({ title: 'Saved' }, () => {}, () => {})`,
    /^unheard: "Done", before "Saved"/,
  ],
  'a prop of another kind': [
    `draw(view(1, 'RCTView', { opacity: 'half' }))`,
    /^wrong kind of prop: RCTView.opacity = "half"/,
  ],
  'a view that the phone lacks': [`draw(view(1, 'MapView', {}))`, /^unknown view: MapView/],
  'a text outside a text': [
    `draw(view(1, 'RCTView', { testID: 'card' }, ${text}))`,
    /^text outside a text: Hello \(.*card/,
  ],
  'a picture that can’t be shown': [
    `draw(view(1, 'RCTImageView', { source: [{ uri: 'data:image/svg+xml;base64,PHN2Zy8+' }] }))`,
    /^picture: data:image\/svg/,
  ],
  nothing: [`draw(view(1, 'RCTView', {}, view(2, 'RCTText', {}, ${text})))`, /^$/],
};

for (const [name, [code, complaint]] of Object.entries(FAULTS)) {
  test(`the phone complains of ${name}`, async () => {
    const listeners = process.rawListeners('unhandledRejection');
    const phones = await Promise.all([open(code), open('')]);
    for (const phone of phones) await phone.settle();
    const [heard, besides] = phones.map(({ problems }) =>
      problems.map(({ kind, message, within }) => `${kind}: ${message} (${within})`).join(),
    );
    expect(heard).toMatch(complaint);
    expect(besides, 'the phone beside it').toBe('');

    for (const phone of phones) phone.stop();
    await setImmediate();
    expect(process.rawListeners('unhandledRejection')).toEqual(listeners);
  });
}

test('a list that came while its page was hidden can be pressed later', async () => {
  const phone = await open(`
    const around = (old, ...children) => ui.cloneNodeWithNewChildren(old, children);
    const [app, page, box, content] = [1, 2, 3, 4].map((tag) => view(tag, 'RCTView', {}));
    const hidden = ui.cloneNodeWithNewProps(page, { display: 'none' });
    const list = view(5, 'RCTScrollView', { height: 100 }, around(content, view(6, 'RCTView', { testID: 'row', height: 50 })));
    draw(around(app, around(hidden, box)));
    draw(around(app, around(hidden, around(box, list))));
    draw(around(app, around(page, around(box, list))));
  `);
  await phone.press('row');
  phone.stop();
});

/** Each row goes when it is pressed; `lead` is what the app does then. */
const rowsOf = (lead: string) => `
  const row = (tag, accessibilityLabel) =>
    view(tag, 'RCTView', { accessible: true, focusable: true, accessibilityLabel, height: 50 });
  let rows = [row(1, 'First'), row(2, 'Second'), row(3, 'Third')];
  ui.registerEventHandler((_row, type, { target }) => {
    if (type !== 'topClick') return;
    const pressed = rows.find(({ tag }) => tag === target);
    const next = rows.find((one) => ui.compareDocumentPosition(pressed, one) === 4);
    rows = rows.filter((one) => one !== pressed);
    draw(...rows);
    ${lead}
  });
  draw(...rows);
`;

test('a screen reader whose place is pressed away has to be led on', async () => {
  const apps = [rowsOf(''), rowsOf(`ui.sendAccessibilityEvent(next, 'focus')`)];
  const phones = await Promise.all(apps.map((code) => open(code, { screenReader: true })));
  const told = phones.map(async (phone) => {
    const screen = new Screen(() => phone);
    const reader = new ByEar(screen);
    await reader.press('Second');
    const { heard } = reader;
    return { heard, next: await reader.next(), complaints: [...screen.complaints] };
  });
  const lost = expect.stringMatching(/^lost place: "Second"/);
  expect(await Promise.all(told)).toEqual([
    { heard: [], next: 'First', complaints: [lost] },
    { heard: ['Third'], next: 'First', complaints: [] },
  ]);
  for (const phone of phones) phone.stop();
});

function open(code: string, settings: Partial<PhoneSettings> = {}) {
  const bundle = test.info().outputPath(`${code.length}.js`);
  writeFileSync(bundle, appOf(code));
  return startPhone({
    ...settings,
    project: process.cwd(),
    bundle,
    server: 'http://localhost:1',
    hosts: {},
    storage: { values: {}, secure: {}, layout: {}, permissions: new Map(), pushToken: '' },
  });
}
