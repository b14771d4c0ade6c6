export { openFile } from "./downloads/openFile";
export { chat } from "./feature";
