export { planner } from "./feature";
export { StickyNote } from "./sticky/StickyNote";
