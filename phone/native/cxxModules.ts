// React Native's modules written in C++: they take and give JavaScript values as they are
// (ReactCommon/react/nativemodule).
import type { Phone } from '../phone';
import type { LiveNode } from './fabric';

type Work = () => void;

export function cxxModules(phone: Phone): Record<string, object> {
  const { now, runtime, fabric, values } = phone;
  const { world, later } = runtime;
  const { measure, measureInWindow, measureLayout } = fabric.manager;
  const object = <T extends object>(members: T) => Object.assign(new world.Object(), members);
  const marks = new Map<string, number>();

  return {
    NativeMicrotasksCxx: object({
      queueMicrotask: (callback: Work) =>
        void world.Promise.resolve().then(() => runtime.run(callback)),
    }),
    NativeIdleCallbacksCxx: object({
      requestIdleCallback(callback: (deadline: object) => void) {
        const deadline = object({ didTimeout: false, timeRemaining: () => 40 });
        return runtime.schedule(5, () => void callback(deadline));
      },
      cancelIdleCallback: runtime.cancel,
    }),
    NativePerformanceCxx: object({
      now,
      timeOrigin: () => Date.now() - now(),
      reportMark: (name: string, time: number) => void marks.set(name, time),
      reportMeasure() {},
      getMarkTime: (name: string) => marks.get(name),
      clearMarks: (name?: string) => (name ? void marks.delete(name) : marks.clear()),
      clearMeasures() {},
      getEntries: () => values.toApp([]),
      getEntriesByName: () => values.toApp([]),
      getEntriesByType: () => values.toApp([]),
      getEventCounts: () => values.toApp([]),
      getSimpleMemoryInfo: () => values.toApp({}),
      getReactNativeStartupTiming: () => values.toApp({ startTime: 0, endTime: 0 }),
      createObserver: () => object({}),
      getDroppedEntriesCount: () => 0,
      observe() {},
      disconnect() {},
      takeRecords: () => values.toApp([]),
      getSupportedPerformanceEntryTypes: () => values.toApp([1, 2, 3]),
    }),
    // Every native flag has its default in the JavaScript code, but for the few that Android's new
    // architecture sets.
    NativeReactNativeFeatureFlagsCxx: object({
      enableBridgelessArchitecture: () => true,
      enableFabricRenderer: () => true,
      useNativeViewConfigsInBridgelessMode: () => true,
      useTurboModuleInterop: () => true,
      useTurboModules: () => true,
    }),
    NativeDOMCxx: object({
      measure: (...args: Parameters<typeof measure>) => later(() => measure(...args)),
      measureInWindow: (...args: Parameters<typeof measureInWindow>) =>
        later(() => measureInWindow(...args)),
      measureLayout: (...args: Parameters<typeof measureLayout>) =>
        later(() => measureLayout(...args)),
      setNativeProps: fabric.manager.setNativeProps,
      compareDocumentPosition: fabric.manager.compareDocumentPosition,
      getBoundingClientRect: fabric.manager.getBoundingClientRect,
      isConnected: ({ tag }: LiveNode) => Boolean(fabric.find(tag)),
      getChildNodes: ({ tag }: LiveNode) =>
        world.Array.from((fabric.find(tag)?.children ?? []).map((child) => child.instance)),
      getParentNode: ({ tag }: LiveNode) => fabric.parentOf(tag)?.instance ?? null,
      getTagName: ({ viewName }: LiveNode) => `RN:${viewName.replace(/^RCT/, '')}`,
      getTextContent: ({ tag }: LiveNode) => phone.textOf(fabric.find(tag)),
      getScrollPosition({ tag }: LiveNode) {
        const { x, y } = fabric.stateOf(tag).offset ?? { x: 0, y: 0 };
        return values.toApp([x, y]);
      },
      linkRootNode: (tag: number, instance: unknown) =>
        object({ tag, viewName: 'RootView', instance }),
      hasPointerCapture: () => false,
      setPointerCapture() {},
      releasePointerCapture() {},
    }),
  };
}
