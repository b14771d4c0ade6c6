import { getSessionNumber } from "@/database/session/sessionNumber";
import { getChatStore } from "@/messaging/store/chatStore";
import { forgetCompleteness } from "./completeness";
import { abandonGroupListFetch, fetchGroupList } from "./fetchGroupList";
import { abandonMessageFetches, fetchGroupMessages } from "./fetchGroupMessages";
import { forgetSeenMarksUnderWay } from "./sendSeenMessage";

/** The group list, then the messages of each shown group and of each in which a message waits to be taken back. */
export async function catchUp(): Promise<void> {
  const sessionNumber = getSessionNumber();
  await fetchGroupList();
  if (sessionNumber !== getSessionNumber()) return;

  const { selectedGroups, cancelledMessages } = getChatStore();
  const groupIds = new Set([...selectedGroups, ...cancelledMessages.map((message) => message.groupId)]);
  await Promise.all([...groupIds].map((groupId) => fetchGroupMessages(groupId)));
}

/** For a new line or a new session: nothing counts as fetched, and no request waits for an older one. */
export function forgetFetches(): void {
  abandonGroupListFetch();
  abandonMessageFetches();
  forgetCompleteness();
  forgetSeenMarksUnderWay();
}
