/*
 * Draws the mark of a check box or radio button from its properties alone: it holds no state and
 * handles no clicks. `shape` picks one of two branches, and each works out border and background
 * from `isOn` and `disabled` before drawing the same 20 px box. The theme comes in as a property,
 * so a caller can use another than the surrounding one.
 */
import { fadeColor } from "@/formats/fadeColor";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { styled } from "@/kit/theme/styled";
import type { Theme } from "@/kit/theme/themes";
import { Radius } from "@/kit/theme/tokens";

export enum CheckboxShape {
  RECT = "RECT",
  CIRCLE = "CIRCLE",
}

const Box = styled.span({
  display: "grid",
  placeItems: "center",
  flex: "none",
  width: 20,
  height: 20,
  borderWidth: 1.5,
  borderStyle: "solid",
  transition: "background-color 120ms, border-color 120ms",
});

interface CheckMarkProperties {
  shape: CheckboxShape;
  isOn: boolean;
  /**
   * Read for the circle alone, where it turns the ring yellow. It does not switch the mark on: the
   * caller has to pass `isOn` as well.
   */
  isIndeterminate?: boolean;
  disabled?: boolean;
  theme: Theme;
}

/** The picture of a check box or radio button. */
export function CheckMark({ shape, isOn, isIndeterminate, disabled, theme: { color } }: CheckMarkProperties) {
  // The theme's first interface colour, so it follows the theme rather than being a fixed white.
  const white = color.interface[0];
  if (shape === CheckboxShape.CIRCLE) {
    // The ring colour shows just while `isOn`; an empty circle keeps the grey border. The dot
    // stays in the primary colour even when the ring is yellow. It is an empty span with 5 px
    // borders, so it measures 10 px across.
    const ring = isIndeterminate || disabled ? "#FAD200" : color.primary;
    const borderColor = isOn ? ring : color.interface[40];
    return (
      <Box
        style={{ borderRadius: "50%", borderColor, backgroundColor: disabled && !isOn ? color.interface[30] : white }}
      >
        {/* Filled by its border, since the system's high contrast removes backgrounds. */}
        {isOn && <span style={{ border: `5px solid ${color.primary}`, borderRadius: "50%" }} />}
      </Box>
    );
  }
  // When on, the border is transparent and the fill carries the state, faded if disabled. When
  // off, the border carries it, and disabling lightens the border step from 40 to 30 and greys the
  // inside.
  const look = isOn
    ? { borderColor: "transparent", backgroundColor: disabled ? fadeColor(color.primary) : color.primary }
    : { borderColor: color.interface[disabled ? 30 : 40], backgroundColor: disabled ? color.interface[20] : white };
  return (
    <Box style={{ borderRadius: Radius.xs, ...look }}>
      {isOn && <CheckIcon size={16} color={color.primaryContrast} style={{ strokeWidth: 2.8 }} />}
    </Box>
  );
}
