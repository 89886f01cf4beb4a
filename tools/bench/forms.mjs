import { BACK, feltFrames, inPane, named, tab, testId, thereAndBack, withPhone } from './phone.mjs';

/** The largest form of the profile: it opens from the tab, and a long text is typed on in it. */
export function profileEditor(bench) {
  return withPhone(bench, { as: 'buyer@nuvel.test' }, async (phone) => {
    await phone.tap(tab('profile'), inPane('profile', testId('profile-header')));
    const [from, to, back] = [named('تعديل الملف الشخصي'), named('نبذة'), BACK].map((one) =>
      inPane('profile', one),
    );
    const times = await thereAndBack(phone, { from, to, back });
    bench.report('profile editor, first time', times.first);
    bench.report('profile editor, again', times.again);

    await phone.tap(from, to);
    bench.report('typing at the end of a long bio', await typeOn(phone, to, 'نبذة '.repeat(390)));
  });
}

/** Types some words at the end of a long text. */
export async function typeOn({ page }, field, text) {
  const input = page.locator(field);
  await input.fill(text);
  await input.press('Control+End');
  return feltFrames(page, () => page.keyboard.type('كلمات أخرى', { delay: 120 }));
}
