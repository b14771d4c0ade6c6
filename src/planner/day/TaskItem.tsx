/*
 * Shows one planner item as a card and routes the gestures on it. A click sends the item's id and
 * day to the app store to open its details, a press on the status or the check box goes to the
 * status functions, and a pull out of the window or a context menu opens a sticky note. The card
 * holds no copy of the item: what it draws is derived from its properties on each render, so a
 * changed status appears once a new item is passed in.
 */
import { type MouseEvent, memo, useRef } from "react";
import { createPortal } from "react-dom";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { getPlannerItemTitle, isTaskType } from "@/database/records/plannerTitles";
import { appStore } from "@/foundation/state/appStore";
import { CagendarOptionType, setCagendarOption } from "@/foundation/state/desktopSlice";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { PlainView, RowView } from "@/kit/layout/views";
import { createText } from "@/kit/text/MyText";
import { TextMedium } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Layer, Radius, Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { enterChatRoom } from "@/planner/editor/enterChatRoom";
import { isDone, isOwnItem, mayChangeStatus } from "@/planner/items/itemRules";
import { StatusStepper } from "@/planner/statuses/StatusStepper";
import { CheckListLine, DoneStamp, PriorityBlock, WatcherAvatars } from "./cardPieces";
import { askForStatus, toggleDone } from "./cardStatus";
import { usePullOut } from "./usePullOut";

/**
 * The hidden overflow cuts the coloured priority block to the card's rounded corners.
 */
const Card = styled(RowView, ({ theme }) => ({
  margin: `0 ${Spacing.md}px ${Spacing.xs}px`,
  overflow: "hidden",
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.xs,
  cursor: "pointer",
  states: { hover: { boxShadow: Shadow.raised } },
}));

const Line = styled(RowView, { alignItems: "center", gap: Spacing.xs });

/** The title that follows the pointer while a card is dragged. */
const Ghost = createText(({ color }) => ({
  position: "fixed",
  zIndex: Layer.toast,
  maxWidth: 240,
  padding: `${Spacing.xs}px ${Spacing.sm}px`,
  borderRadius: Radius.md,
  backgroundColor: color.secondaryYellow,
  boxShadow: Shadow.floating,
  fontSize: FontSize.sm,
  pointerEvents: "none",
}));

/**
 * Offers reopening for a finished to-do and the stepper for any other. A missing `onPress` means
 * that the user may not change the status: the button is then disabled, and the stepper gets no
 * handler.
 */
function StatusArea({ task, onPress }: { task: PlannerItem; onPress?(): void }) {
  const { t } = useTranslator();
  if (isDone(task))
    return (
      <MyOutlineButton
        title={t("btn_cagendar_status_reopen")}
        heightType={24}
        disable={!onPress}
        onPress={onPress}
        style={{ minWidth: 70, marginInline: 0 }}
      />
    );
  return (
    <StatusStepper
      isShortTitle
      statuses={task.statuses}
      status={task.status.id}
      isMeCreate={isOwnItem(task)}
      needCheckLikeId={false}
      onStepChange={onPress}
    />
  );
}

interface TaskItemProperties {
  task: PlannerItem;
  /** The card's day. `distance` is the number of days from today to it. */
  dateSelected: string;
  distance: number;
}

/**
 * The card of a to-do or a D-day. Dragging it out of the window opens a sticky note, as does a right click on a to-do.
 */
export const TaskItem = memo(function TaskItem({ task, dateSelected, distance }: TaskItemProperties) {
  // `memo` skips a redraw while all three properties are the same by shallow comparison, so an
  // item that was changed in place would not be redrawn.
  const { t } = useTranslator();
  const { color } = useTheme();
  const title = getPlannerItemTitle(task, t);
  const isTask = isTaskType(task.event_type);
  const isFinished = isDone(task);
  // A finished item is dimmed on every day, a delayed one only on today's page, where the distance
  // is 0. With a distance of -2 the same delayed item keeps its full colours.
  const isDimmed = isFinished || (task.time_data.is_delay === true && distance === 0);
  // Only the first check list entry is shown on the card; for an empty list this is undefined and
  // the line is left out.
  const [firstCheck] = task.check_list;
  const { watchers } = task.watchers_data;
  const titleButton = useRef<HTMLButtonElement>(null);

  const float = () => window.desktopBridge.createStickyPlannerWindow({ id: task.id, text: "abc" });
  // `pointer` is set while the card is being dragged and drives both the faded card and the ghost.
  // The handlers must be spread on the card for the drag to be noticed.
  const { pointer, handlers } = usePullOut(float);

  // The card's day goes along with the id, so the details are opened for the day on which the item
  // was clicked.
  const show = () =>
    appStore.dispatch(setCagendarOption({ cagendarType: CagendarOptionType.DETAIL, eventId: task.id, dateSelected }));

  function pressStatus() {
    // The pressed control may be replaced by another one, so the title gets the focus.
    titleButton.current?.focus();
    // Called after the focus has moved, so a modal that opens here finds the focus on the title,
    // which stays mounted whatever the status becomes.
    askForStatus(task);
  }

  function onContextMenu(event: MouseEvent) {
    // Suppresses the browser's own menu, also for a right click on a D-day, which then does
    // nothing.
    event.preventDefault();
    // A right click floats only to-dos. The menu key, which reports no mouse button, also floats D-days, since it stands
    // for dragging an item out of the list.
    if (isTask || event.button < 0) float();
  }

  // To-dos always have the second line, because it holds their status; a D-day gets it only when
  // it is finished or has watchers. The ghost is rendered into the body, since inside the card it
  // would take on the card's opacity of 0.5 during the drag.
  return (
    <Card
      role="group"
      aria-label={title}
      {...handlers}
      onClick={show}
      onContextMenu={onContextMenu}
      style={{ backgroundColor: color.interface[isTask || isDimmed ? 20 : 0], opacity: pointer ? 0.5 : 1 }}
    >
      {isTask ? (
        <PriorityBlock task={task} distance={distance} isDimmed={isDimmed} />
      ) : (
        <MyCheckbox
          aria-label={title}
          isChecked={isFinished}
          disabled={!mayChangeStatus(task)}
          onClick={() => toggleDone(task)}
          style={{ flex: "none", justifyContent: "center", width: 44, marginRight: -Spacing.xsm }}
        />
      )}
      <PlainView style={{ flex: 1, gap: Spacing.xls, padding: Spacing.xsm }}>
        <Line>
          <PlainView style={{ flex: 1, gap: Spacing.xxxs }}>
            {/* Needs no handler, because its click bubbles to the card. */}
            <button ref={titleButton} type="button" style={{ outlineOffset: 2, borderRadius: Radius.xxs }}>
              <TextMedium autolink={false} numberOfLines={1} style={{ color: color.text[isDimmed ? 60 : 80] }}>
                {title}
              </TextMedium>
            </button>
            {firstCheck && <CheckListLine checkList={firstCheck} isTaskDone={isFinished} />}
          </PlainView>
          {!isTask && task.group_chat_id && (
            <MyIconButton
              icon={<ChatIcon size={20} style={{ opacity: isDimmed ? 0.5 : 1 }} />}
              label={t("btn_cagendar_task_detail_goto_chat")}
              onPress={() => void enterChatRoom(task.group_chat_id)}
            />
          )}
        </Line>
        {(isTask || isFinished || Boolean(watchers?.length)) && (
          <Line style={{ minHeight: 30 }}>
            {isTask && <StatusArea task={task} onPress={mayChangeStatus(task) ? pressStatus : undefined} />}
            <WatcherAvatars watchers={watchers} isDimmed={isDimmed} />
            {isFinished && (
              <DoneStamp>{t(isTask ? "title_cagendar_status_done" : "title_cagendar_status_done_dday")}</DoneStamp>
            )}
          </Line>
        )}
      </PlainView>
      {pointer &&
        createPortal(
          <Ghost
            autolink={false}
            numberOfLines={1}
            style={{ left: pointer.x + Spacing.xs, top: pointer.y + Spacing.xs }}
          >
            {title}
          </Ghost>,
          document.body,
        )}
    </Card>
  );
});
