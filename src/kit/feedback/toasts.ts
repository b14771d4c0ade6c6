import { create } from "zustand";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { type TextKey, translator } from "@/locales/translator";

export enum ToastType {
  success = "success",
  error = "error",
}

export interface Toast {
  /** New for every toast, so that showing the same text again restarts the timer. */
  id: number;
  type: ToastType;
  text: string;
  duration: number;
  /** The name of the action that failed. */
  action?: string;
}

/** Texts that are not shown as toasts, because the connection badge already says the same. */
const NETWORK_TEXTS: TextKey[] = ["error_app_connect_to_server", "error_connect_to_server", "error_app_network_error"];

/** Whether a failure's message says that the service could not be reached. */
export const isNetworkText = (text: string | null | undefined): boolean =>
  NETWORK_TEXTS.some((key) => translator.t(key) === text);

/** There is one toast at a time: the last request wins. */
export const useToast = create<Toast | null>(() => null);

let requests = 0;

/**
 * In milliseconds. A toast that is meant to stay this long counts only the time in which the window has the focus, and
 * comes back after one that has replaced it.
 */
const LASTING = 10_000;

export const isLasting = (toast: Toast | null): toast is Toast => toast !== null && toast.duration >= LASTING;

/** The latest last. */
let replaced: readonly Toast[] = [];

function show(type: ToastType, text: string | null | undefined, duration: number, action?: string): void {
  if (!isNotNullOrEmpty(text)) return;
  const shown = useToast.getState();
  const waiting = isLasting(shown) ? [...replaced, shown] : replaced;
  // The new toast of an action takes the place of its earlier one.
  replaced = waiting.filter((toast) => !action || toast.action !== action);
  useToast.setState({ id: ++requests, type, text, duration, action }, true);
}

export function hideToast(): void {
  const next = replaced.at(-1);
  replaced = replaced.slice(0, -1);
  useToast.setState(next ? { ...next, id: ++requests } : null, true);
}

/** For the sign-out: these toasts tell of what the user did. */
export function withdrawLastingToasts(): void {
  replaced = [];
  if (isLasting(useToast.getState())) hideToast();
}

export const showSuccessToast = (text: string | null | undefined, durationMs = 2000): void =>
  show(ToastType.success, text, durationMs);

export function showErrorToast(text: string | null | undefined, durationMs = 4000, action?: string): void {
  console.error("showError", text);
  if (!isNetworkText(text)) show(ToastType.error, text, durationMs, action);
}

/** Shows why an action failed, until `withdrawFailure` is called for the same action. */
export const showFailure = (action: string, text: string): void => showErrorToast(text, undefined, action);

/** Also true while a shorter toast covers the failure. */
export const isFailureShown = (action: string): boolean =>
  [useToast.getState(), ...replaced].some((toast) => toast?.action === action);

/** Call it when the action is tried again, since what was wrong then may be right now. */
export function withdrawFailure(action: string): void {
  replaced = replaced.filter((toast) => toast.action !== action);
  if (useToast.getState()?.action === action) hideToast();
}

export const showValidateError = (): void => showErrorToast(translator.t("error_validate"));
