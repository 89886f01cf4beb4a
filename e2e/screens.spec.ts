import { openApp } from '../phone/app';
import { faultsIn } from '../phone/looks/faults';
import { puzzling } from '../phone/reader/reader';
import {
  addressOf,
  fillsApp,
  isTab,
  leaveScreen,
  openScreen,
  personFor,
  SCREEN_NAMES,
  type ScreenName,
} from '../phone/screens';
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

/** The columns of an order's steps are fixed: there it is cut on a narrow screen. */
const CUT_STEP = 'squeezed text: "Completed"';

const LARGEST = 2;
const PEOPLE = ['buyer', 'seller', 'both', 'agent', 'guest'];
/** Android 14 enlarges letters in another way than before, and Android 15 breaks lines in another way. */
const PHONES = [
  { android: 15, apiLevel: 35, fontScale: 1, width: 360 },
  { android: 15, apiLevel: 35, fontScale: 1.3, width: 320 },
  { android: 13, apiLevel: 33, fontScale: 1.3, width: 320 },
  { android: 15, apiLevel: 35, fontScale: LARGEST, width: 320 },
];
const SETTINGS = (['ar', 'en'] as const).flatMap((language) =>
  PHONES.map(({ android, ...phone }) => ({
    name: `${language}, letters ${phone.fontScale}, ${phone.width} wide, Android ${android}`,
    language,
    ...phone,
  })),
);

for (const { name: setting, ...settings } of SETTINGS) {
  // Everybody has to get past the sign-in.
  for (const person of settings.fontScale === LARGEST ? ['guest'] : PEOPLE) {
    test(`${person} reads every word: ${setting}`, async ({ workerSandbox }) => {
      test.setTimeout(120_000);
      await workerSandbox.reset();
      const as = addressOf(person);
      // Who has the screen read aloud gets other texts, which can't be selected.
      const screenReader = settings.fontScale === 1;
      const server = workerSandbox.url;
      const phone = await openApp({ server, as, screenReader, ...settings });
      const faults = new Map<string, string>();
      const look = (place: string) => {
        const { tree, frames } = phone.fabric;
        if (screenReader)
          for (const words of puzzling(phone)) faults.set(`puzzling by ear: "${words}"`, place);
        for (const { kind, text, more } of tree ? faultsIn(tree, frames) : []) {
          const fault = `${kind}: "${text}"`;
          if (fault !== CUT_STEP && !faults.has(fault)) faults.set(fault, `${place}, ${more}`);
        }
      };
      for (const name of SCREEN_NAMES) {
        if (!isTab(name) && personFor(name) !== person) continue;
        await openScreen(phone, name);
        look(name);
        if (fillsApp(name)) await leaveScreen(phone);
        const button = MORE[name]?.[settings.language];
        if (!button || personFor(name) !== person) continue;
        const before = phone.screen();
        await phone.press(button);
        expect(phone.screen(), `${name}: "${button}" shows more`).not.toBe(before);
        look(`${name}, ${button}`);
        phone.hideKeyboard();
        await phone.back();
        expect(phone.windows(), `${name}: the sheet is closed`).toHaveLength(1);
      }
      phone.stop();
      expect([...faults].map((fault) => fault.join(' on '))).toEqual([]);
    });
  }
}
