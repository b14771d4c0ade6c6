import type { KeyboardEvent } from "react";

/** Ignores the Enter that belongs to the input method, which ends a Korean syllable or picks a Chinese word. */
export const isSubmitKey = (event: KeyboardEvent): boolean => event.key === "Enter" && !event.nativeEvent.isComposing;
