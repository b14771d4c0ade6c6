export { addToPlannerPort, openAddToPlannerSheet, type PlannerPrefill } from "./actions/addToPlannerPort";
export { closeSendDialog, getDroppedFiles, openSendDialog, useDroppedFiles } from "./attachments/droppedFiles";
export { GroupPicture } from "./avatar/GroupPicture";
export { LinkPreviewCard } from "./bubbles/text/LinkPreviewCard";
export { chat } from "./feature";
export { extractLinks } from "./input/linkPreview";
export { ChatScreen, MessageSearchHeader, preloadConversation } from "./laterViews";
export { toggleLock } from "./lock/toggleLock";
