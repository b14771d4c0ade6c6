/** The notices that a conversation shows about its state. */
import type { ReactNode } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { GroupStatus } from "@/database/records/GroupStatus";
import { isTimeInRange } from "@/formats/dates/comparisons";
import { formatTime } from "@/formats/dates/formatDate";
import { format } from "@/foundation/format";
import { useClock } from "@/foundation/hooks/useClock";
import { MyButton } from "@/kit/buttons/MyButton";
import { TextBoldSm, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { reopenGroup } from "@/messaging";

/**
 * `flex: "none"` keeps the notice at its own height when the column around it runs short of room.
 */
export const NoticeLine = styled.div(({ theme }) => ({
  flex: "none",
  padding: `${Spacing.xs}px ${Spacing.md}px`,
  backgroundColor: theme.color.accents.primaryLight,
  color: theme.color.accents.primary,
  fontSize: FontSize.xs,
  textAlign: "center",
}));

const Block = styled.div({
  display: "flex",
  flex: "none",
  flexDirection: "column",
  gap: Spacing.xxs,
  padding: Spacing.md,
  textAlign: "center",
});

/**
 * Warns outside the group's working time and names the hour when it starts. With 09:00 to 18:00,
 * nothing shows at 18:00, and at 18:01 the notice says that messages will be delivered at 09:00.
 */
export function WorkingTimeNotice() {
  const { t } = useTranslator();
  const settings = useGroupContext().group?.settings;
  // The first entry alone counts, and just if the group has the check switched on.
  const hours = settings?.has_check_working_time ? settings.working_times?.[0] : undefined;
  const { display_start_time: start, display_end_time: end } = hours ?? {};
  // With either time missing there is no range to be outside of, so the result is false and no
  // notice appears.
  const isOutside = useClock(() => Boolean(start && end && !isTimeInRange(formatTime(new Date()), start, end)));
  return (
    isOutside && <NoticeLine role="status">{format(t("title_group_chat_working_time_warning"), start)}</NoticeLine>
  );
}

/** Shows the input, or the reason why nothing can be written here. */
export function InputPlace({ children }: { children: ReactNode }) {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const { group, isDeleted } = useGroupContext();

  // Asked before the status, because a deleted group can be finished as well and must not offer
  // the button to continue.
  if (isDeleted)
    return (
      <Block role="status">
        <TextBoldSm autolink={false}>{format(t("title_group_chat_deleted"), group?.name)}</TextBoldSm>
        <TextSmGrey>{t("title_group_chat_deleted_desc")}</TextSmGrey>
      </Block>
    );
  // A group that is not there yet has no status and gets the input too.
  if (group?.status !== GroupStatus.TEMPORARILY_FINISHED) return children;
  // The block stays until the group in the context carries another status; pressing the button
  // changes nothing here by itself.
  return (
    <Block role="status">
      <TextBoldSm>{t("title_group_chat_finished")}</TextBoldSm>
      <TextSmGrey>{t("title_group_chat_finished_desc")}</TextSmGrey>
      <MyButton
        title={t("btn_group_chat_finished_continue")}
        style={{ marginTop: Spacing.xs }}
        onPress={() => reopenGroup(groupId)}
      />
    </Block>
  );
}
