import { Component, type ReactNode } from "react";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import type { ModalName } from "./ModalName";
import { modalManager } from "./modalManager";

/** A modal that fails to draw closes, and leaves what was typed beneath it. React has logged the error. */
export class ModalBoundary extends Component<{ name: ModalName; children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch() {
    modalManager.close(this.props.name);
    showErrorToast(translator.t("error_app_screen_failed"));
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
