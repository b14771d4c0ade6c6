/*
 * Lays out a country chooser and handles its scrolling and keyboard, but leaves filtering and
 * selection to the caller. Typed text goes out through `onSearch`, and the caller passes the
 * matching rows back as children. The keyboard code finds rows by their `aria-checked` attribute,
 * so they must carry it.
 */
import { type ReactNode, useLayoutEffect, useRef } from "react";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { MySearchInput } from "@/kit/inputs/MySearchInput";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { FillView, PlainScrollView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

export const CountryRow = styled(CheckRow, ({ theme }) => ({
  gap: Spacing.sm,
  borderBottom: `1px solid ${theme.color.line}`,
}));

interface CountryListProperties {
  isMultiple?: boolean;
  onSearch(query: string): void;
  onClose(): void;
  /** `above` and `below` do not scroll with the rows. */
  above?: ReactNode;
  below?: ReactNode;
  /**
   * An array, because its length decides whether the empty view is shown.
   */
  children: ReactNode[];
}

/** Header, search bar and rows of a country chooser. For a single choice, the list opens scrolled to the chosen row. */
export function CountryList({ isMultiple, onSearch, onClose, above, below, children: rows }: CountryListProperties) {
  const { t } = useTranslator();
  // The handler sits on the outer view, so arrow keys pressed in the search field reach it as
  // well.
  const walk = useArrowKeys({ items: "[aria-checked]" });
  const list = useRef<HTMLDivElement>(null);

  // Runs before the first paint, so the list does not visibly jump. One row stays in view above
  // the chosen one: a row 40 high at offset 400 gives 360. The offset counts from the scroll view
  // because that is positioned. Checkbox rows have another role and are not matched.
  useLayoutEffect(() => {
    const chosen = list.current?.querySelector<HTMLElement>('[role="radio"][aria-checked="true"]');
    if (list.current && chosen) list.current.scrollTop = chosen.offsetTop - chosen.offsetHeight;
  }, []);

  function search(query: string) {
    // The old scroll position means nothing for the new hits, which are read from the top.
    if (list.current) list.current.scrollTop = 0;
    onSearch(query);
  }

  /** The rows follow the text at once, so Enter only has to take the hit. */
  function takeOnlyHit() {
    // Rows in `above` lie outside this element and do not count as hits.
    const hits = list.current?.querySelectorAll<HTMLElement>("[aria-checked]");
    if (hits?.length === 1) hits[0]?.click();
  }

  return (
    <FillView onKeyDown={walk}>
      <MyModalHeader title={t("title_choose_country")} onRightPress={onClose} />
      <MySearchInput
        autoFocus
        reportDelay={0}
        placeholder={t("hint_choose_country_search")}
        onTextChange={search}
        onSubmitEditing={takeOnlyHit}
      />
      {above}
      <PlainScrollView
        ref={list}
        role={isMultiple ? "group" : "radiogroup"}
        aria-label={t("title_choose_country")}
        style={{ position: "relative" }}
      >
        {rows.length > 0 ? rows : <MyEmptyView style={{ paddingBlock: Spacing.md }} />}
      </PlainScrollView>
      {below}
    </FillView>
  );
}
