/**
 * The state store of this window. Features add their slices through `feature.ts` and read them with `useAppSelector`
 * and the slice's own selectors: there is no type of the whole state, through which a lower layer could read a higher one.
 */
import { combineSlices, configureStore, createListenerMiddleware, Tuple } from "@reduxjs/toolkit";
import { authSlice } from "./authSlice";
import { desktopSlice } from "./desktopSlice";

export const rootReducer = combineSlices(authSlice, desktopSlice);

/** Runs the work that request actions ask for. Runs go side by side, and one that throws ends only itself. */
export const requestHandlers = createListenerMiddleware();

export const appStore = configureStore({
  reducer: rootReducer,
  middleware: () => new Tuple(requestHandlers.middleware),
  devTools: false,
});

/** Reads a slice from outside a component. */
export const readState = <State, Value>(selector: (state: State) => Value): Value =>
  selector(appStore.getState() as State);
