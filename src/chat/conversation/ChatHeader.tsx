/*
 * Draws the bar above a conversation from the chat, group and member contexts. The group may still
 * be undefined, so picture and heading stay empty until it comes, while the close button is there
 * in every state. What else appears depends on the group type: a member count, or the lock and
 * memo buttons, which take the place of the tabs.
 */
import { GroupPicture } from "@/chat/avatar/GroupPicture";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useGroupContext } from "@/chat/contexts/GroupProvider";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import { LockButton } from "@/chat/lock/lockViews";
import { openBoard } from "@/chat/tabs/boardPanel";
import { GroupTab } from "@/chat/tabs/GroupTab";
import { GroupTabHeader } from "@/chat/tabs/GroupTabHeader";
import { GroupType } from "@/database/records/GroupType";
import { getGroupHeading } from "@/database/records/groupNames";
import { format } from "@/foundation/format";
import { openSidePanel } from "@/foundation/state/openSidePanel";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { HeaderBar } from "@/kit/headers/HeaderBar";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { PlainView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold, TextXsGrey } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { closeChat } from "./closeChat";
import "./chatHeader.css";

export function ChatHeader({ hasPanel }: { hasPanel: boolean }) {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  // Until a row or a draft is there, `groupType` is undefined too, so neither the count nor the
  // folder's buttons can flash up for the wrong kind of chat.
  const { group, groupType } = useGroupContext();
  // Selects the number alone, so a change in the roster that leaves the count as it was causes no
  // redraw from here. It is 0 while the members load, hence the check for more than 0 below.
  const activeCount = useMembersSelector((members) => members.activeCount);

  // Two tabs act here. Choosing MESSAGE changes nothing, because the conversation is already on
  // show; the tab row is given that tab as its current one whatever has been opened.
  function changeTab(tab: GroupTab) {
    if (tab === GroupTab.OPTION) openSidePanel(groupId);
    if (tab === GroupTab.EVENT) openBoard(groupId);
  }

  return (
    <HeaderBar className="chat-header" style={{ paddingLeft: Spacing.md }}>
      <span className="chat-header-picture">{group && <GroupPicture group={group} size={40} />}</span>
      <PlainView style={{ flex: 1 }}>
        <TextBold as="h2" numberOfLines={1} autolink={false}>
          {group && getGroupHeading(group)}
        </TextBold>
        {groupType === GroupType.NORMAL && activeCount > 0 && (
          <TextXsGrey autolink={false} numberOfLines={1}>
            {format(t("title_chat_member_in_group_count"), activeCount)}
          </TextXsGrey>
        )}
      </PlainView>
      {groupType === GroupType.MYSELF_FOLDER && (
        <>
          <LockButton />
          <MyIconButton
            icon={<MemoIcon />}
            label={t("label_chat_edit_memo")}
            onPress={() => modalManager.open(ModalName.CREATE_MEMO_MODAL, { groupId })}
          />
        </>
      )}
      {hasPanel && group && groupType !== GroupType.MYSELF_FOLDER && (
        <GroupTabHeader groupId={groupId} tabIndex={GroupTab.MESSAGE} onTabChange={changeTab} />
      )}
      <MyIconButton icon={<CloseIcon />} label={t("label_chat_close")} onPress={() => closeChat(groupId)} />
    </HeaderBar>
  );
}
