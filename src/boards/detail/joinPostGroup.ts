/*
 * Lets the user into the group that a board post names. For an open chat it fetches the public
 * detail and shows the overview; a group of another type is joined directly. Either way the work
 * runs under `underOverlay`, which is given the alert for a lost connection.
 */
import { openOverview } from "@/boards/joining/openOverview";
import type { BoardPost } from "@/database/records/BoardPost";
import { GroupType } from "@/database/records/GroupType";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { fetchGroupDetail } from "@/messaging";
import { ChatService } from "@/services/api/ChatService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

/**
 * The order matters: the detail is fetched once the service has accepted the joining, and the
 * event goes out last, so a failure in either call emits nothing.
 */
async function joinGroup(group_id: string): Promise<void> {
  await ChatService.joinGroup({ group_id });
  await fetchGroupDetail(group_id);
  eventBus.emit(AppEvent.REFRESH_EVENTS);
}

const showOverview = async (group_id: string) => openOverview(await ChatService.fetchGroupPublicDetail({ group_id }));

/** For an open chat, opens its overview, where the user chooses a profile before joining. */
export function joinPostGroup({ group, group_id }: BoardPost): Promise<boolean> {
  const join = group.group_type === GroupType.OPEN_CHAT ? showOverview : joinGroup;
  return underOverlay("joinPostGroup", () => join(group_id ?? ""), alertLostConnection);
}
