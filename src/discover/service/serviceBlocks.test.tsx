import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ServiceAddon, ServicePackage } from '@/core/records/services';
import { AddonsSection } from './AddonCard';
import { DeliverablesBlock } from './DeliverablesBlock';
import { FaqAccordion } from './FaqAccordion';
import { PackageCard } from './PackageCard';

const addon = (fields: Partial<ServiceAddon>): ServiceAddon => ({
  id: fields.title_en ?? '',
  is_active: true,
  title_ar: '',
  title_en: '',
  price_iqd: 5000,
  ...fields,
});

test('an add-on tells one time at most, and an inactive one nothing', async () => {
  await render(
    <AddonsSection
      addons={[
        addon({ title_en: 'Fast', delivery_in_days: 1, extra_days: 4 }),
        addon({ title_en: 'More', extra_days: 2 }),
        addon({ title_en: 'Same', extra_days: 0 }),
        addon({ title_en: 'Gone', is_active: false, extra_days: 9 }),
      ]}
    />,
  );
  expect(screen.getByText('Delivered in 1 day')).toBeTruthy();
  expect(screen.getAllByText(/^\+\d+ days?$/).map((line) => line.props.children)).toEqual([
    '+2 days',
  ]);
  expect(screen.queryByText('Gone')).toBeNull();
});

test('add-ons that are all inactive leave no heading behind', async () => {
  await render(<AddonsSection addons={[addon({ is_active: false })]} />);
  expect(screen.toJSON()).toBeNull();
});

test.each([
  [-1, 'Unlimited revisions'],
  [0, 'No revisions'],
  [1, '1 revision'],
  [2, '2 revisions'],
])('a package with %d revisions', async (revisions, words) => {
  const pkg = { id: 'p', tier: 'basic', name: 'Start', price: 1, delivery_days: 1, revisions };
  await render(<PackageCard pkg={{ ...pkg, description: null } as ServicePackage} />);
  expect(screen.getByText(words)).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();
});

test('one answer shows at most, in whichever language it was written', async () => {
  await render(
    <FaqAccordion
      entries={[
        { question_en: 'Who?', question_ar: '', answer_en: 'Me', answer_ar: '' },
        { question_en: ' ', question_ar: 'متى؟', answer_en: '', answer_ar: 'غداً' },
      ]}
    />,
  );
  expect(screen.getByText('Me')).toBeTruthy();
  await fireEvent.press(screen.getByRole('button', { name: 'متى؟' }));
  expect(screen.getByText('غداً')).toBeTruthy();
  expect(screen.queryByText('Me')).toBeNull();
  await fireEvent.press(screen.getByRole('button', { name: 'متى؟' }));
  expect(screen.queryByText('غداً')).toBeNull();
});

test('deliverables show what was said, and nothing when nothing was', async () => {
  const view = await render(
    <DeliverablesBlock deliverables={{ formats: [' '], quantity_note: ' ' }} />,
  );
  expect(screen.toJSON()).toBeNull();
  await view.rerender(<DeliverablesBlock deliverables={{ formats: [], source_files: false }} />);
  expect(screen.getByText('Source files not included')).toBeTruthy();
  await view.rerender(<DeliverablesBlock deliverables={{ formats: ['google_doc', 'blend'] }} />);
  expect(screen.getByText('Google Doc')).toBeTruthy();
  expect(screen.getByText('blend')).toBeTruthy();
});
