export { inbox } from "./feature";
export { openGroupInWindow } from "./windows/openGroupInWindow";
