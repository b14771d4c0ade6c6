import type { GroupPatch } from "@/database/records/Group";
import { getGroupUnreadCount } from "@/database/records/getGroupUnreadCount";

type OptionalGroup = Partial<GroupPatch> | null | undefined;

/** The service sends the end of the muting as a number or as a text. */
export const isNotificationOn = (group: OptionalGroup): boolean =>
  !Number.parseInt(String(group?.settings?.mute_until), 10);

export const countUnreadGroups = (groups: readonly OptionalGroup[] | null | undefined): number =>
  groups?.filter((group) => getGroupUnreadCount(group) > 0).length ?? 0;
