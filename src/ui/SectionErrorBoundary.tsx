import { Component, type ReactNode } from 'react';
import { captureCrashError } from '@/core/crashReports';

type Props = {
  name: string;
  fallback?: ReactNode;
  /** What the section shows, if that can change: another record is tried anew. */
  drawn?: unknown;
  children: ReactNode;
};

type State = { failed: boolean; drawn: unknown };

/** Keeps a failure while drawing to one section of a screen; a new key tries again. */
export class SectionErrorBoundary extends Component<Props, State> {
  override state: State = { failed: false, drawn: this.props.drawn };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  static getDerivedStateFromProps({ drawn }: Props, state: State) {
    return drawn === state.drawn ? null : { failed: false, drawn };
  }

  override componentDidCatch(error: unknown) {
    captureCrashError(error, { section: this.props.name });
  }

  override render() {
    return this.state.failed ? (this.props.fallback ?? null) : this.props.children;
  }
}
