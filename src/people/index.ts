export { openMemberProfile } from "./card/openMemberProfile";
export { TitleValueRow } from "./card/TitleValueRow";
export { type UserInfo, UserInfoForm, type UserInfoFormHandle } from "./edit/UserInfoForm";
export { people } from "./feature";
export {
  acceptRequestAddFriend,
  addFriendRequest,
  blockFriend,
  cancelRequestAddFriend,
  changeNickName,
  deleteFriend,
  rejectRequestAddFriend,
  unBlockFriend,
} from "./friends/friendActions";
export { matchesPerson } from "./friends/matchesPerson";
export { type ChatPartner, openPersonalChat, personalChatPort } from "./friends/openPersonalChat";
export { syncFriendLists } from "./friends/syncFriendLists";
export { useFriendList } from "./friends/useFriendList";
export { useProfileList } from "./friends/useProfileList";
export { selectTotalUnseen } from "./notifications/notificationSlice";
export { syncUserProfile } from "./profile/syncUserProfile";
export { FriendListByTypeComponent } from "./rows/FriendListByTypeComponent";
export { getRoleIcon } from "./rows/getRoleIcon";
export { UserRowItem } from "./rows/UserRowItem";
export { accountSettingUpdate } from "./settings/accountSettingUpdate";
