export { generateAlbumUpload, isUploading } from "./albums/AlbumUpload";
export {
  useAlbum,
  useAlbumIds,
  useAlbumUpload,
  useAlbumUploadIds,
  useAlbumUploadProgress,
  useAlbumUploadTotals,
} from "./albums/albumHooks";
export { dropUpload, dropUploadsOf, pauseUpload } from "./albums/albumJobs";
export { createAlbum, deleteAlbum, deleteAlbumImage, downloadAlbum, updateAlbum } from "./albums/changeAlbums";
export { fetchAlbumDetail, fetchAlbums } from "./albums/fetchAlbums";
export { submitUploadAlbums } from "./albums/submitUploadAlbums";
export { createBookMark, deleteBookMark, fetchBookMark, updaterBookMark } from "./bookmarks/bookmarkOperations";
export { findBookmarkId, useBookMarkMessages, useBookMarks } from "./bookmarks/storedBookmarks";
export { messaging } from "./feature";
export { buildFolderTabs } from "./folders/buildFolderTabs";
export { DEFAULT_FOLDERS, getDefaultChannelTab } from "./folders/defaultFolders";
export { deleteFolder, leaveGroupFolder } from "./folders/folderOperations";
export { isFolderExpired } from "./folders/isFolderExpired";
export { createSupportChat, fetchLinkedFolder } from "./folders/joinFolder";
export { createFolder, updateFolder } from "./folders/saveFolder";
export { showAllChats, showFolder } from "./folders/showFolder";
export { useGroupFolder } from "./folders/useGroupFolder";
export { useTabFolders } from "./folders/useTabFolders";
export { makeMyselfDraftGroup, makePersonalDraftGroup } from "./groups/draftGroups";
export { fetchMemoAvatars } from "./groups/fetchMemoAvatars";
export { findNameProblem } from "./groups/findNameProblem";
export { deleteGroup, finishGroup, leaveGroup, reopenGroup } from "./groups/groupOperations";
export { countUnreadGroups, isNotificationOn } from "./groups/groupRules";
export { maskAsRead, muteGroup, pinGroup, updateLockGroup } from "./groups/listOperations";
export { MediaTab } from "./groups/MediaTab";
export { navigateToChat } from "./groups/navigateToChat";
export { type CreateGroupRequest, createGroup, updateGroup } from "./groups/saveGroup";
export { shareFolderLink } from "./groups/shareFolderLink";
export { isFromUnwrittenChat, useIsUnwrittenChat } from "./groups/unwrittenChats";
export { updateTranslateSetting } from "./groups/updateTranslateSetting";
export { NotificationKind } from "./incoming/notifyOfMessage";
export {
  addMembers,
  getAccountId,
  refreshMembers,
  removeMember,
  updateEmpower,
  updateMemberIsolation,
  updateMemberProfile,
} from "./members/memberOperations";
export type { MessageNotice } from "./notices";
export {
  buildReactionTabs,
  groupReactionsByUser,
  QUICK_REACTIONS,
  type UserReactions,
} from "./reactions/reactionSummaries";
export { getMemberActionLabel, MemberAction } from "./roles/MemberAction";
export { isAdminRole, isOwnerRole } from "./roles/roleRules";
export { getRoleDescription, getRoleLabel } from "./roles/roleTexts";
export { useGroupRole } from "./roles/useGroupRole";
export { useListRoleByGroup } from "./roles/useListRoleByGroup";
export { editMessage } from "./sending/editMessage";
export { reactMessage, removeMessage, sendScheduleNow } from "./sending/messageCommands";
export { recallMessage } from "./sending/recallMessage";
export { getTimeUnderWay, sendEdit } from "./sending/sendEdit";
export { submitMessage } from "./sending/submitMessage";
export { assignGroupToWindow } from "./store/assignGroupToWindow";
export { type ChatStore, getChatStore, selectSelectedGroups, useChatStore } from "./store/chatStore";
export { catchUp } from "./sync/catchUp";
export { useIsCaughtUp } from "./sync/completeness";
export { fetchAndStoreGroups } from "./sync/fetchAndStoreGroups";
export { fetchFolderList } from "./sync/fetchFolderList";
export { fetchGroupCagendarDetail, fetchGroupDetail } from "./sync/fetchGroupDetail";
export { fetchGroupList, useIsGroupListKnown } from "./sync/fetchGroupList";
export { fetchGroupMessages } from "./sync/fetchGroupMessages";
export { sendSeenMessage } from "./sync/sendSeenMessage";
export { getChatFontSize, getFontSizeByScale } from "./texts/chatFontSize";
export { getHistoryMemberText } from "./texts/getHistoryMemberText";
export { getLastMessageText } from "./texts/getLastMessageText";
