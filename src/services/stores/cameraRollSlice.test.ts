/*
 * Drives the slice only through the shared store, from its initial state through each of its three
 * actions. Importing the slice is enough to add it.
 */
import { expect, it } from "vitest";
import { appStore, readState } from "@/foundation/state/appStore";
import {
  selectCameraRoll,
  updateCameraRollLastCursor,
  updateCameraRollPhotos,
  updateCameraRollSelected,
} from "./cameraRollSlice";

it("can be read and changed although the store was made without it", () => {
  // This read has to come before the first dispatch: the state has no entry for the slice yet, and
  // the selector answers with the initial state.
  expect(readState(selectCameraRoll).cameraRollSelected).toEqual([]);

  const [lake, hill] = [{ uri: "lake" }, { uri: "hill" }];
  appStore.dispatch(updateCameraRollPhotos({ photos: [lake, hill] }));
  appStore.dispatch(updateCameraRollPhotos({ albumName: "Hike", photos: [hill] }));
  appStore.dispatch(updateCameraRollLastCursor("2"));
  appStore.dispatch(updateCameraRollSelected([lake]));
  expect(readState(selectCameraRoll)).toEqual({
    cameraRollPhotos: { "": [lake, hill], Hike: [hill] },
    cameraRollLastCursor: "2",
    cameraRollSelected: [lake],
  });
});
