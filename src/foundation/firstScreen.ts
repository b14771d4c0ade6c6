/** Delays background work until a signed-in start has drawn its first screen, so that the two do not compete. */

/** The expected screen may fail or be replaced by another, so nobody waits for it longer than this. */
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

/** Resolves at once when no first screen is expected. */
export const afterFirstScreen = (): Promise<void> => drawn;
