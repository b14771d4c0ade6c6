import { Component, type ReactNode } from "react";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import type { ModalName } from "./ModalName";
import { modalManager } from "./modalManager";

/** Closes a modal that fails to render, so that the screen beneath keeps what was typed. React has logged the error. */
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
