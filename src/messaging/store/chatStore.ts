/** State of the chats that survives a restart but is not in the database. */
import { create } from "zustand";
import { createJSONStorage, persist } from "zustand/middleware";
import type { GroupFolder } from "@/database/records/GroupFolder";
import { EVERY_FIELD, fit, type Shape } from "@/database/schema/Shape";
import { appStorage } from "@/foundation/storage/appStorage";
import { ALBUM_SHAPE } from "@/services/api/chat/albumOperations";
import { FOLDER_SHAPE, MEMO_AVATAR_SHAPE, type MemoAvatar } from "@/services/api/chat/groupOperations";
import { BOOKMARK_SHAPE, type Bookmark } from "@/services/api/chat/messageOperations";
import { type AlbumActions, type AlbumState, createAlbumActions, toSavedAlbums } from "./albumActions";
import { type Bucket, type ByGroup, EMPTY_BUCKET, mergeIntoBucket, removeFromBucket, withGroup } from "./Bucket";

/**
 * The store's data without its actions. What is saved is a reduced form of it, made by
 * `partialize` below.
 */
interface ChatState extends AlbumState {
  /** The group id of each chat window; "" for an empty window. */
  selectedGroups: readonly string[];
  /**
   * Stored without their `members`, which `createOrUpdateFolders` takes off.
   */
  groupFolders: Bucket<GroupFolder>;
  bookmarks: ByGroup<Bucket<Bookmark>>;
  /** The chat from which the message search or a member's profile was last opened. */
  groupIdSearch: string | undefined;
  /** Kept after a sign-out, because they are the same for everybody. */
  memoIcons?: readonly MemoAvatar[];
}

export interface ChatStore extends ChatState, AlbumActions {
  reset(): void;
  setSelectedGroups(groupIds: readonly string[]): void;
  setSelectedGroupIdSearch(groupId: string): void;
  createOrUpdateFolders(folders: readonly GroupFolder[], replace?: boolean): void;
  deleteFolders(folderIds: readonly string[]): void;
  createOrUpdateBookMarks(groupId: string, bookmarks: readonly Bookmark[], replace?: boolean): void;
  deleteBookmark(groupId: string, bookmarkId: string): void;
  setIconMemos(icons: readonly MemoAvatar[]): void;
}

/**
 * Has no `memoIcons` on purpose of `reset`: `set` merges, so a field that is missing here keeps
 * its value.
 */
const INITIAL_STATE: ChatState = {
  selectedGroups: [],
  groupFolders: EMPTY_BUCKET,
  bookmarks: { byGroupId: {} },
  groupIdSearch: undefined,
  albums: { byGroupId: {} },
  uploadAlbums: { byGroupId: {} },
};

/**
 * Saves as JSON under a prefixed key, here "Chat-Store.chat-storage". A missing entry must be
 * reported as null, not undefined.
 */
const storage = createJSONStorage(() => ({
  getItem: (name) => appStorage.getString(`Chat-Store.${name}`) ?? null,
  setItem: (name, text) => appStorage.set(`Chat-Store.${name}`, text),
  removeItem: (name) => appStorage.delete(`Chat-Store.${name}`),
}));

/**
 * The shape of a bucket whose records all have the given shape. `id` comes last, so it is a text
 * whatever the given shape says about it.
 */
const allOf = (shape: Record<string, Shape>): Shape => ({ byId: { [EVERY_FIELD]: { ...shape, id: "text" } } });

/** Earlier versions of the app have saved what the service sent unchecked. */
const SAVED_SHAPE: Shape = {
  groupFolders: allOf(FOLDER_SHAPE),
  bookmarks: { byGroupId: { [EVERY_FIELD]: allOf(BOOKMARK_SHAPE) } },
  albums: { byGroupId: { [EVERY_FIELD]: allOf(ALBUM_SHAPE) } },
  memoIcons: [MEMO_AVATAR_SHAPE],
};

/**
 * Returns a copy, so the caller's folder keeps its members.
 */
const withoutMembers = ({ members: _members, ...folder }: GroupFolder): GroupFolder => folder;

/**
 * Each `set` also writes the output of `partialize` to the storage. On loading, `merge` lays the
 * checked saved fields over the initial state and actions.
 */
export const useChatStore = create<ChatStore>()(
  persist(
    (set, get, store) => {
      // Gives `change` the group's bookmarks, or an empty bucket if it has none, and leaves the
      // other groups as they are.
      function changeBookmarks(groupId: string, change: (bucket: Bucket<Bookmark>) => Bucket<Bookmark>): void {
        const { bookmarks } = get();
        set({ bookmarks: withGroup(bookmarks, groupId, change(bookmarks.byGroupId[groupId] ?? EMPTY_BUCKET)) });
      }

      return {
        ...INITIAL_STATE,
        ...createAlbumActions(set, get),
        reset() {
          // Must come before the clearing: this `set` saves the state too, and would otherwise
          // leave an entry in the storage. The icons stay in memory and are saved again with the
          // next change.
          set(INITIAL_STATE);
          store.persist.clearStorage();
        },
        setSelectedGroups: (selectedGroups) => set({ selectedGroups }),
        setSelectedGroupIdSearch: (groupIdSearch) => set({ groupIdSearch }),
        // With `replace`, folders that are not in the list are dropped; otherwise they stay, and
        // listed ones are merged field by field.
        createOrUpdateFolders: (folders, replace = false) =>
          set({
            groupFolders: mergeIntoBucket(replace ? EMPTY_BUCKET : get().groupFolders, folders.map(withoutMembers)),
          }),
        deleteFolders: (folderIds) => set({ groupFolders: removeFromBucket(get().groupFolders, folderIds) }),
        createOrUpdateBookMarks: (groupId, bookmarks, replace = false) =>
          changeBookmarks(groupId, (bucket) => mergeIntoBucket(replace ? EMPTY_BUCKET : bucket, bookmarks)),
        deleteBookmark: (groupId, bookmarkId) =>
          changeBookmarks(groupId, (bucket) => removeFromBucket(bucket, [bookmarkId])),
        setIconMemos: (memoIcons) => set({ memoIcons }),
      };
    },
    {
      name: "chat-storage",
      storage,
      // Works on whole top-level fields: a saved one replaces the initial one, and one that was
      // not saved, such as `uploadAlbums`, keeps its initial value.
      merge: (saved, initial) => Object.assign({}, initial, fit(saved, SAVED_SHAPE)),
      // The rest still contains the actions, but JSON leaves functions out.
      partialize: ({ uploadAlbums: _jobs, albums, ...state }) => ({ ...state, albums: toSavedAlbums(albums) }),
    },
  ),
);

/**
 * For use outside components. It returns the state of this moment, so call it again to see later
 * changes; the actions of an old result still work.
 */
export const getChatStore = (): ChatStore => useChatStore.getState();

/**
 * Returns the stored array itself, so a component that selects it is not rendered again when other
 * fields change.
 */
export const selectSelectedGroups = (state: ChatStore): readonly string[] => state.selectedGroups;

/**
 * Expects a real id, because "" stands for an empty window in the list.
 */
export const isGroupShown = (groupId: string): boolean => getChatStore().selectedGroups.includes(groupId);
