/*
 * Joins the chat operations of several modules into one object, so that callers need a single
 * access point. Writes and one-time reads come from the spread modules, live queries from the
 * observation functions under other names. Operations that have no table here are still present
 * and do nothing.
 */
import {
  observeAllMessages,
  observeCategories,
  observeGroup,
  observeGroupRoles,
  observePost,
} from "@/database/observation/observations";
import type { GroupFolder } from "@/database/records/GroupFolder";
import * as boards from "./boards";
import * as cancellations from "./cancellations";
import * as groups from "./groups";
import * as members from "./members";
import * as messageChanges from "./messageChanges";
import * as messageQueries from "./messageQueries";
import * as messages from "./messages";
import type { OptionalList } from "./upsert";
import { operationsWithoutEffect } from "./withoutEffect";

/**
 * In an object literal a later entry replaces an earlier one of the same name, so an export added
 * to one of these modules must not share its name with another.
 */
const chatRepository = {
  ...groups,
  ...members,
  ...messages,
  ...messageQueries,
  ...messageChanges,
  ...cancellations,
  ...boards,

  getGroupObservable: observeGroup,
  getAllMessage: observeAllMessages,
  getEventById: observePost,
  getGroupRoles: observeGroupRoles,
  // Without a group id there is nothing to observe, so the caller gets undefined instead of an
  // observable.
  getCategories: (groupId: string | null | undefined) => (groupId ? observeCategories(groupId) : undefined),

  ...operationsWithoutEffect([
    "createOrUpdateAlbums",
    "createOrUpdateBookMarks",
    "createOrUpdateUploadAlbums",
    "deleteAlbum",
    "deleteBookmark",
    "deleteFolders",
    "deleteImagesInAlbum",
    "deleteUploadAlbum",
    "getAlbum",
    "getFolderById",
    "getFolders",
    "getGroupMemberIds",
    "getIconMemos",
    "reset",
    "resetMessage",
    "setIconMemos",
    "updateMember",
    "updateMessage",
    "updateMessageSendSuccess",
    "updatePinnedMessageInGroup",
    "updateUploadAlbumSuccess",
    "updateUploadAlbumsState",
  ]),
  // True for a missing or empty list, false as soon as there is one folder, since none is stored.
  createOrUpdateFolders: async (folders: OptionalList<GroupFolder>) => !folders?.length,
  getBookmark: async () => [],
  getMaxMessageId: async () => 0,
  hasStartUploadAlbum: async () => false,
};

/** The only writer of groups, members, messages and boards. */
export type ChatRepository = typeof chatRepository;

export const getChatRepository = (): ChatRepository => chatRepository;
