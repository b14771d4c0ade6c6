/** Lets work that nobody sees wait, so that its code does not compete with the first screen of a signed-in start. */

/** The screen may fail, or another may take its place. */
const PATIENCE_MILLISECONDS = 3000;

let drawn = Promise.resolve();
let release: (() => void) | undefined;

export function expectFirstScreen(): void {
  drawn = new Promise((resolve) => {
    release = resolve;
    setTimeout(resolve, PATIENCE_MILLISECONDS);
  });
}

export const reportFirstScreen = (): void => release?.();

/** Resolves at once when none is expected. */
export const afterFirstScreen = (): Promise<void> => drawn;
