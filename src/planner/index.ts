export { planner } from "./feature";
export { stickyPriorityColor, stickyPriorityLightColor } from "./sticky/stickyPriorityColor";
