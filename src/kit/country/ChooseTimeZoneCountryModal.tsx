/*
 * Lets the user choose one country from a list that shows names with their GMT labels. The typed
 * query is kept here and filters the language table on each render, while `CountryList` supplies
 * the frame around the rows. A press on a row goes through `pick`, which closes the modal and
 * reports the code.
 */
import { useState } from "react";
import { DEFAULT_COUNTRY_CODE } from "@/formats/dialCodes";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { CheckboxShape } from "@/kit/inputs/MyCheckbox";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { getGmtLabel } from "@/locales/countries";
import { LANGUAGE_TABLE } from "@/locales/languageTable";
import { useTranslator } from "@/locales/translator";
import { CountryFlag } from "./CountryFlag";
import { CountryList, CountryRow } from "./CountryList";
import { searchCountries } from "./listCountries";

interface TimeZoneChoice {
  country_code?: string | null;
  /** Called only when the user chooses another country than the given one. */
  callback?(countryCode: string): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CHOOSE_TIME_ZONE_COUNTRY_MODAL]: TimeZoneChoice;
  }
}

const close = () => modalManager.close(ModalName.CHOOSE_TIME_ZONE_COUNTRY_MODAL);

export function ChooseTimeZoneCountryModal({ country_code, callback }: TimeZoneChoice) {
  const { t } = useTranslator();
  const [query, setQuery] = useState("");
  // An empty string counts as no country too, hence `||`. The default is then ticked like a given
  // country, so pressing it reports nothing.
  const selected = country_code || DEFAULT_COUNTRY_CODE;

  // Pressing the ticked row leaves the modal open. For another row, the modal closes before the
  // callback runs.
  function pick(code: string) {
    if (code === selected) return;
    close();
    callback?.(code);
  }

  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      <CountryList onSearch={setQuery} onClose={close}>
        {searchCountries(LANGUAGE_TABLE, query, t).map(({ code, nation }) => (
          <CountryRow
            key={code}
            type={CheckboxShape.CIRCLE}
            isChecked={code === selected}
            leftIcon={<CountryFlag code={code} />}
            leftText={`${t(nation)} ${getGmtLabel(code, t)}`}
            onClick={() => pick(code)}
          />
        ))}
      </CountryList>
    </MyModalFrame>
  );
}
