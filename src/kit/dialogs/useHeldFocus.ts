import { createContext, useContext, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { findOpeners, holdFocus } from "./holdFocus";

/** A hidden modal stays mounted, and must leave the keyboard to what can be seen. */
export const IsLayerHidden = createContext<boolean | undefined>(false);

/** Gives the `ref` of a layer that holds the focus for as long as it is drawn. */
export function useHeldFocus(onEscape?: () => void) {
  const layer = useRef<HTMLDivElement>(null);
  // Read while drawing: by the time of an effect, a field with `autoFocus` has taken the focus.
  const [openers] = useState(findOpeners);
  const leave = useEffectEvent(() => onEscape?.());
  const isHidden = useContext(IsLayerHidden);
  useLayoutEffect(() => {
    if (!isHidden) return layer.current ? holdFocus(layer.current, openers, leave) : undefined;
    // The browser takes the focus from a hidden element only with the next frame, too late to give it back.
    layer.current?.querySelector<HTMLElement>(":focus")?.blur();
    layer.current?.blur();
    return undefined;
  }, [openers, isHidden]);
  return layer;
}
