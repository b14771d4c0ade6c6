export { inbox } from "./feature";
export { ChatWindows } from "./windows/ChatWindows";
export { openGroupInWindow } from "./windows/openGroupInWindow";
