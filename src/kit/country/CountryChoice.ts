/** What a country chooser is opened with, as a modal or as a screen. */
export type CountryChoice = {
  /** Whether to add a row for "all countries". */
  global?: boolean;
  /** Lists only the countries that can receive a one-time code. */
  filterOTPSupported?: boolean;
} & (
  | { multiSelect?: false; code?: string; callback?(country: ChosenCountry): void }
  | { multiSelect: true; code?: readonly string[]; callback?(codes: readonly string[]): void }
);

export interface ChosenCountry {
  code: string;
  dial_code: string;
}
