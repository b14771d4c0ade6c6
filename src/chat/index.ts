export { chat } from "./feature";
