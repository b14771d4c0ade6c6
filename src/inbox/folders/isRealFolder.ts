import { ChannelId } from "@/database/records/ChannelId";

const OWN_TABS = new Set<string>(["", ...Object.values(ChannelId)]);

/** A folder of support chats, as against the tabs that the app has by itself. */
export const isRealFolder = (folderId: string): boolean => !OWN_TABS.has(folderId);
