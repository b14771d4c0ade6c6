import { type ComponentProps, type DragEvent, useRef } from "react";
import type { BoardCategory } from "@/database/records/BoardCategory";
import type { Group } from "@/database/records/Group";
import { ScrollRow } from "@/kit/layout/ScrollRow";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useGroupRole } from "@/messaging";
import { changePosition } from "./categoryOperations";
import { CATEGORY_ADD, CATEGORY_ALL } from "./categoryRules";

const Chips = styled(ScrollRow, ({ theme }) => ({
  flex: "none",
  gap: Spacing.xls,
  padding: `${Spacing.xxxs}px ${Spacing.md}px ${Spacing.xsm}px`,
  borderBottom: `1px solid ${theme.color.interface[30]}`,
}));

const Chip = styled("button", ({ theme: { color }, "aria-pressed": isChosen }) => ({
  flex: "none",
  maxWidth: 200,
  height: 30,
  paddingInline: Spacing.sm,
  overflow: "hidden",
  borderRadius: 15,
  backgroundColor: isChosen ? color.primary : color.background.secondary,
  color: isChosen ? color.primaryContrast : color.text[80],
  fontSize: FontSize.sm,
  textOverflow: "ellipsis",
  whiteSpace: "nowrap",
  states: {
    hover: { backgroundColor: isChosen ? undefined : color.primaryLight },
    focusVisible: { outlineOffset: "0" },
  },
}));

const STEPS: Record<string, number | undefined> = { ArrowLeft: -1, ArrowRight: 1 };

interface CategoryBarProperties {
  group: Group;
  /** All categories of the group, sorted. */
  categories: readonly BoardCategory[];
  selected: string;
  /** A category's id, `CATEGORY_ALL` or `CATEGORY_ADD`. */
  onSelected(id: string): void;
  /** Whether the chips are in one scrolling line instead of several lines. */
  isHorizontal?: boolean;
  needHideAdd?: boolean;
}

/** A chip for each visible category. The owner can sort them by dragging, or with Alt and an arrow key. */
export function CategoryBar({
  group,
  categories,
  selected,
  onSelected,
  isHorizontal,
  needHideAdd,
}: CategoryBarProperties) {
  const { t } = useTranslator();
  const { isOwner } = useGroupRole({ group });
  const walk = useArrowKeys({ orientation: "horizontal" });
  const dragged = useRef<BoardCategory>(undefined);
  const displayed = categories.filter((category) => category.is_display);

  /** Sends all categories. Hidden ones keep their order. */
  function move(moved: BoardCategory | undefined, target: BoardCategory | undefined) {
    if (!moved || !target || moved.id === target.id) return;
    const order = categories.filter(({ id }) => id !== moved.id).toSpliced(categories.indexOf(target), 0, moved);
    void changePosition({ group_id: group.id, categories: order.map(({ id }, position) => ({ id, position })) });
  }

  const acceptDragged = (event: DragEvent) => dragged.current && event.preventDefault();

  const movable = (category: BoardCategory, place: number): ComponentProps<"button"> => ({
    draggable: true,
    onDragStart() {
      dragged.current = category;
    },
    onDragEnd() {
      dragged.current = undefined;
    },
    onDragEnter: acceptDragged,
    onDragOver: acceptDragged,
    onDrop: () => move(dragged.current, category),
    onKeyDown(event) {
      const step = STEPS[event.key];
      if (!event.altKey || !step) return;
      event.preventDefault();
      move(category, displayed[place + step]);
    },
  });

  const chip = (id: string) => ({ "aria-pressed": id === selected, onClick: () => onSelected(id) });

  return (
    <Chips
      role="group"
      aria-label={t("title_create_post_category_list")}
      style={{ flexWrap: isHorizontal ? "nowrap" : "wrap" }}
      onKeyDown={walk}
    >
      {group.settings.is_show_all_category === true && (
        <Chip {...chip(CATEGORY_ALL)}>{t("title_open_chat_all_topic")}</Chip>
      )}
      {displayed.map((category, place) => (
        <Chip key={category.id} {...chip(category.id)} {...(isOwner && movable(category, place))}>
          {category.title}
        </Chip>
      ))}
      {isOwner && !needHideAdd && <Chip onClick={() => onSelected(CATEGORY_ADD)}>{t("title_post_category_add")}</Chip>}
    </Chips>
  );
}
