/** The loading overlay. `hideLoading` ends it, whatever it waits for. */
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

/** A request that the window is covered for. */
interface Cover {
  goOn: GoOn | undefined;
  isLate: boolean;
  settle?: () => void;
}

const covers = new Set<Cover>();
let isFirm = false;

function draw(): void {
  const canFree = !isFirm && [...covers].some(({ isLate }) => isLate);
  useWindowFreeing.setState(canFree ? { free } : {}, true);
  useIsLoading.setState(isFirm || covers.size > 0);
}

function free(openers: readonly HTMLElement[]): void {
  const freed = [...covers];
  hideLoading();
  for (const cover of freed) cover.settle = cover.goOn?.(openers);
}

/** Nobody can end this overlay before `hideLoading`, so it is for payments, sign-ins and the like. */
export function showLoading(): void {
  isFirm = true;
  draw();
}

export function hideLoading(): void {
  isFirm = false;
  covers.clear();
  draw();
}

/**
 * Covers the window for one request, and returns the function that ends this. Other requests may keep it covered: what is
 * added to a form that is being saved would be lost. If the answer takes long, the user can go on in the window: `goOn`
 * then leaves or blocks what must not be used before the answer, as `blockOrigin` does.
 */
export function coverWindow(goOn?: GoOn): () => void {
  const cover: Cover = { goOn, isLate: false };
  covers.add(cover);
  draw();
  const timer = setTimeout(() => {
    cover.isLate = true;
    draw();
  }, PATIENCE);
  return () => {
    clearTimeout(timer);
    covers.delete(cover);
    cover.settle?.();
    draw();
  };
}
