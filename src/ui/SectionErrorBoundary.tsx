import { Component, type ReactNode } from 'react';
import { captureCrashError } from '@/core/crashReports';

type Props = { name: string; fallback?: ReactNode; children: ReactNode };

/** Keeps a failure while drawing to one section of a screen; a new key tries again. */
export class SectionErrorBoundary extends Component<Props, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    captureCrashError(error, { section: this.props.name });
  }

  override render() {
    return this.state.failed ? (this.props.fallback ?? null) : this.props.children;
  }
}
