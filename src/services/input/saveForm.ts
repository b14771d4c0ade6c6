import { getSessionNumber } from "@/database/session/sessionNumber";
import { finishBeforeClosing } from "@/foundation/closing";
import { logFailure } from "@/foundation/logFailure";
import { coverWindow } from "@/kit/feedback/loading";
import { getErrorMessage } from "@/services/http/ApiError";
import type { FailureListener } from "@/services/requests/FailureListener";
import { type FormName, reportUnsaved } from "./reportUnsaved";

/** An operation that returns something truthy when it succeeded. */
export type SaveOperation = (onFailure: FailureListener) => Promise<unknown>;

interface SavedForm extends FormName {
  /** Whether its input comes back after a failure. */
  isKept: boolean;
  isOpen(): boolean;
  /** Calls the listener when the form closes. The user has gone on then, and its save covers the window no longer. */
  onClose?(listener: () => void): void;
  /** Called when the user goes on during a slow save. */
  leave(): void;
  /** Also called when the form has gone. */
  showFailure(message: string): void;
}

interface SaveOutcome {
  isSaved: boolean;
  hasGoneOn: boolean;
  /** Whether the session has ended meanwhile. Nothing of the form may be shown then. */
  hasEnded: boolean;
}

/**
 * Runs the save of a form, which may close meanwhile. Those who have gone on hear of a failure by a toast. The closing
 * window waits for the save.
 */
export async function saveForm(operation: SaveOperation, form: SavedForm): Promise<SaveOutcome> {
  const session = getSessionNumber();
  let isFree = false;
  let hasFailed = false;
  const hasGoneOn = () => isFree || !form.isOpen();

  function free(): undefined {
    isFree = true;
    form.leave();
  }

  const onFailure: FailureListener = (message) => {
    hasFailed = true;
    form.showFailure(message);
  };
  function cover(): () => void {
    if (hasGoneOn()) return () => {};
    const uncover = coverWindow(free);
    form.onClose?.(uncover);
    return uncover;
  }
  onFailure.form = { hasGoneOn, cover };

  async function run(): Promise<boolean> {
    try {
      return Boolean(await operation(onFailure));
    } catch (error) {
      logFailure("saveForm", error);
      onFailure(getErrorMessage(error));
      return false;
    }
  }

  const isSaved = await finishBeforeClosing(run());
  const hasEnded = session !== getSessionNumber();
  // A form that has stayed open shows the failure itself.
  const isSeen = form.isOpen() && !form.isKept;
  if (!isSaved && hasFailed && !hasEnded && hasGoneOn() && !isSeen) reportUnsaved(form);
  return { isSaved, hasGoneOn: hasGoneOn(), hasEnded };
}
