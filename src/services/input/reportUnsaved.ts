import { format } from "@/foundation/format";
import { showErrorToast, useToast, withdrawFailure } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { storeClearing } from "@/services/stores/storeClearing";

interface UnsavedForm {
  title: string;
  group?: string | null;
  isKept: boolean;
}

const ACTION = "reportUnsaved";
const DURATION = 10_000;

/** What the present toast tells of. */
let reported: readonly UnsavedForm[] = [];

storeClearing.subscribe(() => withdrawFailure(ACTION));

/**
 * Tells somebody who has gone on that a form was not saved. Failures that come together share one toast. It names the
 * forms and not what was written, since errors are logged.
 */
export function reportUnsaved(form: UnsavedForm): void {
  const { t } = translator;
  const isShown = useToast.getState()?.action === ACTION;
  reported = [...(isShown ? reported : []), form];
  const names = new Set(reported.map(({ title, group }) => (group ? `${title} (${group})` : title)));
  const text = format(t("error_form_not_saved"), [...names].join(", "));
  const whereabouts = reported.every(({ isKept }) => isKept) ? `\n${t("msg_form_input_kept")}` : "";
  showErrorToast(text + whereabouts, DURATION, ACTION);
}
