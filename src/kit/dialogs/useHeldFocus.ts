import { useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { findOpeners, holdFocus } from "./holdFocus";

/** Gives the `ref` of a layer that holds the focus for as long as it is drawn. */
export function useHeldFocus(onEscape?: () => void) {
  const layer = useRef<HTMLDivElement>(null);
  // Read while drawing: by the time of an effect, a field with `autoFocus` has taken the focus.
  const [openers] = useState(findOpeners);
  const leave = useEffectEvent(() => onEscape?.());
  useLayoutEffect(() => (layer.current ? holdFocus(layer.current, openers, leave) : undefined), [openers]);
  return layer;
}
