/** Changes made in the chat list. They are stored only after the service has accepted them. */
import type { Group } from "@/database/records/Group";
import { isGroupPinned } from "@/database/records/groupOrder";
import { createOrUpdateGroups, getGroup, getGroups, markAsReadAllMessages } from "@/database/repositories/groups";
import { assertStored } from "@/messaging/assertStored";
import { noteGroupChanged } from "@/messaging/sync/ChatChanges";
import { ChatService } from "@/services/api/ChatService";
import type { GroupPin, MuteDuration } from "@/services/api/chat/memberOperations";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underFirmOverlay, underOverlay, withoutOverlay } from "@/services/requests/underOverlay";

/** Moves one group, and keeps the position of all other pinned ones. `groups` is the whole tab, in its order. */
export const makePinDataList = (groupId: string, position: number, groups: readonly Group[]): GroupPin[] =>
  groups.flatMap((group, index) => {
    if (group.id === groupId) return { group_id: groupId, position };
    return isGroupPinned(group) ? { group_id: group.id, position: index } : [];
  });

export const pinGroup = (request: { pins: readonly GroupPin[]; channel_id: string }): Promise<boolean> =>
  underOverlay(
    "pinGroup",
    async () => {
      await ChatService.pinGroupChat(request);
      for (const { group_id } of request.pins) noteGroupChanged(group_id);
      const changes = request.pins.map(({ group_id, position }) => ({ id: group_id, pinned: position }));
      assertStored(await createOrUpdateGroups(changes));
    },
    alertLostConnection,
  );

export const muteGroup = (groupId: string, mute: MuteDuration): Promise<boolean> =>
  underOverlay(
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
