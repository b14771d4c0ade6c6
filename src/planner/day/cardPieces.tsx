/** The parts of the cards of to-dos and D-days. */
import type { ChecklistItem, PlannerItem, WatchersData } from "@/database/records/PlannerItem";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { PlainView, RowView } from "@/kit/layout/views";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { createText } from "@/kit/text/MyText";
import { TextBold, TextMediumXs, TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, GREY_ON_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isDone } from "@/planner/items/itemRules";
import { useEventPriority } from "@/planner/priorities/useEventPriority";

/**
 * Further watchers are left out without a count.
 */
const SHOWN_WATCHERS = 3;

/**
 * The fixed width makes the titles of all to-do cards start at the same place, whatever the
 * priority text.
 */
const Block = styled(PlainView, { flex: "none", alignItems: "center", justifyContent: "center", width: 60 });

interface PriorityBlockProperties {
  task: PlannerItem;
  /** Days from today to the card's day. */
  distance: number;
  isDimmed: boolean;
}

/**
 * Shows the priority above the days left or overdue. `level` may be undefined for a priority; the
 * block then has no tooltip and no colours of its own, but the text is still drawn. Dimming
 * replaces the colours of the level and of the day count alike.
 */
export function PriorityBlock({ task, distance, isDimmed }: PriorityBlockProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const level = useEventPriority().getEventPriority(task.priority, t);
  // Part days are cut off: 2.7 overdue days show "D+2", while 0.6 becomes 0 and counts as not
  // overdue. The distance is used instead then, so a card three days ahead shows "D-3".
  const overdueDays = Math.trunc(task.overdue_days);
  const dDayColor = overdueDays > 0 ? color.accents.primary : "#0061B3";
  return (
    <Block
      title={level?.description}
      style={{ backgroundColor: isDimmed ? color.interface[30] : level?.backgroundColor }}
    >
      <TextBold
        autolink={false}
        numberOfLines={1}
        style={{ fontSize: 36, color: isDimmed ? color.text[40] : level?.color }}
      >
        {task.priority}
      </TextBold>
      <TextMediumXs numberOfLines={1} style={{ color: isDimmed ? GREY_ON_TINT : dDayColor }}>
        {overdueDays > 0 ? `D+${overdueDays}` : `D-${Math.abs(distance)}`}
      </TextMediumXs>
    </Block>
  );
}

export function CheckListLine({ checkList, isTaskDone }: { checkList: ChecklistItem; isTaskDone: boolean }) {
  const { color } = useTheme();
  // The entry's own state decides the colour and weight of the tick, and the state of the whole
  // item only fades it. An open entry of a finished item therefore stays grey.
  const isTicked = isDone(checkList);
  return (
    <RowView style={{ alignItems: "center", gap: Spacing.xxs }}>
      <CheckIcon
        size={18}
        color={isTicked ? color.state.success : color.interface[40]}
        style={{ opacity: isTaskDone ? 0.5 : 1, strokeWidth: isTicked ? 3 : undefined }}
      />
      <TextSm autolink={false} numberOfLines={1} style={{ color: color.text[isTaskDone ? 60 : 80] }}>
        {checkList.title}
      </TextSm>
    </RowView>
  );
}

/**
 * Renders nothing for a missing or empty list, so the caller need not check. Each avatar after the
 * first is pulled 15 pixels over the one before, so three of size 28 take 28 + 13 + 13 = 54
 * pixels. The thin ring in the background colour keeps the overlapping pictures apart.
 */
export function WatcherAvatars({ watchers = [], isDimmed }: Pick<WatchersData, "watchers"> & { isDimmed: boolean }) {
  const { color } = useTheme();
  if (watchers.length === 0) return null;
  return (
    <RowView style={{ flex: "none", opacity: isDimmed ? 0.5 : 1 }}>
      {watchers.slice(0, SHOWN_WATCHERS).map(({ user }, index) => (
        <MyAvatar
          key={user?.id ?? index}
          source={getPhotoUrl(user?.avatar)}
          size={28}
          isShowBorder={false}
          style={{
            position: "relative",
            marginLeft: index > 0 ? -15 : 0,
            boxShadow: `0 0 0 1px ${color.background.primary}`,
          }}
        />
      ))}
    </RowView>
  );
}

/**
 * The automatic left margin pushes the stamp to the far end of its line, behind the status and the
 * watchers. The border names no colour and so takes that of the text.
 */
export const DoneStamp = createText(({ color }) => ({
  flex: "none",
  marginLeft: "auto",
  padding: `${Spacing.xxxs}px ${Spacing.xs}px`,
  border: "1.5px solid",
  borderRadius: Radius.xs,
  color: color.accents.primary,
  fontSize: FontSize.xs,
  fontWeight: 700,
  rotate: "-5deg",
}));
