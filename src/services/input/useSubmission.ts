import { useId, useRef, useState } from "react";
import { delay } from "@/foundation/delay";
import { createSignal } from "@/foundation/events/createSignal";
import { useIsMounted } from "@/foundation/hooks/useIsMounted";
import { useMount } from "@/foundation/hooks/useMount";
import { showFailure, withdrawFailure } from "@/kit/feedback/toasts";
import { type FormName, withdrawReport } from "./reportUnsaved";
import { type SaveOperation, saveForm } from "./saveForm";
import type { KeptInput } from "./useKeptInput";

interface Form extends FormName {
  /** The form's input, if it is kept. The form then closes when the user goes on during a slow save; others are blocked. */
  kept?: Pick<KeptInput<object>, "isBlocked" | "failure" | "beginSave">;
  /** Closes the form after a success. Without it, the form stays open. */
  close?(): void;
  /** Called after each success, also when the form has gone. It may fetch, but opens and closes nothing. */
  onSaved?(): void;
}

/**
 * Sends a form, one request at a time. After a failure the form stays as it is, and `failure` says why. `isBlocked` is
 * for the `SavingNotice` that the form has to draw.
 */
export function useSubmission({ kept, close, onSaved, ...name }: Form) {
  const [failure, setFailure] = useState<string>();
  const [isBlocked, setBlocked] = useState(false);
  // The loading overlay alone is no lock, since the user can go on before the answer.
  const isRunning = useRef(false);
  const isOpen = useIsMounted();
  const [closed] = useState(createSignal<void>);
  useMount(() => closed.next);
  const action = useId();

  async function submit(operation: SaveOperation): Promise<void> {
    if (isRunning.current || kept?.isBlocked) return;
    isRunning.current = true;
    setFailure("");
    withdrawFailure(action);
    if (!kept) withdrawReport(name);
    const endSave = kept?.beginSave(name);
    let reason: string | undefined;
    const { isSaved, hasGoneOn } = await saveForm(operation, {
      ...name,
      isKept: kept !== undefined,
      isOpen,
      onClose: closed.subscribe,
      leave() {
        if (!kept || !close) setBlocked(true);
        else if (isOpen()) close();
      },
      showFailure(message) {
        reason = message;
        setFailure(message);
      },
    });
    // If the entry has been opened again, its form reads the saved one, which is drawn in the next turn.
    if (hasGoneOn) await delay(0);
    endSave?.(isSaved, reason);
    isRunning.current = false;
    setBlocked(false);
    if (!isSaved) return;
    if (isOpen()) close?.();
    onSaved?.();
  }

  /** Shows a problem that was found before sending. */
  function refuse(message: string): void {
    setFailure(message);
    showFailure(action, message);
  }

  return {
    failure: failure ?? kept?.failure ?? "",
    isBlocked: isBlocked || kept?.isBlocked === true,
    submit,
    refuse,
    clearFailure: () => setFailure(""),
  };
}
