import type { ComponentProps } from "react";
import { usePressGuard } from "./usePressGuard";
import { watchLongPress } from "./watchLongPress";

export interface PressableProperties extends ComponentProps<"button"> {
  /** Guarded against double presses. `onClick` still gets every click, with its event. */
  onPress?(): void;
  /** Takes the place of the press. Keyboards have no long press: offer the same by `onContextMenu`. */
  onLongPress?(): void;
  delayLongPress?: number;
}

/** A button without a look of its own, whose content stands in a row. Its press does not reach what lies around it. */
export function DebouncedPressable({
  onPress,
  onLongPress,
  delayLongPress,
  onClick,
  style,
  ...button
}: PressableProperties) {
  const press = usePressGuard(onPress);
  return (
    <button
      type="button"
      {...button}
      style={{ display: "flex", alignItems: "center", ...style }}
      onPointerDown={(event) => {
        button.onPointerDown?.(event);
        watchLongPress(event, onLongPress, delayLongPress);
      }}
      onClick={(event) => {
        event.stopPropagation();
        onClick?.(event);
        // The second click of a double click may meet another button: of the next row, or under a closed sheet.
        if (event.detail < 2) press();
      }}
    />
  );
}
