import { cloneElement, type ReactElement, type ReactNode } from 'react';
import type { RefreshControlProps } from 'react-native';
import { isRtl } from './direction';
import './layers.css';

type Scroller = ReactElement<{ children?: ReactNode }>;

/** A browser page can't be pulled: a button at the head of the scrolled content does it. */
export function PullToRefresh({
  refreshing,
  onRefresh,
  enabled = true,
  children,
}: RefreshControlProps & { children?: ReactNode }) {
  // The scrolling view hands itself over to be wrapped.
  const scroller = children as Scroller;
  if (!enabled) return scroller;
  return cloneElement(
    scroller,
    undefined,
    <button
      type="button"
      className="nuvel-refresh"
      aria-busy={refreshing}
      aria-disabled={refreshing}
      onClick={() => {
        if (!refreshing) onRefresh?.();
      }}
    >
      <svg viewBox="0 0 24 24" aria-hidden="true">
        <path d="M20 11a8 8 0 1 0-2.3 6.3M20 5v6h-6" />
      </svg>
      {isRtl ? 'تحديث' : 'Refresh'}
    </button>,
    scroller.props.children,
  );
}
