import { type ReactNode, useMemo } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeGroup } from "@/database/observation/observations";
import { type Group, GroupModel, type GroupPatch } from "@/database/records/Group";
import { FolderStatus, type GroupFolder } from "@/database/records/GroupFolder";
import { GroupType } from "@/database/records/GroupType";
import { selectOptionState } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { useChatStore, useGroupRole } from "@/messaging";
import { createChatContext } from "./createChatContext";

declare module "@/foundation/state/desktopSlice" {
  interface OptionState {
    /** A one-to-one chat that was opened before the service has created it. */
    groupDraft?: GroupPatch;
  }
}

/** The properties of a group that do not change with a new message. */
interface GroupTraits {
  groupType: GroupType | undefined;
  isOpenChat: boolean;
  isStaff: boolean;
  /** Whether the signed-in user owns the group. */
  isOwner: boolean;
  groupFolder: GroupFolder | undefined;
  /** Whether the group's folder has been deleted. */
  isDeleted: boolean;
}

interface GroupContextValue extends GroupTraits {
  /** The stored row; for a chat that the service has yet to create, its draft. */
  group: Group | undefined;
  /** True until the database has been read. */
  isLoading: boolean;
}

const [GroupContext, useGroupContext] = createChatContext<GroupContextValue>();
const [TraitsContext, useGroupTraits] = createChatContext<GroupTraits>();

/** The group's row changes with every message, so rows and bubbles should use `useGroupTraits`. */
export { useGroupContext, useGroupTraits };

export function GroupProvider({ groupId, children }: { groupId: string; children: ReactNode }) {
  const rows = useObserved(useMemo(() => observeGroup(groupId), [groupId]));
  const { groupDraft } = useAppSelector(selectOptionState);
  const draft = useMemo(
    () => (groupDraft?.id === groupId ? GroupModel.toRow(groupDraft) : undefined),
    [groupDraft, groupId],
  );
  const group = rows?.[0] ?? draft;
  const isLoading = rows === undefined;

  const groupFolder = useChatStore((state) => state.groupFolders.byId[group?.parent_id ?? ""]);
  const groupType = group?.group_type ?? undefined;
  const isStaff = group?.is_staff === true;
  const { isOwner } = useGroupRole({ group });
  const isDeleted = group?.data?.group_folder?.status === FolderStatus.DELETED;

  const traits = useMemo(
    () => ({ groupType, isOpenChat: groupType === GroupType.OPEN_CHAT, isStaff, isOwner, groupFolder, isDeleted }),
    [groupType, isStaff, isOwner, groupFolder, isDeleted],
  );
  const value = useMemo(() => ({ ...traits, group, isLoading }), [traits, group, isLoading]);

  return (
    <TraitsContext value={traits}>
      <GroupContext value={value}>{children}</GroupContext>
    </TraitsContext>
  );
}
