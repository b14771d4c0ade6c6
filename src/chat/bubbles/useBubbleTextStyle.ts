import type { CSSProperties } from "react";
import { useChatViewState } from "@/chat/contexts/ChatViewStateProvider";
import { getFontSizeByScale } from "@/messaging";

/** The text of a message follows the chat's zoom and takes the colour of its bubble. */
export function useBubbleTextStyle(): CSSProperties {
  const fontSize = getFontSizeByScale(useChatViewState().scaleValue);
  // In whole pixels, because the list adds up the heights of its rows.
  return { color: "inherit", fontSize, lineHeight: `${Math.round(fontSize * 1.43)}px`, overflowWrap: "anywhere" };
}
