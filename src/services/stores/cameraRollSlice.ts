/*
 * Keeps the photos of each album, one cursor and the selected photos in the shared Redux store.
 * Loading the module injects the reducer into the root reducer, and the store's state gets the
 * slice with the next action. Until then, the selector falls back to the initial state.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import type { OpaqueRecord } from "@/database/schema/columns";
import { rootReducer } from "@/foundation/state/appStore";

interface CameraRollState {
  /** By the album's name. */
  cameraRollPhotos: Record<string, OpaqueRecord[]>;
  cameraRollSelected: OpaqueRecord[];
  /**
   * Shared by all albums: storing the photos of another one leaves it as it is.
   */
  cameraRollLastCursor?: string;
}

const initialState: CameraRollState = { cameraRollPhotos: {}, cameraRollSelected: [] };

/** The device's photo library, which a sign-out does not clear. The slice is added when this module is loaded. */
const cameraRollSlice = createSlice({
  name: "cameraRoll",
  initialState,
  reducers: {
    updateCameraRollPhotos(state, { payload }: PayloadAction<{ albumName?: string; photos: OpaqueRecord[] }>) {
      // Replaces the album's photos, so whoever loads them in portions has to pass the earlier
      // ones again.
      state.cameraRollPhotos[payload.albumName ?? ""] = payload.photos;
    },
    updateCameraRollLastCursor(state, { payload }: PayloadAction<string | undefined>) {
      state.cameraRollLastCursor = payload;
    },
    updateCameraRollSelected(state, { payload }: PayloadAction<readonly OpaqueRecord[]>) {
      state.cameraRollSelected = [...payload];
    },
  },
  selectors: { selectCameraRoll: (state) => state },
}).injectInto(rootReducer);

export const { updateCameraRollPhotos, updateCameraRollLastCursor, updateCameraRollSelected } = cameraRollSlice.actions;
export const { selectCameraRoll } = cameraRollSlice.selectors;
