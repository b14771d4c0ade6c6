import { Component, type ReactNode } from "react";
import { FailureView } from "./FailureView";

/** Keeps a screen that fails to draw from taking the whole window with it. React has logged the error. */
export class ScreenBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return <FailureView onRetry={() => this.setState({ hasFailed: false })} />;
  }
}
