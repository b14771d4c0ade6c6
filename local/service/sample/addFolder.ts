import { createChat, type FolderTerms } from "@local/service/chat/Chat";
import type { ServiceState } from "@local/service/ServiceState";
import { addChat } from "./addChat";

export interface FolderPlan extends FolderTerms {
  name: string;
  /** The first person owns the folder. */
  staffIds: string[];
  /** Each customer gets a support chat with the staff. */
  customerIds: string[];
}

/** Returns the folder's id. */
export function addFolder(state: ServiceState, { name, staffIds, customerIds, ...folderTerms }: FolderPlan): string {
  const type = "SUPPORT_FOLDER";
  const { id: parentId } = createChat(state, { type, name, memberIds: staffIds, folderTerms });
  for (const customerId of customerIds) {
    addChat(state, { type, name: "", parentId, memberIds: [customerId, ...staffIds], messages: 3 });
  }
  return parentId;
}
