/*
 * Offers countries for a single or a multiple choice, with an optional row for all of them. The
 * query and the selection live here, and the visible rows are derived from them on each render. In
 * a single choice a press closes the chooser and reports the country; in a multiple one presses
 * only change the selection, until the apply button reports it.
 */
import { useState } from "react";
import { format } from "@/foundation/format";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { GlobeIcon } from "@/kit/icons/GlobeIcon";
import { RefreshIcon } from "@/kit/icons/RefreshIcon";
import { CheckboxShape } from "@/kit/inputs/MyCheckbox";
import { RowView } from "@/kit/layout/views";
import { boldText } from "@/kit/text/markup";
import { TextSm } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { GLOBAL_COUNTRY } from "@/locales/countryTable";
import { LANGUAGE_TABLE } from "@/locales/languageTable";
import { useTranslator } from "@/locales/translator";
import type { ChosenCountry, CountryChoice } from "./CountryChoice";
import { CountryFlag } from "./CountryFlag";
import { CountryList, CountryRow } from "./CountryList";
import { listVerifiableCountries, searchCountries } from "./listCountries";
import { ownCountryPort } from "./ownCountryPort";

/**
 * The count covers the whole selection, including codes that the current search hides.
 */
function SelectionCount({ count, onClear }: { count: number; onClear(): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  return (
    <RowView style={{ alignItems: "center", justifyContent: "space-between", paddingInline: Spacing.md }}>
      <TextSm role="status" colorHighlight={color.secondary}>
        {format(t("title_open_chat_selected_country_count"), boldText(String(count)))}
      </TextSm>
      <MyTextButton title={t("title_app_refresh")} icon={<RefreshIcon size={16} />} onPress={onClear} />
    </RowView>
  );
}

export function MyCountryChooser({ choice, onClose }: { choice: CountryChoice; onClose(): void }) {
  const { t, language } = useTranslator();
  // A hook reached through the port, so it is called on each render, even when the list is not
  // filtered by it.
  const ownCountry = ownCountryPort.current.useOwnCountry();
  const [query, setQuery] = useState("");
  // Brings the three forms of `code` to one list: undefined gives [], "KR" gives ["KR"], and a
  // list stays as it is. Read on the first render only.
  const [selection, setSelection] = useState<readonly string[]>(() => [choice.code ?? []].flat());

  const offered = choice.filterOTPSupported ? listVerifiableCountries(ownCountry, language) : LANGUAGE_TABLE;
  const rows = searchCountries(offered, query, t);
  const shape = choice.multiSelect ? CheckboxShape.RECT : CheckboxShape.CIRCLE;
  // In a multiple choice this looks at the rows left by the search. `every` is true for an empty
  // list, so the length is checked first.
  const isAllChecked = choice.multiSelect
    ? rows.length > 0 && rows.every(({ code }) => selection.includes(code))
    : selection.includes(GLOBAL_COUNTRY.code);

  function press(country: ChosenCountry) {
    if (choice.multiSelect) {
      // Taking the code out also shows whether it was there: from KR and VN, pressing VN leaves
      // one code, which is shorter, so VN is removed. Pressing US leaves two, so US is added at
      // the end.
      const others = selection.filter((code) => code !== country.code);
      setSelection(others.length < selection.length ? others : [...selection, country.code]);
      return;
    }
    onClose();
    choice.callback?.(country);
  }

  // Ticking replaces the selection by the listed rows: with KR selected and only VN listed, the
  // result is VN alone. Unticking empties it, hidden codes included. A single choice reports a
  // copy of the global entry, so the shared one cannot be changed through it.
  function pressAll() {
    if (!choice.multiSelect) press({ ...GLOBAL_COUNTRY });
    else if (rows.length > 0) setSelection(isAllChecked ? [] : rows.map(({ code }) => code));
  }

  const above = (
    <>
      {choice.multiSelect && <SelectionCount count={selection.length} onClear={() => setSelection([])} />}
      {choice.global && (
        <CountryRow
          type={shape}
          isChecked={isAllChecked}
          leftIcon={<GlobeIcon size={24} style={{ marginInline: 3 }} />}
          leftText={t("title_open_chat_all_topic")}
          onClick={pressAll}
        />
      )}
    </>
  );
  // Applying needs at least one code. The codes are reported in the order of selection, even those
  // the search hides at that moment.
  const below = choice.multiSelect && (
    <MyBottomBarButton
      title={t("btn_app_apply")}
      disable={selection.length === 0}
      onPress={() => {
        onClose();
        choice.callback?.(selection);
      }}
    />
  );
  return (
    <CountryList isMultiple={choice.multiSelect} above={above} below={below} onSearch={setQuery} onClose={onClose}>
      {rows.map((row) => (
        <CountryRow
          key={row.code}
          type={shape}
          isChecked={selection.includes(row.code)}
          leftIcon={<CountryFlag code={row.code} />}
          leftText={`${t(row.nation)} (${row.dial_code})`}
          onClick={() => press(row)}
        />
      ))}
    </CountryList>
  );
}
