export { inbox } from "./feature";
export { SearchResultsPane } from "./list/ChatListPane";
export { ChatWindows } from "./windows/ChatWindows";
export { openGroupInWindow } from "./windows/openGroupInWindow";
