import type { KeyboardEvent } from "react";

/** The Enter that ends a Korean syllable or picks a Chinese word belongs to the input method. */
export const isSubmitKey = (event: KeyboardEvent): boolean => event.key === "Enter" && !event.nativeEvent.isComposing;
