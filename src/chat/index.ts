export { closeSendDialog, getDroppedFiles, openSendDialog, useDroppedFiles } from "./attachments/droppedFiles";
export { GroupPicture } from "./avatar/GroupPicture";
export { chat } from "./feature";
export { ChatScreen, MessageSearchHeader, preloadConversation } from "./laterViews";
