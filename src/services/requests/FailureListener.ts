/**
 * Gets the message of an action that has failed. The listener of a form, see `useSubmission`, also knows its user, who
 * may go on before the action has ended.
 */
export interface FailureListener {
  (message: string): void;
  form?: {
    /** Like `coverWindow`, but covers nothing once the user has gone on. */
    cover(): () => void;
    /** Whether the user has gone on. The action's outcome then opens and closes nothing. */
    hasGoneOn(): boolean;
  };
}

export const hasGoneOn = (onFailure: FailureListener): boolean => onFailure.form?.hasGoneOn() ?? false;
