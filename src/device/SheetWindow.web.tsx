import { type SyntheticEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import { onBack } from './back';
import { isRtl } from './direction';
import { focusInside, openLayer } from './layers';
import { noteOpenedWindow } from './openedWindows';
import type { SheetWindowProps } from './SheetWindow';
import { TopNoticePlace } from './topNotice';

export function SheetWindow({ visible, ...rest }: SheetWindowProps) {
  return visible ? <OpenWindow {...rest} /> : null;
}

function OpenWindow({
  onClose,
  animation = 'slide',
  label,
  testID,
  children,
}: Omit<SheetWindowProps, 'visible'>) {
  const [element, setElement] = useState<HTMLElement | null>(null);
  const latestClose = useRef(onClose);
  useEffect(() => {
    latestClose.current = onClose;
  });

  useLayoutEffect(() => {
    noteOpenedWindow();
    const layer = openLayer('sheet');
    setElement(layer.element);
    return layer.close;
  }, []);

  useEffect(() => {
    if (element) focusInside(element);
  }, [element]);

  useEffect(
    () =>
      onBack('sheet', () => {
        latestClose.current();
        return true;
      }),
    [],
  );

  if (!element) return null;
  return createPortal(
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps events from the opener
    <div className={`nuvel-window ${animation}`} onClick={keepInside} onKeyDown={keepInside}>
      <View
        role="dialog"
        aria-modal
        aria-label={label}
        testID={testID}
        style={styles.fill}
        {...DIRECTION}
      >
        {children}
        <TopNoticePlace />
      </View>
    </div>,
    element,
  );
}

// Events go up the tree of components, and a sheet may have been opened by a card that is a button.
function keepInside(event: SyntheticEvent): void {
  event.stopPropagation();
}

// Known to the browser's View only.
const DIRECTION = { dir: isRtl ? 'rtl' : 'ltr' } as object;

const styles = StyleSheet.create({ fill: { flex: 1 } });
