import { ChannelId } from "@/database/records/ChannelId";
import type { GroupFolder } from "@/database/records/GroupFolder";

/** The folders of somebody who is not signed in. */
export const DEFAULT_FOLDERS: { groups: readonly GroupFolder[] } = {
  groups: [
    { id: ChannelId.CHANNEL_DEFAULT, pinned: 1 },
    { id: ChannelId.CHANNEL_INDEX, pinned: 2 },
  ],
};

export const getDefaultChannelTab = (): ChannelId => ChannelId.CHANNEL_DEFAULT;
