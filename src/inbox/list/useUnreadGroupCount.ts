import { useSyncExternalStore } from "react";
import { groupList } from "@/database/observation/groupList";
import { countUnreadGroups } from "@/messaging";

/** Counts the unread groups of all tabs. A further message in an unread group causes no redraw. */
export const useUnreadGroupCount = (): number =>
  useSyncExternalStore(groupList.subscribe, () => countUnreadGroups(groupList.get()));
