import { GroupPicture } from "@/chat/avatar/GroupPicture";
import { LockButton } from "@/chat/lock/lockViews";
import { GroupType } from "@/database/records/GroupType";
import { getGroupHeading } from "@/database/records/groupNames";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { HeaderBar } from "@/kit/headers/HeaderBar";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { PlainView } from "@/kit/layout/views";
import { TextBold, TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { assignGroupToWindow, getChatStore, useChatContext, useGroupContext, useMembersSelector } from "@/messaging";

export function ChatHeader() {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const { group, groupType } = useGroupContext();
  const activeCount = useMembersSelector((members) => members.activeCount);

  function close() {
    getChatStore().setSelectedGroups(assignGroupToWindow(groupId, 0, true));
    eventBus.emit(AppEvent.CLOSE_CHAT, { groupId });
  }

  return (
    <HeaderBar style={{ gap: Spacing.xsm, paddingLeft: Spacing.md }}>
      {group && <GroupPicture group={group} size={40} />}
      <PlainView style={{ flex: 1 }}>
        <TextBold as="h2" numberOfLines={1} autolink={false}>
          {group && getGroupHeading(group)}
        </TextBold>
        {groupType === GroupType.NORMAL && activeCount > 0 && (
          <TextXsGrey autolink={false}>{format(t("title_chat_member_in_group_count"), activeCount)}</TextXsGrey>
        )}
      </PlainView>
      {groupType === GroupType.MYSELF_FOLDER && <LockButton />}
      <MyIconButton icon={<CloseIcon />} label={t("label_chat_close")} onPress={close} />
    </HeaderBar>
  );
}
