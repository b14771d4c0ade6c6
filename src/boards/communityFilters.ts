/** What the user has chosen to see of the open chats and of each group's board. */
import { accessorsOf } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";

interface CommunityFilter {
  topic?: string;
}

interface CommunityPostFilter {
  /** A category's id, or "ALL". */
  category?: string;
  countries?: string[];
}

const [readFilter, writeFilter] = accessorsOf<CommunityFilter>(StorageKey.COMMUNITY_FILTER);
const [readPostFilters, writePostFilters] = accessorsOf<Partial<Record<string, CommunityPostFilter>>>(
  StorageKey.COMMUNITY_POST_FILTER,
);

export const getCommunityFilter = (): CommunityFilter => readFilter() ?? {};

export const saveCommunityFilter = (fields: CommunityFilter): void =>
  writeFilter({ ...getCommunityFilter(), ...fields });

export const getCommunityPostFilter = (groupId: string): CommunityPostFilter => readPostFilters()?.[groupId] ?? {};

export const saveCommunityPostFilter = (groupId: string, fields: CommunityPostFilter): void =>
  writePostFilters({ ...readPostFilters(), [groupId]: { ...getCommunityPostFilter(groupId), ...fields } });
