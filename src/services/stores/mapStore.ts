/*
 * Holds the map's posts, comments, liked images, markers, events and sticker tabs in one store
 * outside React. An action passes a draft of the present state to a change function, several of
 * which come from `mapPosts`, and stores the result as a new state. Readers can therefore compare
 * references to see what has changed. `storeClearing` puts the data back to the initial state but
 * leaves the actions in place.
 */
import { createNextState } from "@reduxjs/toolkit";
import { createStore } from "zustand/vanilla";
import { MessageState } from "@/database/records/MessageState";
import {
  fileComments,
  type MapPostListType,
  type MapPosts,
  type MapRecord,
  removeComment,
  removeId,
  removeMapPost,
  storePosts,
} from "./mapPosts";
import { storeClearing } from "./storeClearing";

interface PendingMapPost extends MapRecord {
  id: string;
  state?: MessageState;
}

interface MapState extends MapPosts {
  imageLiked: Record<string, MapRecord>;
  /** Posts that have not been sent yet. */
  pendingMapPost: Record<string, PendingMapPost>;
  mapEventList: MapRecord[];
  markersSelected: Record<string, MapRecord[]>;
  stickerTabs: MapRecord[];
}

/**
 * `reset` stores this same object again. That works because changes are made on drafts and do not
 * reach it.
 */
const initialState: MapState = {
  postList: { byPostType: {}, byId: {} },
  commentList: { byParentId: {}, byId: {} },
  imageLiked: {},
  pendingMapPost: {},
  mapEventList: [],
  markersSelected: {},
  stickerTabs: [],
};

/**
 * Merges, so an update may consist of the id and the changed fields: a failure with `{ id, state
 * }` keeps the text. A sent post is removed instead, whether or not it was pending.
 */
function storePendingPost({ pendingMapPost }: MapState, post: PendingMapPost): void {
  if (post.state === MessageState.STATE_SENT) delete pendingMapPost[post.id];
  else pendingMapPost[post.id] = { ...pendingMapPost[post.id], ...post };
}

function createActions(get: () => MapState, set: (state: MapState) => void) {
  // Turns a change of a draft into an action without the draft parameter. `void` drops the result
  // of `change`, since Immer would take a returned value for the new state. If nothing was
  // changed, Immer returns the same object and no subscriber is called.
  const action =
    <Values extends unknown[]>(change: (draft: MapState, ...values: Values) => void) =>
    (...values: Values): void =>
      set(createNextState(get(), (draft) => void change(draft, ...values)));

  return {
    createOrUpdatePostList: action(storePosts),
    createOrUpdateComment: action(fileComments),
    deleteComment: action(removeComment),
    deletePostViaType: action(({ postList }, postId: string, kind: MapPostListType) =>
      removeId(postList.byPostType[kind], postId),
    ),
    deletePost: action(removeMapPost),
    insertOrUpdateImageLiked: action((draft, images: readonly MapRecord[], replace?: boolean) => {
      if (replace) draft.imageLiked = {};
      // With "a" stored as `{ url }`, an image `{ id: "a", total: 2 }` leaves both fields. Images
      // without an id are skipped.
      for (const image of images)
        if (image.id) draft.imageLiked[image.id] = { ...draft.imageLiked[image.id], ...image };
    }),

    createOrUpdatePendingMapPost: action(storePendingPost),
    updatePendingMapPostState: action((draft, id: string, state: MessageState) => {
      // The post may have been removed before its failure arrives.
      if (draft.pendingMapPost[id]) storePendingPost(draft, { id, state });
    }),
    deletePendingMapPost: action(({ pendingMapPost }, id: string) => {
      delete pendingMapPost[id];
    }),
    getPendingMapPost: (id: string): PendingMapPost | undefined => get().pendingMapPost[id],

    createOrUpdateMapEvent: action((draft, events?: readonly MapRecord[]) => {
      // Copied, because Immer freezes what it stores and the caller may go on using its array.
      // Without events, the list is emptied.
      draft.mapEventList = [...(events ?? [])];
    }),
    updateMapMarkersSelected: action((draft, key: string, markers?: readonly MapRecord[]) => {
      draft.markersSelected[key] = [...(markers ?? [])];
    }),
    updateStickersTab: action((draft, tabs?: readonly MapRecord[]) => {
      draft.stickerTabs = [...(tabs ?? [])];
    }),
    // `set` merges at the top level, so the actions survive although `initialState` has none.
    reset: () => set(initialState),
  };
}

/** Posts shown on a map. Held in memory only, and emptied at sign-out. */
export const MapStore = createStore<MapState & ReturnType<typeof createActions>>((set, get) => ({
  ...initialState,
  ...createActions(get, set),
}));

export const getMapStore = MapStore.getState;

storeClearing.subscribe(() => getMapStore().reset());
