import { useLayoutEffect, useRef } from "react";
import { focusWhenUncovered } from "@/kit/dialogs/holdFocus";
import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { RowView } from "@/kit/layout/views";
import { TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { translator, useTranslator } from "@/locales/translator";

const CONTROLS = "button, input, textarea, select, label, a[href], [contenteditable], [role=button], [role=radio]";

/** In every header, the button that closes the form has one of these names. */
const closes = (control: Element) =>
  [translator.t("btn_app_close"), translator.t("label_app_back")].includes(control.getAttribute("aria-label") ?? "");

/** Blocks each control but those that close the form, so that it can still be scrolled. Returns the undoing function. */
function blockForm(form: HTMLElement): () => void {
  const blocked = new Set<HTMLElement>();
  function block() {
    for (const control of form.querySelectorAll<HTMLElement>(CONTROLS)) {
      if (control.inert || closes(control)) continue;
      control.inert = true;
      blocked.add(control);
    }
  }
  block();
  // What is loaded meanwhile is blocked as well.
  const observer = new MutationObserver(block);
  observer.observe(form, { childList: true, subtree: true });
  form.ariaBusy = "true";
  // A blocked field has lost the focus, without which Escape would not close the form.
  focusWhenUncovered(form);
  return () => {
    observer.disconnect();
    for (const control of blocked) control.inert = false;
    form.ariaBusy = null;
  };
}

function Notice() {
  const { t } = useTranslator();
  const notice = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const form = notice.current?.closest<HTMLElement>("[role=dialog], [role=form], form");
    return form ? blockForm(form) : undefined;
  }, []);
  return (
    <RowView
      ref={notice}
      role="status"
      style={{ flex: "none", alignItems: "center", gap: Spacing.xs, padding: `${Spacing.xs}px ${Spacing.md}px` }}
    >
      <LoadingSpinner size={16} />
      <TextXsGrey>{t("msg_form_being_saved")}</TextXsGrey>
    </RowView>
  );
}

/** While what the form around it holds is being saved, that can only be scrolled and closed. */
export const SavingNotice = ({ isBlocked }: { isBlocked: boolean }) => (isBlocked ? <Notice /> : null);
