import { Component, type ReactNode } from "react";
import { showErrorToast } from "@/kit/feedback/toasts";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";

/** A modal that fails to draw closes, and leaves the screen beneath as it was. */
export class ModalBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch() {
    modalManager.closeAll();
    showErrorToast(translator.t("error_app_screen_failed"));
    this.setState({ hasFailed: false });
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
