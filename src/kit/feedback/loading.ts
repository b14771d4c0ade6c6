/** The loading overlay. Calls are not counted: one `hideLoading` ends any number of `showLoading`. */
import { create } from "zustand";

/** Gets the elements that had the focus before the overlay, the latest first. */
type FreeWindow = (openers: readonly HTMLElement[]) => void;

/** What happens when the user goes on before the answer. The returned function is called after the answer. */
export type GoOn = (openers: readonly HTMLElement[]) => (() => void) | undefined;

export const useIsLoading = create<boolean>(() => false);

/** What the overlay's button does. There is no button until the answer has taken long. */
export const useWindowFreeing = create<{ free?: FreeWindow }>(() => ({}));

/** In milliseconds. */
const PATIENCE = 10_000;

let latestCover: FreeWindow | undefined;

/** Whether the overlay waits for something to show. Then the end of any request uncovers the window. */
let isForFetch = false;

function setLoading(isLoading: boolean, cover?: FreeWindow, goOn?: GoOn): void {
  latestCover = cover;
  isForFetch = cover !== undefined && !goOn;
  useWindowFreeing.setState({}, true);
  useIsLoading.setState(isLoading);
}

/** Nobody can end this overlay before `hideLoading`, so it is for payments, sign-ins and the like. */
export const showLoading = (): void => setLoading(true);

export const hideLoading = (): void => setLoading(false);

/** Whether the overlay covers what the user has sent, such as a form. What is added to that would be lost. */
export const isSaving = (): boolean => latestCover !== undefined && !isForFetch;

/**
 * Covers the window for one request, and returns the function that uncovers it. If the answer takes long, the user can
 * go on in the window: `goOn` then leaves or blocks what must not be used before the answer, as `blockOrigin` does.
 */
export function coverWindow(goOn?: GoOn): () => void {
  // A fetch leaves the overlay to what is being saved, and with it the way to go on.
  if (!goOn && isSaving()) return () => {};
  let isFree = false;
  let settle: (() => void) | undefined;
  const free: FreeWindow = (openers) => {
    isFree = true;
    hideLoading();
    settle = goOn?.(openers);
  };
  setLoading(true, free, goOn);
  const timer = setTimeout(() => latestCover === free && useWindowFreeing.setState({ free }), PATIENCE);
  return () => {
    clearTimeout(timer);
    if (isFree) settle?.();
    // An earlier request must not uncover a form that is being saved, nor a payment.
    else if (latestCover === free || isForFetch) hideLoading();
  };
}
