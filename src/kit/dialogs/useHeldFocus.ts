import { createContext, useContext, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { findOpeners, holdFocus } from "./holdFocus";

/** Whether the surrounding modal is hidden. It stays mounted then, and must not hold the focus. */
export const IsLayerHidden = createContext<boolean | undefined>(false);

/** Returns the `ref` for a layer that traps the focus while it is mounted. */
export function useHeldFocus(onEscape?: () => void) {
  const layer = useRef<HTMLDivElement>(null);
  // Read during the render, because a field with `autoFocus` has already taken the focus when effects run.
  const [openers] = useState(findOpeners);
  const leave = useEffectEvent(() => onEscape?.());
  const isHidden = useContext(IsLayerHidden);
  useLayoutEffect(() => {
    if (!isHidden) return layer.current ? holdFocus(layer.current, openers, leave) : undefined;
    // By itself, the browser takes the focus from a hidden element only in the next frame, too late to give it back.
    layer.current?.querySelector<HTMLElement>(":focus")?.blur();
    layer.current?.blur();
    return undefined;
  }, [openers, isHidden]);
  return layer;
}
