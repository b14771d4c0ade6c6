/**
 * The session that this window found at its start or began itself. It never adopts a session that another window began,
 * so that nothing that is still under way can be stored for the next user.
 */
let sessionNumber = 0;

/**
 * Changes with every sign-in and sign-out. Asynchronous work remembers it, and its result is dropped if it has changed.
 */
export const getSessionNumber = (): number => sessionNumber;

export function setSessionNumber(number: number): void {
  sessionNumber = number;
}
