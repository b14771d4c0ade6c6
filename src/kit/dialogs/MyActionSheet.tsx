/*
 * Shows a list of entries in a modal, as plain rows, radio buttons or check boxes, depending on
 * `type`. A press on a plain row closes the sheet and reports the entry at once. In the other two
 * types, a press goes through `tick`, which stores a new selection, and the button at the bottom
 * ends with `confirm`. The selection is derived at each render from `itemsSelected` and the stored
 * changes, so a new selection from the owner takes over without an effect.
 */
import { type CSSProperties, type ReactNode, useState } from "react";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { CheckboxShape } from "@/kit/inputs/MyCheckbox";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { FillView, PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyText } from "@/kit/text/MyText";
import { TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import type { Theme } from "@/kit/theme/themes";
import { HOVER_TINT, ROW_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { ActionSheetType } from "./ActionSheetType";
import { MyModalFrame } from "./MyModalFrame";
import { holdsAll, toggleEntry } from "./sheetSelection";

interface ActionSheetEntry<Id = number | string> {
  /** `ALL_ENTRY_ID` marks the entry "all". */
  id: Id;
  name: string;
  icon?: ReactNode;
  /** These three fields are used by plain sheets only. */
  description?: string;
  rightIcon?: ReactNode;
  nameStyle?: CSSProperties;
  /** Replaces the name beside a radio button or check box. */
  leftComponent?: ReactNode;
}

export interface ActionSheetProperties<Id = number | string> {
  title?: string;
  datas?: readonly ActionSheetEntry<Id>[];
  type?: ActionSheetType;
  /**
   * Keep the same array between renders: a new array, even with equal entries, discards what the
   * user has ticked.
   */
  itemsSelected?: readonly ActionSheetEntry<Id>[];
  /** The pressed entry of a plain sheet; the chosen one, if any, when a radio sheet is confirmed. */
  onPress?(item: ActionSheetEntry<Id> | undefined): void;
  /** At each press in a radio sheet; when a check-box sheet is confirmed. */
  onSelected?(items: readonly ActionSheetEntry<Id>[], isAll: boolean): void;
  /** Not called when an entry of a plain sheet closes it. */
  onClosed?(): void;
  /**
   * Without this text the default footer is left out, and nothing else calls `confirm`, so a
   * check-box sheet would not report its selection.
   */
  buttonName?: string;
  /**
   * The background of selected rows in a plain sheet.
   */
  colorSelected?: string;
  styleItem?: CSSProperties;
  numberOfLines?: number;
  headerView?: ReactNode;
  footerView?: ReactNode;
  /** Replaces the list. */
  renderCustomContent?: ReactNode;
  listHeaderCustomContent?: ReactNode;
  description?: ReactNode;
  hideRightComponent?: boolean;
  /**
   * Replaces closing as the action of the default header, so the handler must close the sheet
   * itself if that is wanted.
   */
  onRightPress?(): void;
  theme?: Theme;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MY_ACTION_SHEET]: ActionSheetProperties<number>;
  }
}

const PlainRow = styled(DebouncedPressable, {
  gap: Spacing.xs,
  width: "100%",
  minHeight: ROW_HEIGHT,
  padding: `${Spacing.xs}px ${Spacing.md}px`,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

export function MyActionSheet({
  datas = [],
  type = ActionSheetType.DEFAULT,
  itemsSelected,
  ...sheet
}: ActionSheetProperties) {
  // Both kinds of row carry `data-entry`, which is how the arrow keys find them.
  const walk = useArrowKeys({ items: "[data-entry]" });
  // Derived from the owner's selection and not from later ticks, so `toggleEntry` gets the same
  // value until `itemsSelected` changes.
  const openedWithAll = holdsAll(itemsSelected ?? []);
  // What the user has ticked is kept until the owner passes another selection.
  const [changed, setChanged] = useState<{ from: typeof itemsSelected; to: readonly ActionSheetEntry[] }>();
  // A check-box sheet that was given "all" starts with each row of `datas` ticked, even if
  // `itemsSelected` holds just that one entry. The other types use `itemsSelected` as it is.
  const given = openedWithAll && type === ActionSheetType.CHECKBOX ? datas : (itemsSelected ?? []);
  // The comparison is by identity. Ticks made on top of an earlier `itemsSelected` fail it and are
  // ignored, so they need no reset.
  const selection = changed && changed.from === itemsSelected ? changed.to : given;
  // Compares ids, so the selected entries may be other objects than the rows in `datas`.
  const isSelected = (entry: ActionSheetEntry) => selection.some(({ id }) => id === entry.id);

  function close() {
    modalManager.close(ModalName.MY_ACTION_SHEET);
    sheet.onClosed?.();
  }

  // `onClosed` runs before the result is reported, because `close` comes first. In a plain sheet
  // the button only closes.
  function confirm() {
    close();
    if (type === ActionSheetType.CHECKBOX) sheet.onSelected?.(selection, holdsAll(selection));
    if (type === ActionSheetType.RADIO) sheet.onPress?.(selection[0]);
  }

  // Closes through the manager directly, because `close` would also call `onClosed`. The handler
  // comes last, so that it can open another action sheet without having it closed again.
  function pick(entry: ActionSheetEntry) {
    modalManager.close(ModalName.MY_ACTION_SHEET);
    sheet.onPress?.(entry);
  }

  function tick(entry: ActionSheetEntry) {
    const isRadio = type === ActionSheetType.RADIO;
    // With A chosen in a radio sheet, a press on B stores [B], and confirming then passes B to
    // `onPress`. A check box is toggled within the current selection instead.
    setChanged({ from: itemsSelected, to: isRadio ? [entry] : toggleEntry(selection, entry, datas, openedWithAll) });
    if (isRadio) sheet.onSelected?.([entry], false);
  }

  const drawRow = (entry: ActionSheetEntry) =>
    type === ActionSheetType.DEFAULT ? (
      <PlainRow
        key={entry.id}
        data-entry
        style={{ backgroundColor: isSelected(entry) ? sheet.colorSelected : undefined }}
        onPress={() => pick(entry)}
      >
        {entry.icon}
        <FillView style={{ gap: Spacing.xxxs }}>
          <MyText autolink={false} style={{ ...entry.nameStyle, ...sheet.styleItem }}>
            {entry.name}
          </MyText>
          {entry.description && <TextXsGrey>{entry.description}</TextXsGrey>}
        </FillView>
        {entry.rightIcon}
      </PlainRow>
    ) : (
      <CheckRow
        key={entry.id}
        data-entry
        type={type === ActionSheetType.RADIO ? CheckboxShape.CIRCLE : CheckboxShape.RECT}
        isChecked={isSelected(entry)}
        leftIcon={entry.icon}
        leftText={entry.name}
        leftComponent={entry.leftComponent}
        numberOfLines={sheet.numberOfLines}
        theme={sheet.theme}
        onClick={() => tick(entry)}
      />
    );

  // `??` falls back on null and undefined only, so `headerView={false}` or `footerView={false}`
  // removes that part altogether.
  return (
    <MyModalFrame label={sheet.title} style={{ borderRadius: 16 }} onClose={close} onKeyDown={walk}>
      {sheet.headerView ??
        (sheet.title && (
          <MyModalHeader
            title={sheet.title}
            hideRightComponent={sheet.hideRightComponent}
            onRightPress={sheet.onRightPress ?? close}
          />
        ))}
      {sheet.renderCustomContent ?? (
        <>
          {sheet.listHeaderCustomContent}
          <PlainScrollView
            role={type === ActionSheetType.RADIO ? "radiogroup" : "group"}
            style={{ maxHeight: 400, paddingBlock: Spacing.xxs }}
          >
            {datas.map(drawRow)}
          </PlainScrollView>
        </>
      )}
      {sheet.description}
      {sheet.footerView ??
        (sheet.buttonName && <MyBottomBarButton title={sheet.buttonName} theme={sheet.theme} onPress={confirm} />)}
    </MyModalFrame>
  );
}
