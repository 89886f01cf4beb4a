import { openApp } from '../phone/app';
import { faultsIn } from '../phone/looks/faults';
import { createLayout } from '../phone/looks/layout';
import { puzzling } from '../phone/reader/reader';
import { isTab, openScreen, personFor, SCREEN_NAMES, type ScreenName } from '../phone/screens';
import { expect, test } from './app';

/** Buttons that show more of a screen, most of them in a sheet. */
const MORE: { [Name in ScreenName]?: { ar: string; en: string } } = {
  browse: { ar: 'تصفية', en: 'Filter' },
  service_detail: { ar: 'اطلب الآن', en: 'Order now' },
  thread: { ar: 'إرفاق وخيارات الرسالة', en: 'Attach and message options' },
  notifications: { ar: 'تصفية حسب الفئة', en: 'Filter by category' },
  job_list: { ar: 'الفلاتر', en: 'Filters' },
  job_detail: { ar: 'تقديم عرض سعر', en: 'Submit a proposal' },
  job_proposals: { ar: 'مراجعة', en: 'Review' },
  my_proposals: { ar: 'تعديل العرض', en: 'Edit offer' },
  contract_detail: { ar: 'مراجعة التسليم', en: 'Review work' },
  portfolio_manager: { ar: '+ إضافة عنصر', en: '+ Add item' },
  my_reviews: { ar: 'الرد على التقييم', en: 'Reply to this review' },
  edit_profile: { ar: 'طلب تصحيح الاسم', en: 'Request a name correction' },
  quick_replies: { ar: '+ إضافة ردّ', en: '+ Add reply' },
};

const PEOPLE = ['buyer', 'seller', 'both', 'agent'];
const SETTINGS = (['ar', 'en'] as const).flatMap((language) =>
  [1, 1.3].map((fontScale) => ({ language, fontScale })),
);

// Android 14 enlarges letters in another way than before, and Android 15 breaks lines in another way.
const OLDER = 33;
const NEWER = 35;

for (const { language, fontScale } of SETTINGS) {
  for (const person of PEOPLE) {
    test(`${person} reads every word: ${language}, letters ${fontScale}`, async ({
      workerSandbox,
    }) => {
      test.setTimeout(120_000);
      await workerSandbox.reset();
      const as = `${person}@nuvel.test`;
      const server = workerSandbox.url;
      // Who has the screen read aloud gets other texts, which can't be selected.
      const screenReader = fontScale === 1;
      const phone = await openApp({
        server,
        as,
        language,
        fontScale,
        screenReader,
        apiLevel: NEWER,
      });
      const older = createLayout();
      const faults = new Map<string, string>();
      const look = (place: string) => {
        const { tree, frames } = phone.fabric;
        if (!tree) return;
        if (screenReader)
          for (const words of puzzling(phone)) faults.set(`puzzling by ear: "${words}"`, place);
        const { width, height, scale: density } = phone.settings;
        const screen = { width, height, density, fontScale, rtl: phone.rtl, apiLevel: OLDER };
        for (const [android, boxes] of [
          ['13', older.layout(tree, screen)],
          ['15', frames],
        ] as const) {
          for (const { kind, text, more } of faultsIn(tree, boxes)) {
            const fault = `${kind}: "${text}"`;
            if (!faults.has(fault)) faults.set(fault, `${place}, Android ${android}, ${more}`);
          }
        }
      };
      for (const name of SCREEN_NAMES) {
        if (!isTab(name) && personFor(name) !== as) continue;
        await openScreen(phone, name);
        look(name);
        const button = MORE[name]?.[language];
        if (!button || personFor(name) !== as) continue;
        const before = phone.screen();
        await phone.press(button);
        expect(phone.screen(), `${name}: "${button}" shows more`).not.toBe(before);
        look(`${name}, ${button}`);
        phone.hideKeyboard();
        await phone.back();
        expect(phone.windows(), `${name}: the sheet is closed`).toHaveLength(1);
      }
      older.free();
      phone.stop();
      expect([...faults].map((fault) => fault.join(' on '))).toEqual([]);
    });
  }
}
