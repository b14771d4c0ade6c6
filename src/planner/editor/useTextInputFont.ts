import { useState } from "react";
import { getFontScale } from "@/foundation/storage/display";
import { getFontSizeByScale } from "@/messaging";

/** The type size that the user has chosen for messages, as it was when the component was first shown. */
export function useTextInputFont() {
  const [scaleValue] = useState(getFontScale);
  const fontSize = getFontSizeByScale(scaleValue);
  return { scaleValue, textInputFont: { fontSize, lineHeight: `${fontSize + 4}px` } };
}
