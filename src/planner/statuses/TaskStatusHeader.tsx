/*
 * Shows a to-do's status as a row of steps, below a band with the days overdue if there are any
 * and the to-do is unfinished. The rights read from the item decide which handlers the stepper
 * gets, and a part without a handler cannot be used. Chosen steps and reopening go to the
 * planner's operations with the item's id, while the creator's pencil button leads to the editor
 * of the status list.
 */
import type { PlannerItem } from "@/database/records/PlannerItem";
import { isTaskType } from "@/database/records/plannerTitles";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { RowView } from "@/kit/layout/views";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isDone, isOwnItem, mayChangeStatus } from "@/planner/items/itemRules";
import { changeEventStatus, reopenTaskEventStatus } from "@/planner/sync/itemOperations";
import { StatusStepper } from "./StatusStepper";
import { openStatusListEditor } from "./statusOperations";

const Line = styled(RowView, { flex: "none", alignItems: "center", gap: Spacing.xs, paddingInline: Spacing.md });

/**
 * Builds on `Line`, so the band keeps the same side padding as the row of steps below it.
 */
const OverdueBand = styled(Line, ({ theme: { color } }) => ({
  paddingBlock: Spacing.xs,
  backgroundColor: color.accents.primary,
  color: color.text[0],
}));

interface TaskStatusHeaderProperties {
  eventDetail: PlannerItem;
  /** Called instead of opening the editor for the user's statuses. */
  onEditStatusList?(): void;
}

/** The status at the top of a to-do's editor and detail view. */
export function TaskStatusHeader({ eventDetail: item, onEditStatusList }: TaskStatusHeaderProperties) {
  // Has to stay above the early return: React needs the same hooks in each render, even if the
  // item's type changes.
  const { t } = useTranslator();
  if (!isTaskType(item.event_type)) return null;
  // Being finished does three things: it hides the band, even with 3 days overdue, shows the
  // reopen button and takes the handler away from the steps. Reopening then needs only
  // `mayChange`, not ownership.
  const isFinished = isDone(item);
  const isMine = isOwnItem(item);
  const mayChange = mayChangeStatus(item);

  return (
    <>
      {item.overdue_days > 0 && !isFinished && (
        <OverdueBand>
          <ClockIcon size={18} />
          <TextMediumSm style={{ color: "inherit" }}>
            {format(t("title_cagendar_d_day_expire"), item.overdue_days)}
          </TextMediumSm>
        </OverdueBand>
      )}
      <Line style={{ paddingBlock: Spacing.sm }}>
        <StatusStepper
          statuses={item.statuses}
          status={item.status.id}
          isMeCreate={isMine}
          needShowReOpen={isFinished}
          onStepChange={mayChange && !isFinished ? ({ id }) => void changeEventStatus(item.id, id) : undefined}
          onReopenTaskEvent={mayChange ? () => void reopenTaskEventStatus(item.id) : undefined}
          style={{ flex: 1 }}
        />
        {isMine && (
          <MyIconButton
            icon={<PencilIcon size={20} />}
            label={t("title_cagendar_setting_task_status_edit")}
            onPress={onEditStatusList ?? (() => openStatusListEditor(item.statuses))}
          />
        )}
      </Line>
    </>
  );
}
