/** Changes made in the chat list. They are stored only after the service has accepted them. */
import { groupList } from "@/database/observation/groupList";
import type { Group } from "@/database/records/Group";
import { isGroupPinned, NOT_PINNED, placePinnedGroups } from "@/database/records/groupOrder";
import { isGroupInTab } from "@/database/records/isGroupInTab";
import { createOrUpdateGroups, getGroup, getGroups, markAsReadAllMessages } from "@/database/repositories/groups";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { assertStored } from "@/messaging/assertStored";
import { PostQueue } from "@/messaging/sending/PostQueue";
import { noteGroupChanged } from "@/messaging/sync/ChatChanges";
import { fetchGroupList } from "@/messaging/sync/fetchGroupList";
import { ChatService } from "@/services/api/ChatService";
import type { GroupPin, MuteDuration } from "@/services/api/chat/memberOperations";
import { assertSameSession, createNetworkError } from "@/services/http/sendRequest";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underFirmOverlay, withoutOverlay } from "@/services/requests/underOverlay";

/** Moves one group, and keeps the position of all other pinned ones. `groups` is the whole tab, in its order. */
const makePinDataList = (groupId: string, position: number, groups: readonly Group[]): GroupPin[] =>
  groups.flatMap((group, index) => {
    if (group.id === groupId) return { group_id: groupId, position };
    return isGroupPinned(group) ? { group_id: group.id, position: index } : [];
  });

/** The pins of a tab wait for each other: the next request would undo what the last one has not changed yet. */
const pinTurns = new PostQueue();

/**
 * Positions refer to the whole tab, even if a search shows only a part of it. The request contains all pins of the tab,
 * so they are fetched first: what other devices have pinned or unpinned is not pushed.
 */
export const pinGroup = (groupId: string, folderId: string, isPinned: boolean): Promise<boolean> =>
  withoutOverlay(
    "pinGroup",
    () =>
      pinTurns.add(folderId, async () => {
        const session = getSessionNumber();
        if (!(await fetchGroupList())) {
          assertSameSession(session);
          throw createNetworkError();
        }
        const tab = placePinnedGroups((groupList.get() ?? []).filter((group) => isGroupInTab(group, folderId)));
        const position = isPinned ? tab.findIndex(({ id }) => id === groupId) : NOT_PINNED;
        const pins = makePinDataList(groupId, position, tab);
        await ChatService.pinGroupChat({ pins, channel_id: folderId });
        for (const { group_id } of pins) noteGroupChanged(group_id);
        // A chat that the user has left meanwhile must not be stored anew.
        const storedIds = (await getGroups()).map(({ id }) => id);
        const changes = pins.map(({ group_id, position }) => ({ id: group_id, pinned: position }));
        assertStored(await createOrUpdateGroups(changes.filter(({ id }) => storedIds.includes(id))));
      }),
    alertLostConnection,
  );

export const muteGroup = (groupId: string, mute: MuteDuration): Promise<boolean> =>
  withoutOverlay(
    "muteGroup",
    async () => {
      const answer = await ChatService.muteGroupChat({ group_id: groupId, mute });
      noteGroupChanged(groupId);
      const group = await getGroup(groupId);
      if (!group || !answer?.settings) return;
      const settings = { ...group.settings, mute_until: answer.settings.mute_until };
      assertStored(await createOrUpdateGroups([{ id: groupId, settings }]));
    },
    alertLostConnection,
  );

/** Unlocking requires the digest of the PIN as `pin_code`. */
export const updateLockGroup = (request: { group_id: string; is_lock: boolean; pin_code?: string }): Promise<boolean> =>
  underFirmOverlay(
    "updateLockGroup",
    async () => {
      const { group_id, is_lock } = request;
      await ChatService.updateLockGroup(request);
      noteGroupChanged(group_id);
      assertStored(await createOrUpdateGroups([{ id: group_id, is_lock }]));
    },
    alertLostConnection,
  );

/** Marks every group as read, except messages that arrive while the request is under way. */
export const maskAsRead = (): Promise<boolean> =>
  withoutOverlay(
    "maskAsRead",
    async () => {
      const asked = await getGroups();
      await ChatService.markMessageAsRead();
      await markAsReadAllMessages(asked);
    },
    alertLostConnection,
  );
