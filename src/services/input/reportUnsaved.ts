import { format } from "@/foundation/format";
import { isFailureShown, showErrorToast, withdrawFailure } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { storeClearing } from "@/services/stores/storeClearing";

interface UnsavedForm {
  title: string;
  group?: string | null;
  isKept: boolean;
}

const ACTION = "reportUnsaved";
const DURATION = 10_000;

/** What the toast tells of while it is shown. */
let reported: readonly UnsavedForm[] = [];

storeClearing.subscribe(() => withdrawFailure(ACTION));

/** The forms that the user is being told of. */
export const getReported = (): readonly UnsavedForm[] => (isFailureShown(ACTION) ? reported : []);

/**
 * Tells somebody who has gone on that a form was not saved. Failures that come together share one toast. It names the
 * forms and not what was written, since errors are logged.
 */
export function reportUnsaved(form: UnsavedForm): void {
  const { t } = translator;
  reported = [...getReported(), form];
  const names = new Set(reported.map(({ title, group }) => (group ? `${title} (${group})` : title)));
  const text = format(t("error_form_not_saved"), [...names].join(", "));
  const whereabouts = reported.every(({ isKept }) => isKept) ? `\n${t("msg_form_input_kept")}` : "";
  showErrorToast(text + whereabouts, DURATION, ACTION);
}

/** Called when what was reported is saved again. A toast that tells of other forms as well stays. */
export function withdrawReport(): void {
  if (reported.length === 1) withdrawFailure(ACTION);
}
