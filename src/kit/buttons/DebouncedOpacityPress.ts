import { styled } from "@/kit/theme/styled";
import { DebouncedPressable } from "./DebouncedPressable";

/** The standard pressable: it dims under the pointer, and more while it is held. */
export const DebouncedOpacityPress = styled(DebouncedPressable, {
  states: { hover: { opacity: "0.85" }, active: { filter: "opacity(0.75)" } },
});
