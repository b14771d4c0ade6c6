/*
 * Draws each line of a check list as a pressable title with a status stepper below it. Ownership,
 * the right to change and the columns come from the whole item, while the current status is the
 * line's own. A press on a step or on the reopen button starts a planner operation with the line's
 * id, whereas a press on the title only calls the caller back.
 */
import type { PlannerItem } from "@/database/records/PlannerItem";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { isDone, isOwnItem, mayChangeStatus } from "@/planner/items/itemRules";
import { changeEventStatus, reopenTaskEventStatus } from "@/planner/sync/itemOperations";
import { Bullet } from "./Bullet";
import { StatusStepper } from "./StatusStepper";

const Entry = styled("li", ({ theme }) => ({
  marginInline: Spacing.md,
  paddingBottom: Spacing.sm,
  borderBottom: `1px solid ${theme.color.lineDark}`,
}));

interface CheckListStatusListProperties {
  eventDetail: PlannerItem;
  /** Called on a press on a line's title. */
  onSetTypeModeInput?(): void;
}

/** The lines of a check list, each with its own status. Only the creator can reopen a line. */
export function CheckListStatusList({ eventDetail: item, onSetTypeModeInput }: CheckListStatusListProperties) {
  if (item.check_list.length === 0) return null;
  const isMine = isOwnItem(item);
  const mayChange = mayChangeStatus(item);

  return (
    <ul>
      {item.check_list.map(({ id, title, status }, index) => {
        // Judged by the line's status alone. A finished line locks its steps and shows the reopen
        // button, which stays disabled for everyone but a creator who may change the status.
        const isFinished = isDone({ status });
        // A line without an id is keyed by its position and gets neither handler, because the
        // operations address a line by its id.
        return (
          <Entry key={id ?? index}>
            <DebouncedOpacityPress
              disabled={!onSetTypeModeInput}
              onPress={onSetTypeModeInput}
              style={{ gap: Spacing.xs, width: "100%", paddingBlock: Spacing.xsm }}
            >
              {title ? <Bullet /> : <PlusIcon size={20} />}
              <TextSm autolink={false} style={{ minWidth: 0 }}>
                {title}
              </TextSm>
            </DebouncedOpacityPress>
            <StatusStepper
              label={title}
              statuses={item.statuses}
              status={status?.id}
              isMeCreate={isMine}
              needShowReOpen={isFinished}
              onStepChange={id && mayChange && !isFinished ? (step) => void changeEventStatus(id, step.id) : undefined}
              onReopenTaskEvent={id && mayChange && isMine ? () => void reopenTaskEventStatus(id) : undefined}
            />
          </Entry>
        );
      })}
    </ul>
  );
}
