/*
 * Renders a search bar: an optional back button and text, then a pill with the icon, the input and
 * the clear and filter buttons. Typing updates the shown text at once through `useTypedText`,
 * while the owner hears of it through `useDelayedReport`, together with a `SearchAction` that says
 * what caused the change. Typing, clearing and leaving all go through `change`, which keeps the
 * shown and the reported text the same. Enter takes a path of its own and leaves the text as it
 * is.
 */
import { type CSSProperties, type KeyboardEvent, type ReactNode, useRef } from "react";
import { BackButton } from "@/kit/headers/BackButton";
import { ClearIcon } from "@/kit/icons/ClearIcon";
import { FilterIcon } from "@/kit/icons/FilterIcon";
import { SearchIcon } from "@/kit/icons/SearchIcon";
import { goBack } from "@/kit/navigation/navigation";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import type { Theme } from "@/kit/theme/themes";
import { HEADER_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { FieldButton } from "./FieldButton";
import { FieldBox, StyledTextInput } from "./fieldPieces";
import { isSubmitKey } from "./isSubmitKey";
import { useDelayedReport } from "./useDelayedReport";
import { useTypedText } from "./useTypedText";

export enum SearchInputType {
  HEADER = "HEADER",
  COMPONENT = "COMPONENT",
}

/** Why a text is reported. */
export enum SearchAction {
  /**
   * The bar's back button was pressed. The reported text is empty.
   */
  BACK = 0,
  /**
   * Enter was pressed and the owner gave no `onSubmitEditing`.
   */
  IS_SUBMIT = 1,
  /**
   * The clear button was pressed, as opposed to the user deleting the text by hand, which gives
   * `EMPTY`.
   */
  CLEAR_TEXT = 2,
  TEXT_CHANGE = 3,
  /**
   * Typing left nothing but white space, or nothing at all.
   */
  EMPTY = 4,
}

export enum SearchLeftIcon {
  typeBack = "back",
  typeSearch = "search",
  none = "none",
}

interface MySearchInputProperties {
  value?: string;
  initialValue?: string;
  onTextChange?(text: string, action: SearchAction): void;
  /** The debounce of the report, in milliseconds. 0 suits a list that is searched in memory. */
  reportDelay?: number;
  /** Called on Enter instead of the report. */
  onSubmitEditing?(text: string): void;
  onFocusChange?(isFocused: boolean): void;
  /** With `HEADER`, `typeBack` shows a back button. */
  searchType?: SearchInputType;
  leftIcon?: SearchLeftIcon;
  onLeftIconClick?(): void;
  /**
   * Stands before the pill, whereas `leftInputIcon` stands inside it and replaces the magnifying
   * glass.
   */
  leftText?: string;
  leftInputIcon?: ReactNode;
  placeholder?: string;
  placeholderColor?: string;
  isTextBold?: boolean;
  autoFocus?: boolean;
  /**
   * When false, the whole pill becomes inert: input, clear and filter buttons can be neither
   * focused nor clicked. The back button lies outside the pill and keeps working.
   */
  editable?: boolean;
  hideClear?: boolean;
  isShowFilter?: boolean;
  /**
   * Marks the filter button as pressed and colours it. It has no effect without `isShowFilter`.
   */
  isFiltered?: boolean;
  onFilter?(): void;
  style?: CSSProperties;
  textStyle?: CSSProperties;
  theme?: Theme;
}

const Bar = styled.div({
  display: "flex",
  alignItems: "center",
  flex: "none",
  gap: Spacing.xs,
  height: HEADER_HEIGHT,
  marginInline: Spacing.md,
});

/**
 * The radius is half the minimum height of 36, which makes the ends round. The right padding is
 * smaller because the buttons there bring their own.
 */
const Pill = styled(FieldBox, {
  alignItems: "center",
  gap: Spacing.xls,
  minHeight: 36,
  paddingInline: `${Spacing.sm}px ${Spacing.xxs}px`,
  borderRadius: 18,
});

export function MySearchInput({
  value = "",
  reportDelay = 2000,
  isTextBold = true,
  editable = true,
  ...bar
}: MySearchInputProperties) {
  const { t } = useTranslator();
  const appTheme = useTheme();
  const { color } = bar.theme ?? appTheme;
  const input = useRef<HTMLInputElement>(null);
  // The text in the input, which can be ahead of what the owner has been told while a report is
  // waiting.
  const [text, setText] = useTypedText(value, bar.initialValue);
  const report = useDelayedReport(bar.onTextChange, reportDelay);

  // The default action is worked out from the new text in each call. The text itself is passed on
  // untrimmed: two spaces are reported as two spaces with `EMPTY`, and "ab " with its trailing
  // space as `TEXT_CHANGE`.
  function change(next: string, action = next.trim() ? SearchAction.TEXT_CHANGE : SearchAction.EMPTY) {
    setText(next);
    report(next, action);
  }

  function submit(event: KeyboardEvent) {
    if (!isSubmitKey(event)) return;
    // Stops the browser's own reaction to Enter, which would submit a surrounding form.
    event.preventDefault();
    // The handler gets the text as it stands in the input, not the last reported one, so Enter
    // need not wait for the delay.
    if (bar.onSubmitEditing) bar.onSubmitEditing(text);
    else report(text, SearchAction.IS_SUBMIT);
  }

  function clear() {
    change("", SearchAction.CLEAR_TEXT);
    // The clear button disappears together with the text, so the focus is put back into the input
    // and typing can go on.
    input.current?.focus();
  }

  function leave() {
    // The navigation, or the caller's replacement for it, runs first. The empty text is reported
    // afterwards, so the owner sees `BACK` once its own handler has returned.
    (bar.onLeftIconClick ?? goBack)();
    change("", SearchAction.BACK);
  }

  return (
    <Bar style={bar.style}>
      {bar.searchType === SearchInputType.HEADER && bar.leftIcon === SearchLeftIcon.typeBack && (
        <BackButton style={{ marginLeft: -Spacing.xls }} onPress={leave} />
      )}
      {bar.leftText && <TextSm>{bar.leftText}</TextSm>}
      <Pill $hasBorder inert={!editable} style={{ backgroundColor: color.background.primary }}>
        {bar.leftInputIcon ?? <SearchIcon size={18} color={color.primary} />}
        <StyledTextInput
          ref={input}
          role="searchbox"
          aria-label={bar.placeholder || t("title_app_search")}
          value={text}
          placeholder={bar.placeholder}
          $placeholderColor={bar.placeholderColor ?? "#A6A6AA"}
          maxLength={128}
          autoComplete="off"
          spellCheck={false}
          autoFocus={bar.autoFocus}
          style={{ color: color.text[100], fontWeight: isTextBold ? 700 : 400, ...bar.textStyle }}
          onChange={(event) => change(event.currentTarget.value)}
          onKeyDown={submit}
          onFocus={() => bar.onFocusChange?.(true)}
          onBlur={() => bar.onFocusChange?.(false)}
        />
        {text.trim() && !bar.hideClear && (
          <FieldButton icon={<ClearIcon size={20} />} label={t("label_app_clear_text")} tabIndex={-1} onPress={clear} />
        )}
        {bar.isShowFilter && (
          <FieldButton
            icon={<FilterIcon size={20} />}
            label={t("title_profile_relationship_filter")}
            aria-pressed={Boolean(bar.isFiltered)}
            style={bar.isFiltered ? { color: color.primary, backgroundColor: color.primaryLight } : undefined}
            onPress={bar.onFilter}
          />
        )}
      </Pill>
    </Bar>
  );
}
