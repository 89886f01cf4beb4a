import { type ReactNode, useLayoutEffect } from 'react';
import { Modal } from 'react-native';
import { noteScreenChange } from './doubleTap';
import { noteOpenedWindow } from './openedWindows';
import { TopNoticePlace } from './topNotice';

export type SheetWindowProps = {
  visible: boolean;
  /** The user goes back: the hardware button, or Escape. */
  onClose: () => void;
  /** How the window comes in; "none" for a notice that must stand at once. */
  animation?: 'slide' | 'fade' | 'none';
  /** What a screen reader calls the window. */
  label?: string;
  testID?: string;
  children: ReactNode;
};

/** A see-through window above the app that takes the whole screen and every touch. */
export function SheetWindow({
  visible,
  onClose,
  animation = 'slide',
  label,
  testID,
  children,
}: SheetWindowProps) {
  useLayoutEffect(() => {
    if (!visible) return;
    noteOpenedWindow();
    noteScreenChange();
    return noteScreenChange;
  }, [visible]);
  return (
    <Modal
      visible={visible}
      onRequestClose={onClose}
      animationType={animation}
      accessibilityLabel={label}
      testID={testID}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
    >
      {children}
      <TopNoticePlace />
    </Modal>
  );
}
