import type { TranslateSetting } from "@/database/records/Group";
import { getGroup } from "@/database/repositories/groups";
import { ChatService } from "@/services/api/ChatService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";
import { storeAnsweredGroup } from "./storeAnsweredGroup";

/** The user's own choice for that group. */
export function updateTranslateSetting(groupId: string, setting: TranslateSetting, onFailure = alertLostConnection) {
  const work = async () => {
    await ChatService.updateTranslateSetting({ group_id: groupId, translate_setting: setting });
    const group = await getGroup(groupId);
    if (!group) return;
    await storeAnsweredGroup({ id: groupId, settings: { ...group.settings, translate_setting: setting } });
  };
  return underOverlay("updateTranslateSetting", work, onFailure);
}
