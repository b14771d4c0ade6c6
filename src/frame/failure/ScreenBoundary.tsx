import { Component, type ReactNode } from "react";
import { FailureView } from "./FailureView";

/**
 * An error boundary, so that a screen that cannot be drawn does not affect the whole window. React has logged the
 * error.
 */
export class ScreenBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return <FailureView onRetry={() => this.setState({ hasFailed: false })} />;
  }
}
