/**
 * The session to which this window belongs: the one that it found at its start or began itself. It never takes over
 * one that another window began, so whatever it still has under way cannot end up with the next user.
 */
let sessionNumber = 0;

/** Changes with every sign-in and sign-out. Whatever waits remembers it, and is dropped when it has changed. */
export const getSessionNumber = (): number => sessionNumber;

export function setSessionNumber(number: number): void {
  sessionNumber = number;
}
