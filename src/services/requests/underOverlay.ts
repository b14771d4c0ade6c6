import { holdClosing } from "@/foundation/closing";
import { logFailure } from "@/foundation/logFailure";
import { blockOrigin } from "@/kit/feedback/blockOrigin";
import { coverWindow, hideLoading, showLoading } from "@/kit/feedback/loading";
import { showFailure, withdrawFailure } from "@/kit/feedback/toasts";
import { getErrorMessage } from "@/services/http/ApiError";
import { type FailureListener, hasGoneOn } from "./FailureListener";

type OverlaidWork = (
  /** Names the action. Its next try removes the toast of an earlier failure. */
  tag: string,
  /** Is told whether the user has gone on meanwhile. It then takes them nowhere. */
  work: (hasLeft: () => boolean) => Promise<unknown>,
  onFailure?: FailureListener,
) => Promise<boolean>;

const under =
  (cover: (onFailure: FailureListener | undefined, leave: () => void) => () => void): OverlaidWork =>
  async (tag, work, onFailure) => {
    withdrawFailure(tag);
    let isFree = false;
    const uncover = cover(onFailure, () => {
      isFree = true;
    });
    const hasLeft = () => isFree || (onFailure !== undefined && hasGoneOn(onFailure));
    try {
      // What the user has sent right before a quit must still arrive, even if the session has to be renewed first.
      await holdClosing(work(hasLeft));
      return true;
    } catch (error) {
      logFailure(tag, error);
      const message = getErrorMessage(error);
      onFailure?.(message);
      // The form tells those who have gone on, and names itself.
      if (!onFailure || !hasGoneOn(onFailure)) showFailure(tag, message);
      return false;
    } finally {
      uncover();
    }
  };

/**
 * For work that the user waits for: covers the window, shows a failure, and returns whether the work succeeded. If the
 * answer takes long, the user can go on in the rest of the window.
 */
export const underOverlay = under((onFailure, leave) => {
  function goOn(openers: readonly HTMLElement[]) {
    leave();
    return blockOrigin(openers);
  }
  return onFailure?.form?.cover() ?? coverWindow(goOn);
});

/** Like `underOverlay`, for work during which nothing else may begin: orders, payments, the PIN and sign-ins. */
export const underFirmOverlay = under(() => {
  showLoading();
  return hideLoading;
});

/** Like `underOverlay`, but covers nothing: the user can go on, for example with writing the next comment. */
export const withoutOverlay = under(() => () => {});
