import { AxeBuilder } from '@axe-core/playwright';
import { expect, test } from './app';

/** Tall enough to show all samples at once: contrast is only judged in view. */
const WHOLE_PAGE = { width: 390, height: 12_000 };
const MIN_TOUCH_PX = 44;

for (const [language, theme, fontScale] of [
  ['ar', 'light', 1.3],
  ['en', 'dark', 1],
] as const) {
  test(`every widget can be read, named and touched: ${language}, ${theme}`, async ({
    openInBrowser,
  }) => {
    const page = await openInBrowser({ path: '/gallery', language, theme, device: { fontScale } });
    await page.setViewportSize(WHOLE_PAGE);
    await expect(page.getByTestId('gallery-Button')).toBeVisible();

    const { violations } = await new AxeBuilder({ page })
      // Browsers let the keyboard reach every scrolling region by themselves.
      .disableRules('scrollable-region-focusable')
      .analyze();
    expect(
      violations.flatMap(({ id, nodes }) =>
        nodes.map((node) => `${id}: ${node.html} ${node.failureSummary}`),
      ),
    ).toEqual([]);

    const small = await page.getByRole('main').evaluate((main, min) => {
      const controls = main.querySelectorAll('button, [role=button], [role=radio], input');
      return [...controls]
        .filter((control) => control.checkVisibility({ opacityProperty: true }))
        .filter((control) => control.getBoundingClientRect().height < min)
        .map((control) => control.outerHTML);
    }, MIN_TOUCH_PX);
    expect(small).toEqual([]);

    // Nothing is wider than the phone.
    expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(390);
  });
}

test('picking the other language restarts the app in it', async ({ openInBrowser }) => {
  const page = await openInBrowser({ path: '/gallery' });
  await page.getByRole('radio', { name: 'العربية' }).first().click();
  await expect(page.getByRole('heading', { name: 'معرض العناصر' })).toBeVisible();
  await expect(page.getByRole('radio', { name: 'العربية' }).first()).toBeChecked();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
});
