export { inbox } from "./feature";
