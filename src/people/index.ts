export { people } from "./feature";
export { syncFriendLists } from "./friends/syncFriendLists";
export { selectTotalUnseen } from "./notifications/notificationSlice";
export { syncUserProfile } from "./profile/syncUserProfile";
