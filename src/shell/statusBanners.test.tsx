import { act, render, screen } from '@testing-library/react-native';
import { setActiveMode } from '@/core/session/activeMode';
import { switchToSelling } from './state/modeNotice';
import { ModeNoticeBanner } from './statusBanners';

it('says that they sell only as long as they do', async () => {
  await render(<ModeNoticeBanner />);
  await act(() => switchToSelling('client'));
  expect(screen.getByText(/^Switched to Selling/)).toBeVisible();
  await act(() => setActiveMode('client'));
  expect(screen.queryByText(/^Switched to Selling/)).toBeNull();
});
