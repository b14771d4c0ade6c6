import { finishBeforeClosing } from "@/foundation/closing";
import { coverWindow } from "@/kit/feedback/loading";
import type { FailureListener } from "@/services/requests/FailureListener";
import { reportUnsaved } from "./reportUnsaved";

/** An operation that returns something truthy when it succeeded. */
export type SaveOperation = (onFailure: FailureListener) => Promise<unknown>;

export interface FormName {
  /** What the form is about, such as "Create post". */
  title: string;
  /** The name of the group that it is about, if any. */
  group?: string | null;
}

interface SavedForm extends FormName {
  /** Whether its input comes back after a failure. */
  isKept: boolean;
  isOpen(): boolean;
  /** Called when the user goes on during a slow save. */
  leave(): void;
  showFailure(message: string): void;
}

/**
 * Runs the save of a form, which may close meanwhile. Those who have gone on hear of a failure by a toast. The closing
 * window waits for the save.
 */
export async function saveForm(operation: SaveOperation, form: SavedForm) {
  let isFree = false;
  let failure = "";
  const hasGoneOn = () => isFree || !form.isOpen();

  function free(): undefined {
    isFree = true;
    form.leave();
  }

  const onFailure: FailureListener = (message) => {
    failure = message;
    if (form.isOpen()) form.showFailure(message);
  };
  onFailure.form = { hasGoneOn, cover: () => (isFree ? () => {} : coverWindow(free)) };

  const isSaved = Boolean(await finishBeforeClosing(operation(onFailure)));
  // The message is empty if the session has ended.
  if (!isSaved && failure && hasGoneOn()) reportUnsaved(form);
  return { isSaved, hasGoneOn: hasGoneOn() };
}
