import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";

/**
 * The box of a message, with a sharp corner on the sender's side. It sets the colour of the text inside. `$isMuted` is
 * for messages that other members cannot read: scheduled, hidden or recalled ones.
 */
export const Bubble = styled.div<{ $isMySide: boolean; $isMuted?: boolean }>(
  ({ theme: { color }, $isMySide, $isMuted }) => [
    {
      position: "relative",
      display: "flex",
      flexDirection: "column",
      gap: Spacing.xls,
      minWidth: 0,
      padding: `${Spacing.xs}px ${Spacing.sm}px`,
      // Only seen in the system's high contrast, which removes the background and colours all lines.
      outline: "1px solid transparent",
      outlineOffset: -1,
      borderRadius: $isMySide ? "16px 16px 4px 16px" : "16px 16px 16px 4px",
      color: $isMySide ? color.primaryContrast : color.text[80],
      backgroundColor: $isMySide ? color.primary : color.interface[0],
    },
    $isMuted && { color: color.text[60], backgroundColor: color.interface[$isMySide ? 0 : 20] },
  ],
);
