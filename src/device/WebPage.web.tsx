import { createElement, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { originAllowed } from './allowedOrigins';
import type { WebPageProps } from './WebPage';

/** What a page of the local marketplace tells the app (see `sandbox/pages/frameSteps.ts`). */
type FrameReport = { page: string } & (
  | { nuvelFrame: 'start'; status: number }
  | { nuvelFrame: 'loaded' | 'lost' }
  | { nuvelFrame: 'ask'; url: string; id: number }
  | { nuvelFrame: 'message'; text: string }
);

/** A frame says that it is done even when it shows the browser's own error page. */
const REPORT_GRACE_MS = 1500;

/** Only pages of the app's own site let themselves be asked. */
function answeredStatus(page: Window): number | null {
  try {
    const [navigation] = page.performance.getEntriesByType('navigation');
    return (navigation as PerformanceNavigationTiming | undefined)?.responseStatus || null;
  } catch {
    return null;
  }
}

export function WebPage(props: WebPageProps) {
  const { ref, address, style, accessibilityLabel, userAgentSuffix } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const latest = useRef(props);
  const visited = useRef<string[]>([]);
  const reported = useRef(false);
  const stopped = useRef(false);
  const loads = useRef(0);
  // Later addresses replace the frame's place: a new `src` would become a step of the browser's Back.
  const [firstAddress] = useState(address);

  const begin = () => {
    loads.current += 1;
    reported.current = false;
    stopped.current = false;
    latest.current.onStart?.();
    latest.current.onProgress?.(0.1);
  };
  const load = (url: string) => {
    begin();
    frame.current?.contentWindow?.location.replace(url);
  };

  useEffect(() => {
    latest.current = props;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each address, with the latest props
  useEffect(() => {
    if (address === firstAddress && visited.current.length === 0) begin();
    else load(address);
  }, [address]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: all else is read at the time of the report
  useEffect(() => {
    const hear = (event: MessageEvent) => {
      const page = frame.current?.contentWindow;
      const report = event.data as FrameReport | null;
      if (!page || event.source !== page || !report?.nuvelFrame || stopped.current) return;
      // No page can speak for another site.
      if (new URL(report.page).origin !== event.origin) return;
      const app = latest.current;
      switch (report.nuvelFrame) {
        case 'start': {
          reported.current = true;
          if (visited.current.at(-1) !== report.page) visited.current.push(report.page);
          app.onShown?.(report.page);
          app.onAddress?.({ url: report.page, canGoBack: visited.current.length > 1 });
          app.onProgress?.(0.5);
          if (report.status >= 400) app.onHttpError?.({ status: report.status, url: report.page });
          break;
        }
        case 'loaded':
          app.onProgress?.(1);
          app.onLoaded?.();
          app.onEnded?.();
          break;
        case 'ask': {
          const yes =
            originAllowed(report.url, app.allowedOrigins) &&
            (app.decide?.({ url: report.url, topFrame: true }) ?? true);
          page.postMessage({ nuvelFrame: 'answer', id: report.id, yes }, event.origin);
          if (yes) begin();
          break;
        }
        case 'message':
          app.onMessage?.({ origin: event.origin, text: report.text });
          break;
        case 'lost':
          app.onRendererLost?.();
          break;
      }
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, []);

  useImperativeHandle(ref, () => ({
    back() {
      visited.current.pop();
      const previous = visited.current.at(-1);
      if (previous) load(previous);
    },
    reload: () => load(visited.current.at(-1) ?? address),
    stop() {
      stopped.current = true;
    },
  }));

  // A page that reports nothing: an error answer, another site's page, or no answer at all.
  const checkReport = () => {
    const checked = loads.current;
    setTimeout(() => {
      const page = frame.current?.contentWindow;
      if (!page || reported.current || stopped.current || checked !== loads.current) return;
      const app = latest.current;
      const status = answeredStatus(page);
      if (status === null) app.onFailed?.();
      else {
        if (status >= 400) app.onHttpError?.({ status });
        app.onLoaded?.();
      }
      app.onEnded?.();
    }, REPORT_GRACE_MS);
  };

  return (
    <View style={[styles.fill, style]}>
      {createElement('iframe', {
        ref: frame,
        src: firstAddress,
        // A page can't see the user agent's additions here, so it finds them in its window's name.
        name: userAgentSuffix,
        title: accessibilityLabel,
        sandbox: 'allow-scripts allow-same-origin allow-forms',
        onLoad: checkReport,
        style: { flex: 1, border: 0 },
      })}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
