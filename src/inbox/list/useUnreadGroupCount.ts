import { useSyncExternalStore } from "react";
import { groupList } from "@/database/observation/groupList";
import { countUnreadGroups } from "@/messaging";

/** Over all tabs. A message in a group that was unread already redraws nothing. */
export const useUnreadGroupCount = (): number =>
  useSyncExternalStore(groupList.subscribe, () => countUnreadGroups(groupList.get()));
