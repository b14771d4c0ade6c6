import type { ComponentProps } from "react";
import { usePressGuard } from "./usePressGuard";
import { watchLongPress } from "./watchLongPress";

export interface PressableProperties extends ComponentProps<"button"> {
  /** Guarded against double presses. `onClick` still gets every click, with its event. */
  onPress?(): void;
  /** Called instead of `onPress`. Keyboards have no long press, so offer the same by `onContextMenu`. */
  onLongPress?(): void;
  delayLongPress?: number;
}

/** A button without any styling except that its content is in a row. Its press does not bubble. */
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
      onKeyDown={(event) => {
        // Enter, still held after it has opened a menu or a dialog, would press what has the focus there.
        if (event.key === "Enter" && event.repeat) event.preventDefault();
        button.onKeyDown?.(event);
      }}
      onClick={(event) => {
        event.stopPropagation();
        onClick?.(event);
        // After a first click that moved or closed things, the second of a double click may hit another button.
        if (event.detail < 2) press();
      }}
    />
  );
}
