import { format } from "@/foundation/format";
import { isFailureShown, showErrorToast, withdrawFailure } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";

export interface FormName {
  /** What the form is about, such as "Create post". */
  title: string;
  /** The name of the group that it is about, if any. */
  group?: string | null;
}

interface UnsavedForm extends FormName {
  isKept: boolean;
}

const ACTION = "reportUnsaved";
const DURATION = 10_000;

/** What the toast tells of while it is shown. */
let reported: readonly UnsavedForm[] = [];

const getReported = (): readonly UnsavedForm[] => (isFailureShown(ACTION) ? reported : []);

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

/** Called when a form may be saved again. The toast stays as long as it tells of another one. */
export function withdrawReport({ title, group }: FormName): void {
  const index = getReported().findIndex((form) => form.title === title && form.group === group);
  if (index < 0) return;
  reported = reported.toSpliced(index, 1);
  if (reported.length === 0) withdrawFailure(ACTION);
}
