// The two forms on which listings are written, each with all that a listing can hold.
import {
  inPane,
  named,
  onProfile,
  ROUNDS,
  summary,
  tab,
  testId,
  typing,
  withPhone,
} from './phone.mjs';

const SELLER = 'seller@nuvel.test';
/** Its reviewers asked for edits: it stands first among the seller's services. */
const SAVED = 'clinic-appointments-system';

/**
 * `make` gets numbers from 1, so `times(3, make)` calls it with 1, 2 and 3.
 */
const times = (count, make) => Array.from({ length: count }, (_, place) => make(place + 1));
/**
 * Written over the saved service, and also the source of the unsent one. The description is 4
 * characters repeated 1240 times, 4960 in all; the three packages cost 100,000, 200,000 and
 * 300,000 and take 7, 8 and 9 days.
 */
const FULL = {
  description: 'وصف '.repeat(1240),
  packages: ['basic', 'standard', 'premium'].map((tier, place) => ({
    id: `full-${tier}`,
    tier,
    name: 'نظام مواعيد كامل',
    description: 'صفحة حجز ولوحة للعيادة وتذكير بالموعد. '.repeat(10).trim(),
    price: (place + 1) * 100_000,
    delivery_days: 7 + place,
    revisions: 1 + place,
    features: times(10, (number) => `ميزة ${number}`),
  })),
  requirement_questions: times(5, (number) => ({
    question: `ما الذي تحتاجه العيادة في الصفحة ${number}؟`,
    type: 'text',
    required: true,
    options: [],
  })),
  faq: times(8, (number) => ({
    question_ar: `كم يستغرق الجزء ${number}؟`,
    answer_ar: 'يوماً واحداً بعد استلام المحتوى. '.repeat(10).trim(),
    question_en: '',
    answer_en: '',
  })),
};

/** The same listing as the phone keeps one that was never sent. */
const UNSENT = {
  form: {
    title: 'نظام مواعيد كامل لعيادتك',
    description: FULL.description,
    tagsRaw: 'مواعيد, عيادة, حجز, موقع, طب',
    packages: Object.fromEntries(
      FULL.packages.map(
        ({ tier, name, description, price, delivery_days, revisions, features }) => [
          tier,
          {
            enabled: true,
            name,
            description,
            price: String(price),
            deliveryDays: String(delivery_days),
            revisions: String(revisions),
            features: features.join('\n'),
          },
        ],
      ),
    ),
  },
  questions: FULL.requirement_questions.map(({ question }) => question),
  faq: FULL.faq.map(({ question_ar, answer_ar }) => ({ question: question_ar, answer: answer_ar })),
};

/** Runs in the page, as only its own person's listing is offered there. */
async function keepUnsent(listing) {
  // The function is sent to the page as text, so it cannot use this module's constants: the
  // listing has to come as its argument. The draft's key ends in the id of whoever is signed in,
  // which is why the server is asked for it first.
  const token = localStorage.getItem('nuvel-secret.nuvel.access_token');
  const me = await fetch('/api/v1/auth/me', { headers: { authorization: `Bearer ${token}` } });
  const { id } = await me.json();
  localStorage.setItem(`create-service-draft.v1:${id}`, JSON.stringify(listing));
}

const [TITLE, DESCRIPTION] = ['عنوان الخدمة', 'الوصف'].map((label) => onProfile(named(label)));
const MANAGE = inPane('home', named('إدارة خدماتي'));
const CREATE = onProfile(named('إنشاء خدمة جديدة'));
const EDIT = onProfile(named('نفّذ التعديلات'));

export async function listingForms(bench) {
  // Set before the app opens, so that its first load already finds the full listing.
  await bench.sandbox.set(`services/${SAVED}`, FULL);
  await withPhone(bench, { as: SELLER }, async (phone) => {
    const { page, tap } = phone;
    // The draft has to be in storage before the new form is first opened, since that opening
    // offers to restore it.
    await page.evaluate(keepUnsent, UNSENT);
    await page.waitForSelector(MANAGE);
    for (const [what, button] of [
      ['new listing', CREATE],
      ['saved listing', EDIT],
    ]) {
      const opened = [];
      // Nine openings: the first is reported apart, and the other eight make the summary.
      for (let i = 0; i <= ROUNDS; i++) {
        await tap(MANAGE, button);
        opened.push(await tap(button, TITLE));
        // The restore button is pressed in the first opening of the new form alone, after the time
        // was taken, so filling the form does not count towards it. Later rounds find the form as
        // it was kept.
        if (i === 0 && button === CREATE)
          await page.getByRole('button', { name: 'استعادة' }).click();
        // Typing waits for the last round, when all openings have been timed, so the added words
        // cannot affect them.
        if (i === ROUNDS) {
          const field = `at the end of a full ${what}`;
          await typing(bench, phone, field, DESCRIPTION, FULL.description);
        }
        // The second tap closes all that lies on the tab, and the form is kept.
        await tap(tab('profile'), onProfile(testId('profile-header')));
        // The next round starts by tapping the button on the home tab, so that has to be in sight
        // again.
        await tap(tab('home'), MANAGE);
      }
      // `shift` also takes the slow first time out of the list, so this line has to come before
      // the summary.
      bench.report(`full ${what}, first time`, `${opened.shift()} ms`);
      bench.report(`full ${what}, again`, summary(opened));
    }
  });
}
