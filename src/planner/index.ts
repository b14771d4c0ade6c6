export { planner } from "./feature";
