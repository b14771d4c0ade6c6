import { getCancelledMessages } from "@/database/repositories/cancellations";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { abandonRecalls, recallCancelledMessages } from "@/messaging/sending/cancelledMessages";
import { getChatStore } from "@/messaging/store/chatStore";
import { forgetCompleteness } from "./completeness";
import { abandonGroupRefreshes } from "./fetchGroupDetail";
import { abandonGroupListFetch, fetchGroupList } from "./fetchGroupList";
import { abandonMessageFetches, fetchGroupMessages } from "./fetchGroupMessages";
import { forgetSeenMarksUnderWay } from "./sendSeenMessage";

/** Fetches the group list, then the messages of each shown group and of each group with a cancelled message. */
export async function catchUp(): Promise<void> {
  const sessionNumber = getSessionNumber();
  recallCancelledMessages();
  await fetchGroupList();
  const cancelled = await getCancelledMessages().catch(() => []);
  if (sessionNumber !== getSessionNumber()) return;

  const groupIds = new Set([...getChatStore().selectedGroups, ...cancelled.map((note) => note.group_id)]);
  await Promise.all([...groupIds].map((groupId) => fetchGroupMessages(groupId)));
}

/** For a new connection or session: nothing counts as fetched any more, and no request waits for an older one. */
export function forgetFetches(): void {
  abandonGroupListFetch();
  abandonGroupRefreshes();
  abandonMessageFetches();
  abandonRecalls();
  forgetCompleteness();
  forgetSeenMarksUnderWay();
}
