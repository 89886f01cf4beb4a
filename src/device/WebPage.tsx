import { type Ref, useImperativeHandle, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { WebView } from 'react-native-webview';
import { originAllowed, originOf } from './allowedOrigins';

export type WebPageHandle = { back(): void; reload(): void; stop(): void };

export type WebPageProps = {
  ref?: Ref<WebPageHandle>;
  /** A new address loads in the same view; give a new `key` for a fresh one. */
  address: string;
  /** Origins that may load at all; left out, `decide` alone rules. */
  allowedOrigins?: string[];
  /** Whether other sites' cookies are taken. */
  foreignCookies?: boolean;
  /** Added to the end of the view's own user agent. */
  userAgentSuffix?: string;
  /**
   * Asked before a page moves on, and to be answered at once. First loads and sent forms come
   * without a question: look at `onAddress` as well.
   */
  decide?: (step: { url: string; topFrame?: boolean }) => boolean;
  onAddress?: (place: { url: string; canGoBack: boolean }) => void;
  /** Whose page is there now. `onAddress` also names sites whose page never came. */
  onShown?: (url: string) => void;
  onStart?: () => void;
  /** From 0 to 1. */
  onProgress?: (progress: number) => void;
  onLoaded?: () => void;
  /** The load is over, well or badly. */
  onEnded?: () => void;
  /** The site gave no answer. */
  onFailed?: () => void;
  onHttpError?: (error: { status: number; url?: string }) => void;
  onRendererLost?: () => void;
  /** Phones tell no more of the page that speaks than its origin. */
  onMessage?: (message: { origin: string; text: string }) => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

const ANY_ORIGIN = ['*'];

/** The view's own notices are in English; the screens show theirs. */
function nothing() {
  return <View />;
}

export function WebPage({
  ref,
  address,
  allowedOrigins,
  foreignCookies = false,
  userAgentSuffix,
  decide,
  onAddress,
  onShown,
  onStart,
  onProgress,
  onLoaded,
  onEnded,
  onFailed,
  onHttpError,
  onRendererLost,
  onMessage,
  style,
  accessibilityLabel,
}: WebPageProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({
    back: () => view.current?.goBack(),
    reload: () => view.current?.reload(),
    stop: () => view.current?.stopLoading(),
  }));

  return (
    <WebView
      ref={view}
      source={{ uri: address }}
      style={style}
      accessibilityLabel={accessibilityLabel}
      // Its own list would hand every other address to the phone to open.
      originWhitelist={ANY_ORIGIN}
      thirdPartyCookiesEnabled={foreignCookies}
      sharedCookiesEnabled={foreignCookies}
      applicationNameForUserAgent={userAgentSuffix}
      javaScriptEnabled
      domStorageEnabled
      allowFileAccess={false}
      allowFileAccessFromFileURLs={false}
      allowUniversalAccessFromFileURLs={false}
      setSupportMultipleWindows={false}
      mixedContentMode="never"
      renderLoading={nothing}
      renderError={nothing}
      onShouldStartLoadWithRequest={(step) =>
        originAllowed(step.url, allowedOrigins) && (decide?.({ url: step.url }) ?? true)
      }
      onNavigationStateChange={(place) =>
        onAddress?.({ url: place.url, canGoBack: place.canGoBack })
      }
      onLoadStart={({ nativeEvent }) => {
        onStart?.();
        onShown?.(nativeEvent.url);
      }}
      onLoadProgress={({ nativeEvent }) => onProgress?.(nativeEvent.progress)}
      onLoad={onLoaded}
      onLoadEnd={onEnded}
      onError={onFailed}
      onHttpError={({ nativeEvent }) =>
        onHttpError?.({ status: nativeEvent.statusCode, url: nativeEvent.url })
      }
      onRenderProcessGone={onRendererLost}
      onMessage={({ nativeEvent }) =>
        onMessage?.({ origin: originOf(nativeEvent.url), text: nativeEvent.data })
      }
    />
  );
}
