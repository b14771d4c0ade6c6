import { createStore } from "zustand/vanilla";

export enum MapPostListType {
  ALL = "ALL",
  FRIENDS = "FRIENDS",
  MINE = "MINE",
  FAMILY = "FAMILY",
}

/** A record as the service sent it. No desktop screen looks inside. */
type MapRecord = Record<string, unknown>;
type ById = Record<string, MapRecord>;
type IdList = { allIds: string[] };

interface MapState {
  postList: { byPostType: Partial<Record<MapPostListType, IdList>>; byId: ById };
  /** A parent is a post or a comment. */
  commentList: { byParentId: Record<string, IdList>; byId: ById };
  imageLiked: ById;
  pendingMapPost: ById;
  mapEventList: MapRecord[];
  markersSelected: Record<string, MapRecord[]>;
  stickerTabs: MapRecord[];
  reset(): void;
}

/** Posts shown on a map. Held in memory only, and emptied at sign-out. */
export const MapStore = createStore<MapState>((set, _get, store) => ({
  postList: { byPostType: {}, byId: {} },
  commentList: { byParentId: {}, byId: {} },
  imageLiked: {},
  pendingMapPost: {},
  mapEventList: [],
  markersSelected: {},
  stickerTabs: [],
  reset: () => set(store.getInitialState(), true),
}));

export const getMapStore = MapStore.getState;
