import { useState } from "react";
import { getFontScale } from "@/foundation/storage/display";
import { getFontSizeByScale } from "@/messaging";

/** The font size that the user has chosen for messages, read once when the component is mounted. */
export function useTextInputFont() {
  const [scaleValue] = useState(getFontScale);
  const fontSize = getFontSizeByScale(scaleValue);
  return { scaleValue, textInputFont: { fontSize, lineHeight: `${fontSize + 4}px` } };
}
