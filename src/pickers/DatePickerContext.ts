/*
 * Shares one open picker with the parts drawn inside it, so that they need no properties for its
 * settings, helpers and state.
 */
import { createContext, type Dispatch, useContext } from "react";
import type { DatePickerUtils } from "./DatePickerUtils";
import type { DatePickerAction, DatePickerState } from "./datePickerState";
import type { PickerOptions } from "./defaultPickerOptions";
import type { PickerSettings } from "./PickerSettings";

interface OpenPicker {
  settings: PickerSettings;
  options: PickerOptions;
  utils: DatePickerUtils;
  state: DatePickerState;
  dispatch: Dispatch<DatePickerAction>;
}

/**
 * The default of undefined marks a part without a picker around it.
 */
export const DatePickerContext = createContext<OpenPicker | undefined>(undefined);

/**
 * Throws rather than returning undefined, so the parts can use the result without a check.
 */
export function useDatePickerContext(): OpenPicker {
  const picker = useContext(DatePickerContext);
  if (!picker) throw new Error("A piece of the date picker is drawn outside a DatePicker");
  return picker;
}
