export { groups } from "./feature";
export { askToDeleteFolder } from "./folders/askToDeleteFolder";
export { FolderEditorMode } from "./folders/FolderEditorMode";
export { useGroupPicture } from "./forms/useGroupPicture";
export { usePictureInput } from "./forms/usePictureInput";
export { WorkingTimeFields } from "./forms/WorkingTimeFields";
export { readWorkingTime, toWorkingTimeSettings, type WorkingTimeValues } from "./forms/workingTime";
export { SidePanel } from "./onDemandViews";
