import { useId, useLayoutEffect, useRef } from "react";
import { focusWhenUncovered } from "@/kit/dialogs/holdFocus";
import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { RowView } from "@/kit/layout/views";
import { TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { type TextKey, translator, useTranslator } from "@/locales/translator";

const CONTROLS = "button, input, textarea, select, label, a[href], [contenteditable], [role=button], [role=radio]";

const TEXT_FIELDS = 'input:not([type="file"]), textarea, [contenteditable]';

/** The buttons that close a form have one of these names. */
const CLOSING: TextKey[] = ["btn_app_close", "label_app_back", "btn_app_cancel"];

const closes = (control: Element) =>
  CLOSING.some((key) => translator.t(key) === (control.getAttribute("aria-label") ?? control.textContent));

/** Blocks each control but those that close the form, so that it can still be scrolled. Returns the undoing function. */
function blockForm(form: HTMLElement, noticeId: string): () => void {
  const blocked = new Set<HTMLElement>();
  function block() {
    for (const control of form.querySelectorAll<HTMLElement>(CONTROLS)) {
      if (control.inert || closes(control)) continue;
      control.inert = true;
      blocked.add(control);
    }
    // A blocked field loses the focus, without which Escape would not close the form.
    const focused = document.activeElement;
    if (focused instanceof HTMLElement && blocked.has(focused)) focusWhenUncovered(form);
  }
  form.ariaBusy = "true";
  // Read when the form gets the focus, since screen readers pass over what appears in a busy element.
  form.setAttribute("aria-describedby", noticeId);
  block();
  // The button that was pressed may already be blocked, or have gone with the loading overlay.
  if (document.activeElement === document.body) focusWhenUncovered(form);
  // What is loaded meanwhile is blocked as well.
  const observer = new MutationObserver(block);
  observer.observe(form, { childList: true, subtree: true });
  return () => {
    observer.disconnect();
    for (const control of blocked) control.inert = false;
    form.ariaBusy = null;
    form.removeAttribute("aria-describedby");
    // Delayed, because React gives the focus back to the form at the end of this turn.
    queueMicrotask(() => {
      if (document.activeElement === form) form.querySelector<HTMLElement>(TEXT_FIELDS)?.focus({ preventScroll: true });
    });
  };
}

function Notice() {
  const { t } = useTranslator();
  const id = useId();
  const notice = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const form = notice.current?.closest<HTMLElement>("[role=dialog], [role=form], form:not([role=dialog] *)");
    return form ? blockForm(form, id) : undefined;
  }, [id]);
  return (
    <RowView
      ref={notice}
      id={id}
      style={{ flex: "none", alignItems: "center", gap: Spacing.xs, padding: `${Spacing.xs}px ${Spacing.md}px` }}
    >
      <LoadingSpinner size={16} />
      <TextXsGrey>{t("msg_form_being_saved")}</TextXsGrey>
    </RowView>
  );
}

/** While what the form around it holds is being saved, that can only be scrolled and closed. */
export const SavingNotice = ({ isBlocked }: { isBlocked: boolean }) => (isBlocked ? <Notice /> : null);
