import type { TranslateSetting } from "@/database/records/Group";
import { getGroup } from "@/database/repositories/groups";
import { requireGroupDetail } from "@/messaging/sync/fetchGroupDetail";
import { ChatService } from "@/services/api/ChatService";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";
import { storeAnsweredGroup } from "./storeAnsweredGroup";

/**
 * The user's own choice for that group. The request contains all of it, so `change` gets what the service has now:
 * choices on other devices are not pushed.
 */
export function updateTranslateSetting(
  groupId: string,
  change: (present?: TranslateSetting) => TranslateSetting,
  onFailure = alertLostConnection,
): Promise<boolean> {
  const work = async () => {
    const setting = change((await requireGroupDetail(groupId)).settings?.translate_setting);
    await ChatService.updateTranslateSetting({ group_id: groupId, translate_setting: setting });
    const group = await getGroup(groupId);
    if (!group) return;
    await storeAnsweredGroup({ id: groupId, settings: { ...group.settings, translate_setting: setting } });
  };
  return underOverlay("updateTranslateSetting", work, onFailure);
}
