/*
 * Draws one group as an absolutely positioned option of a virtual list and turns pointer events
 * into actions. A click opens the group in a window, a right click opens its menu at the pointer,
 * and a drag carries the group's id. The row holds no state: highlight, keyboard mark and position
 * come in as properties, so the memoised row renders again only when one of them or the theme
 * changes.
 */
import { type MouseEvent, memo } from "react";
import type { Group } from "@/database/records/Group";
import { isMacos } from "@/foundation/platformInfo";
import { DRAGGED_CHAT } from "@/inbox/windows/ChatDropZone";
import { openGroupInWindow } from "@/inbox/windows/openGroupInWindow";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { GroupListItem } from "./GroupListItem";
import { openGroupMenu } from "./openGroupMenu";

/**
 * In pixels, and fixed: the row's offset and the list's height, scrolling and choice of rows in
 * view are all computed from it. Content that needs more room would not push the next row down.
 */
export const GROUP_ROW_HEIGHT = 66;

/**
 * The outline is drawn 2 pixels inwards, so that it stays within the row's own box. The hover tint
 * is left out on a highlighted row, whose background it would replace.
 */
const Option = styled.div<{ $isHighlighted: boolean; $hasKeyboard: boolean }>(
  ({ theme, $isHighlighted, $hasKeyboard }) => ({
    position: "absolute",
    display: "flex",
    alignItems: "center",
    gap: Spacing.xs,
    width: "100%",
    height: GROUP_ROW_HEIGHT,
    paddingInline: `${Spacing.sm}px ${Spacing.md}px`,
    borderBottom: `1px solid ${theme.color.line}`,
    outline: $hasKeyboard ? `2px solid ${theme.color.primary}` : undefined,
    outlineOffset: -2,
    backgroundColor: $isHighlighted ? theme.color.chat.background : undefined,
    cursor: "pointer",
    states: { hover: { backgroundColor: $isHighlighted ? undefined : HOVER_TINT } },
  }),
);

interface GroupRowProperties {
  /**
   * Must be the id that the list names in `aria-activedescendant`, or screen readers lose the
   * active row.
   */
  id: string;
  group: Group;
  folderId: string;
  /**
   * Counted from zero in the whole list, not among the drawn rows: index 3 gives a top of 198
   * pixels and an `aria-posinset` of 4.
   */
  index: number;
  count: number;
  isHighlighted: boolean;
  hasKeyboard: boolean;
  /**
   * The browser sends two clicks before a double click, so the group has been opened by then.
   */
  onDoublePress?(groupId: string): void;
}

/** A press for the menu leaves the keyboard where it is, so that a sentence can go on in its chat afterwards. */
function keepKeyboard(event: MouseEvent): void {
  // Focus moves as the default action of the mouse press, before the menu event comes. On macOS,
  // Ctrl with a click counts as a right click.
  if (event.button === 2 || (event.ctrlKey && isMacos())) event.preventDefault();
}

/** Positions a group's row and handles the pointer. The list handles the keys. */
export const GroupRow = memo(function GroupRow(row: GroupRowProperties) {
  const { group, index } = row;
  const { color } = useTheme();

  function openMenu(event: MouseEvent) {
    // Keeps the browser's own menu from appearing as well.
    event.preventDefault();
    const { left, width } = event.currentTarget.getBoundingClientRect();
    openGroupMenu(group, row.folderId, { left, width, top: event.clientY, isPointed: true }, color);
  }

  return (
    <Option
      id={row.id}
      role="option"
      aria-selected={row.isHighlighted}
      aria-posinset={index + 1}
      aria-setsize={row.count}
      draggable
      $isHighlighted={row.isHighlighted}
      $hasKeyboard={row.hasKeyboard}
      style={{ top: index * GROUP_ROW_HEIGHT }}
      onClick={() => openGroupInWindow(group.id)}
      onDoubleClick={() => row.onDoublePress?.(group.id)}
      onMouseDown={keepKeyboard}
      onContextMenu={openMenu}
      onDragStart={({ dataTransfer }) => {
        // The id goes out under two types: plain text for any target that takes text, and a type
        // of its own by which a chat can be told from other dragged text.
        dataTransfer.setData("text/plain", group.id);
        dataTransfer.setData(DRAGGED_CHAT, group.id);
      }}
    >
      <GroupListItem group={group} />
    </Option>
  );
});
