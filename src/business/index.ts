export { business } from "./feature";
