import { alert } from '@/device/alerts';
import { setNextDirection } from '@/device/direction';
import { getLocalePreference, setLocalePreference } from '@/ui/language/localePreference';
import { reloadForSavedLocale } from '@/ui/language/localeSwitch';
import { repairLanguage } from './languageRepair';

jest.mock('@/device/alerts');
jest.mock('@/device/direction', () => ({ isRtl: true, setNextDirection: jest.fn() }));
jest.mock('@/ui/language/localePreference');
jest.mock('@/ui/language/localeSwitch');

type Case = { saved: 'ar' | 'en' | null; reloads?: boolean; direction?: boolean; told?: string };

test.each<Case>([
  { saved: null },
  { saved: 'ar' },
  { saved: 'en', reloads: true, direction: false },
  // In the saved language, not in that of this run.
  { saved: 'en', reloads: false, direction: false, told: 'Restart required' },
])(
  'a right-to-left start with $saved saved: $told',
  async ({ saved, reloads, direction, told }) => {
    jest.clearAllMocks();
    jest.mocked(getLocalePreference).mockResolvedValue(saved as never);
    jest.mocked(reloadForSavedLocale).mockResolvedValue(reloads === true);
    await repairLanguage(Promise.reject(new Error('Nothing to restore')));
    expect(jest.mocked(setLocalePreference).mock.calls).toEqual(saved === null ? [['ar']] : []);
    expect(jest.mocked(setNextDirection).mock.calls).toEqual(
      direction === undefined ? [] : [[direction]],
    );
    expect(jest.mocked(alert).mock.calls.map(([{ title }]) => title)).toEqual(told ? [told] : []);
  },
);
