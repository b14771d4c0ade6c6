import type { ComponentProps } from "react";
import { usePressGuard } from "./usePressGuard";

export interface PressableProperties extends ComponentProps<"button"> {
  /** Guarded against double presses. `onClick` still gets every click, with its event. */
  onPress?(): void;
}

/** A button without a look of its own, whose content stands in a row. Its press does not reach what lies around it. */
export function DebouncedPressable({ onPress, onClick, style, ...button }: PressableProperties) {
  const press = usePressGuard(onPress);
  return (
    <button
      type="button"
      {...button}
      style={{ display: "flex", alignItems: "center", ...style }}
      onClick={(event) => {
        event.stopPropagation();
        onClick?.(event);
        press();
      }}
    />
  );
}
