/*
 * Holds whether a screen is loading, ready or failed, and turns such a state into what is drawn.
 * The screen moves between states with the returned setters, then hands a state and its content to
 * `renderByState`, which draws the state it is given, not necessarily the one held here. The two
 * refresh flags matter only while that state is an error.
 */
import { type ReactNode, useMemo, useState } from "react";
import { assertNever } from "@/foundation/assertNever";
import { ErrorView } from "@/kit/empty/ErrorView";
import { LoadingView } from "./LoadingView";

export enum ScreenStateType {
  LOADING = "LOADING",
  CONTENT = "CONTENT",
  ERROR = "ERROR",
}

export type ScreenState =
  { type: ScreenStateType.LOADING | ScreenStateType.CONTENT } | { type: ScreenStateType.ERROR; message: string };

const LOADING: ScreenState = { type: ScreenStateType.LOADING };
const CONTENT: ScreenState = { type: ScreenStateType.CONTENT };

/** What a screen that loads one thing shows: a spinner, its content, or why it failed with a way to try again. */
export function useScreenState(onRefresh?: () => void, initialState = LOADING) {
  const [screenState, setScreenState] = useState(initialState);
  const [canRefresh, setEnableRefresh] = useState(true);
  const [isRefreshing, setRefreshingStateView] = useState(false);
  // Built once, so these setters keep their identity between renders and can be effect
  // dependencies. `renderByState` is new at each render.
  const setters = useMemo(
    () => ({
      setLoadingState: () => setScreenState(LOADING),
      setContentState: () => setScreenState(CONTENT),
      setErrorState: (message: string) => setScreenState({ type: ScreenStateType.ERROR, message }),
    }),
    [],
  );

  function renderByState(state: ScreenState | undefined, content: ReactNode): ReactNode {
    if (!state) return null;
    switch (state.type) {
      case ScreenStateType.LOADING:
        return <LoadingView />;
      case ScreenStateType.CONTENT:
        return content;
      case ScreenStateType.ERROR:
        // A refresh hides the error without leaving the error state, so the message returns if the
        // refresh ends and no setter was called.
        if (canRefresh && isRefreshing) return <LoadingView />;
        return <ErrorView message={state.message} onRetry={canRefresh ? onRefresh : undefined} />;
      default:
        return assertNever(state);
    }
  }

  return { screenState, ...setters, setEnableRefresh, setRefreshingStateView, renderByState };
}
