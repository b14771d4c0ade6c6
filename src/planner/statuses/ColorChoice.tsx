/** A colour square and the palette that it opens, for statuses and for priority levels. */
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { RowView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";
import { INPUT_MIN_HEIGHT, Radius, Spacing } from "@/kit/theme/tokens";

/**
 * The first shadow lies on top of the second, so an open square has a 2px gap in the background
 * tone and then a ring of 3 - 2 = 1px.
 */
const Square = styled.button<{ $isOpen: boolean }>(({ theme: { color }, $isOpen }) => ({
  flex: "none",
  width: INPUT_MIN_HEIGHT,
  height: INPUT_MIN_HEIGHT,
  borderRadius: Radius.md,
  outlineOffset: 2,
  boxShadow: $isOpen ? `0 0 0 2px ${color.interface[0]}, 0 0 0 3px ${color.interface[80]}` : undefined,
}));

const Dot = styled.button(({ theme }) => ({
  display: "grid",
  placeItems: "center",
  width: 32,
  height: 32,
  borderRadius: "50%",
  outlineOffset: 2,
  color: theme.color.text[0],
}));

interface ColorSquareProperties {
  color: string | undefined;
  label: string;
  isOpen: boolean;
  /** Without it, the square cannot be pressed. */
  onPress?(): void;
}

/**
 * Holds no state: the caller decides whether it is open and shows the palette. Forced colours are
 * switched off, because high-contrast modes would otherwise replace the background, which is all
 * that shows the colour.
 */
export function ColorSquare({ color, label, isOpen, onPress }: ColorSquareProperties) {
  return (
    <Square
      $isOpen={isOpen}
      aria-label={label}
      aria-expanded={isOpen}
      disabled={!onPress}
      onClick={onPress}
      style={{ backgroundColor: color, forcedColorAdjust: "none" }}
    />
  );
}

interface PaletteProperties {
  colors: readonly string[];
  chosen: string | undefined;
  label: string;
  onChoose(color: string, index: number): void;
}

/**
 * Reports a choice with the colour as spelled in `colors` and its position there; marking it is up
 * to the caller through `chosen`.
 */
export function Palette({ colors, chosen, label, onChoose }: PaletteProperties) {
  const walk = useArrowKeys({ orientation: "horizontal" });
  return (
    <RowView
      role="group"
      aria-label={label}
      onKeyDown={walk}
      style={{
        flexWrap: "wrap",
        justifyContent: "flex-end",
        gap: Spacing.sm,
        paddingBlock: `${Spacing.sm}px ${Spacing.xxs}px`,
      }}
    >
      {colors.map((color, index) => {
        // Upper and lower case do not matter: a stored "#12808c" marks "#12808C". If `chosen` is
        // missing, no dot is marked.
        const isChosen = color.toUpperCase() === chosen?.toUpperCase();
        // The colour is the key, so `colors` must not contain the same string twice.
        return (
          <Dot
            key={color}
            aria-label={color}
            aria-pressed={isChosen}
            onClick={() => onChoose(color, index)}
            style={{ backgroundColor: color, forcedColorAdjust: "none" }}
          >
            {isChosen && <CheckIcon size={20} />}
          </Dot>
        );
      })}
    </RowView>
  );
}
