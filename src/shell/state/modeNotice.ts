import { create } from 'zustand';
import { type ActiveMode, setActiveMode } from '@/core/session/activeMode';

const MODE_NOTICE_MS = 6000;

export const useModeNotice = create<{ visible: boolean }>()(() => ({ visible: false }));

let hideTimer: ReturnType<typeof setTimeout> | undefined;

export function showModeNotice(): void {
  clearTimeout(hideTimer);
  useModeNotice.setState({ visible: true });
  hideTimer = setTimeout(dismissModeNotice, MODE_NOTICE_MS);
}

export function dismissModeNotice(): void {
  clearTimeout(hideTimer);
  useModeNotice.setState({ visible: false });
}

export function switchToSelling(currentMode: ActiveMode): void {
  if (currentMode === 'freelancer') return;
  void setActiveMode('freelancer');
  showModeNotice();
}
