export { MessageExtendDetailScreen } from "./detail/noteDetail";
export { notes } from "./feature";
