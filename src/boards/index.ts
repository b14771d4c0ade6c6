export { boards } from "./feature";
