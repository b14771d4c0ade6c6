import type { GroupFolder } from "@/database/records/GroupFolder";
import { useChatStore } from "@/messaging/store/chatStore";

export const useGroupFolder = (folderId: string | null | undefined): GroupFolder | undefined =>
  useChatStore((state) => state.groupFolders.byId[folderId ?? ""]);
