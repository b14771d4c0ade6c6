import { useId, useRef, useState } from "react";
import { showFailure, withdrawFailure } from "@/kit/feedback/toasts";

/** An operation that returns something truthy when it succeeded. */
type Operation = (onFailure: (message: string) => void) => Promise<unknown>;

/** Sends a form, one request at a time. After a failure the form stays as it is, and `failure` says why. */
export function useSubmission(onSuccess?: () => void) {
  const [failure, setFailure] = useState("");
  // The loading overlay alone is no lock, since any other operation may hide it.
  const isRunning = useRef(false);
  const action = useId();

  async function submit(operation: Operation): Promise<void> {
    if (isRunning.current) return;
    isRunning.current = true;
    setFailure("");
    withdrawFailure(action);
    const result = await operation(setFailure);
    isRunning.current = false;
    if (result) onSuccess?.();
  }

  /** Shows a problem that was found before sending. */
  function refuse(message: string): void {
    setFailure(message);
    showFailure(action, message);
  }

  return { failure, submit, refuse, clearFailure: () => setFailure("") };
}
