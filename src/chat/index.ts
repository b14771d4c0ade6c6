export { addToPlannerPort, openAddToPlannerSheet, type PlannerPrefill } from "./actions/addToPlannerPort";
export { closeSendDialog, getDroppedFiles, openSendDialog, useDroppedFiles } from "./attachments/droppedFiles";
export { GroupAvatar } from "./avatar/GroupAvatar";
export { GroupPicture } from "./avatar/GroupPicture";
export { MessageAddress } from "./bubbles/cards/MessageAddress";
export { MessageBankAccount } from "./bubbles/cards/MessageBankAccount";
export { MessageBusinessCard } from "./bubbles/cards/MessageBusinessCard";
export { toShownFile } from "./bubbles/media/previewChatMedia";
export { MOST_DRAWN_ITEMS } from "./bubbles/mostDrawnItems";
export { splitNoteFiles, useExtendMessageData } from "./bubbles/note/useExtendMessageData";
export { LinkPreviewCard, LinkSummary } from "./bubbles/text/LinkPreviewCard";
export { useChatContext } from "./contexts/ChatProvider";
export { ChatProviders } from "./contexts/ChatProviders";
export { useChatViewState, useIsChatFocused } from "./contexts/ChatViewStateProvider";
export { useGroupContext, useGroupTraits } from "./contexts/GroupProvider";
export { useMembersContext, useMembersSelector } from "./contexts/MembersProvider";
export { useSearchKey } from "./contexts/SearchKeyProvider";
export { closeChat } from "./conversation/closeChat";
export { chat } from "./feature";
export { extractLinks, getEditedLinkPreview, getLinkPreview } from "./input/linkPreview";
export { MentionField } from "./input/MentionField";
export {
  endOf,
  findWholeMentions,
  joinTexts,
  type Mention,
  type MentioningText,
  type PlacedMention,
  rewrite,
  toMention,
} from "./input/mentions";
export { LockedNotice, useIsFolderLocked } from "./lock/lockViews";
export { toggleLock } from "./lock/toggleLock";
export { ChatScreen, MessageSearchHeader, preloadConversation } from "./onDemandViews";
export { MemberMessages } from "./search/MemberMessages";
export { boardPanelPort, closeBoard, openBoard, useBoardGroupId } from "./tabs/boardPanel";
export { GroupTab } from "./tabs/GroupTab";
export { GroupTabHeader } from "./tabs/GroupTabHeader";
