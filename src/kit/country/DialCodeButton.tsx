/*
 * Shows the chosen country's flag and dial code as a button that opens a chooser. It keeps no
 * state: the country comes from the phone field, and a press goes back to it.
 */
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { TextSm } from "@/kit/text/variants";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { ChosenCountry } from "./CountryChoice";
import { CountryFlag } from "./CountryFlag";

interface DialCodeButtonProperties {
  /**
   * While undefined, the flag is left out and the text is empty, but its minimum width keeps the
   * place of the code.
   */
  country: ChosenCountry | undefined;
  disabled?: boolean;
  onPress(): void;
}

/**
 * The remaining properties, `disabled` and `onPress`, go to the pressable unchanged.
 */
export function DialCodeButton({ country, ...button }: DialCodeButtonProperties) {
  const { t } = useTranslator();
  return (
    <DebouncedOpacityPress
      {...button}
      aria-label={`${t("title_choose_country")} ${country?.dial_code ?? ""}`}
      style={{
        flex: "none",
        gap: Spacing.xxs,
        height: 32,
        marginRight: Spacing.xxs,
        borderRadius: Radius.xs,
        outlineOffset: 2,
      }}
    >
      {country && <CountryFlag code={country.code} />}
      <TextSm style={{ minWidth: 40, textAlign: "center" }}>{country && `(${country.dial_code})`}</TextSm>
      <ChevronDownIcon size={16} />
    </DebouncedOpacityPress>
  );
}
