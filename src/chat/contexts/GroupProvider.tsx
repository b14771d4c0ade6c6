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

/** What a new message leaves as it is. */
interface GroupTraits {
  groupType: GroupType | undefined;
  isOpenChat: boolean;
  isStaff: boolean;
  /** The signed-in user owns it. */
  isOwner: boolean;
  groupFolder: GroupFolder | undefined;
  /** Its folder has been deleted. */
  isDeleted: boolean;
}

interface GroupContextValue extends GroupTraits {
  /** The stored row; for a chat that the service has yet to create, its draft. */
  group: Group | undefined;
  /** The database has not answered yet. */
  isLoading: boolean;
}

const [GroupContext, useGroupContext] = createChatContext<GroupContextValue>();
const [TraitsContext, useGroupTraits] = createChatContext<GroupTraits>();

/** The group changes with every message: rows and bubbles read `useGroupTraits`. */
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
