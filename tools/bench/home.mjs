import { BACK, inPane, REST_MS, ROUNDS, summary, tab, testId, withPhone } from './phone.mjs';

const CARDS = ['refund', 'needs-edits', 'unpaid', 'active-orders', 'balance'];
const PROFILE = inPane('profile', testId('profile-header'));

export async function homePage(bench) {
  await returns(bench, 'a seller', 'seller@nuvel.test', 'balance');
  await fillHome(bench.sandbox, 'buyer@nuvel.test');
  await returns(bench, 'a busy buyer', 'buyer@nuvel.test', 'unpaid');
}

/** Everything that the home page can ask of a buyer who also sells. */
async function fillHome(sandbox, email) {
  const { id } = await sandbox.set(`users/${email}`, { is_email_verified: false });
  await sandbox.set('refund_details/bench', { user_id: id, amount: 45_000, state: 'open' });
  const edits = {
    status: 'needs_revision',
    revision_note: 'أضف صورة.',
    title: 'شعار بالخط العربي',
  };
  for (const slug of ['bench-1', 'bench-2']) {
    await sandbox.set(`services/${slug}`, { freelancer_id: id, ...edits });
  }
}

/** Back on the home page: from another tab, which leaves it as it is, and from a screen above it. */
function returns(bench, who, as, lastCard) {
  return withPhone(bench, { as }, async ({ page, tap }) => {
    const shown = inPane('home', testId(`home-${lastCard}`));
    await page.evaluate((card) => window.bench.drawn(card), shown);
    // The background calls of the start come late.
    await page.waitForTimeout(3 * REST_MS);
    const cards = await page.evaluate(
      (names) => names.filter((name) => document.querySelector(`[data-testid="home-${name}"]`)),
      CARDS,
    );
    const back = async (away, there, home) => {
      const times = [];
      for (let i = 0; i < ROUNDS; i++) {
        await tap(away, there);
        times.push(await tap(home, shown));
      }
      return summary(times);
    };
    bench.report(`home of ${who}, its cards`, cards.join(', '));
    bench.report('back from another tab', await back(tab('profile'), PROFILE, tab('home')));
    const [bell, leave] = [testId('home-notifications'), BACK].map((one) => inPane('home', one));
    bench.report('back from a screen above', await back(bell, leave, leave));
  });
}
