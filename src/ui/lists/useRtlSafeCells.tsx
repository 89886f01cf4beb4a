import { type ReactNode, useEffect, useId, useRef, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { captureCrashError } from '@/core/crashReports';
import { isRtl } from '@/device/direction';
import { sidewaysListProps } from '@/device/scroll';
import { SectionErrorBoundary } from '../SectionErrorBoundary';

const EVERY_CELL = Number.MAX_SAFE_INTEGER;

type LayoutHandler = (event: LayoutChangeEvent) => void;

type CellProps = {
  gate: LayoutGate;
  style?: StyleProp<ViewStyle>;
  onFocusCapture?: (event: never) => void;
  onLayout?: LayoutHandler;
  children?: ReactNode;
};

// The toolkit reuses its events, so a held one keeps its own numbers.
function copyOf(event: LayoutChangeEvent): LayoutChangeEvent {
  const { layout } = event.nativeEvent;
  return { ...event, nativeEvent: { ...event.nativeEvent, layout: { ...layout } } };
}

/**
 * Holds back what cells report of their layout until the list knows how long its content is:
 * from right to left the list counts offsets from the far end and fails without that length.
 */
export function createLayoutGate(open: boolean) {
  let isOpen = open;
  const held = new Map<string, () => void>();

  function run(handler: () => void) {
    try {
      handler();
    } catch (error) {
      captureCrashError(error, { where: 'list-cell-layout' });
    }
  }

  return {
    pass(cell: string, event: LayoutChangeEvent, handler: LayoutHandler): void {
      if (isOpen) {
        run(() => handler(event));
      } else {
        const own = copyOf(event);
        held.set(cell, () => handler(own));
      }
    },
    forget(cell: string): void {
      held.delete(cell);
    },
    open(): void {
      isOpen = true;
      const waiting = [...held.values()];
      held.clear();
      waiting.forEach(run);
    },
  };
}

type LayoutGate = ReturnType<typeof createLayoutGate>;

function RtlSafeCell({ gate, style, onFocusCapture, onLayout, children }: CellProps) {
  const cell = useId();
  useEffect(() => () => gate.forget(cell), [gate, cell]);
  const focus = onFocusCapture && { onFocusCapture };
  return (
    <View
      style={style}
      {...focus}
      onLayout={onLayout && ((event) => gate.pass(cell, event, onLayout))}
    >
      <SectionErrorBoundary name="list-row">{children}</SectionErrorBoundary>
    </View>
  );
}

function createCells() {
  const gate = createLayoutGate(!isRtl);
  return {
    gate,
    renderCell: (props: Omit<CellProps, 'gate'>) => <RtlSafeCell {...props} gate={gate} />,
  };
}

/** Spread the result onto every sideways list: `<FlatList horizontal {...useRtlSafeCells()} />`. */
export function useRtlSafeCells(onContentSizeChange?: (width: number, height: number) => void) {
  // A new component type would draw every cell anew, so each list keeps its own.
  const [{ gate, renderCell }] = useState(createCells);
  const latest = useRef(onContentSizeChange);
  useEffect(() => {
    latest.current = onContentSizeChange;
  });
  return {
    ...sidewaysListProps(EVERY_CELL),
    // Some stand on pages with a field.
    keyboardShouldPersistTaps: 'handled' as const,
    CellRendererComponent: renderCell,
    onContentSizeChange(width: number, height: number): void {
      gate.open();
      latest.current?.(width, height);
    },
  };
}
