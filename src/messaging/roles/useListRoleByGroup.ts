import { useCallback, useEffect, useState } from "react";
import type { GroupRolePatch } from "@/database/records/GroupRole";
import { createOrUpdateGroupRoles } from "@/database/repositories/boards";
import { logFailure } from "@/foundation/logFailure";
import { GROUP_LIST } from "@/foundation/state/desktopSlice";
import { showErrorToast } from "@/kit/feedback/toasts";
import { isFromUnwrittenChat } from "@/messaging/groups/unwrittenChats";
import { ChatService } from "@/services/api/ChatService";
import type { OfGroup } from "@/services/api/chat/chatClient";
import { getErrorMessage } from "@/services/http/ApiError";

const NO_ROLES: readonly GroupRolePatch[] = [];

/** Fetches and stores the roles that a group has defined. `roles` is the last answer for that group. */
export function useListRoleByGroup(groupId: string | null | undefined) {
  const [answers, setAnswers] = useState<Record<string, readonly GroupRolePatch[]>>({});

  const listRole = useCallback(async (request: OfGroup): Promise<void> => {
    try {
      const roles = await ChatService.listRoleByGroup(request);
      setAnswers((earlier) => ({ ...earlier, [request.group_id]: roles }));
      await createOrUpdateGroupRoles(roles);
    } catch (error) {
      // The user did not ask for this request, so a lost connection, which toasts pass over, gets no alert.
      logFailure("listRole", error);
      if (!isFromUnwrittenChat(error, request.group_id)) showErrorToast(getErrorMessage(error));
    }
  }, []);

  useEffect(() => {
    if (groupId && groupId !== GROUP_LIST) void listRole({ group_id: groupId });
  }, [groupId, listRole]);

  return { listRole, roles: answers[groupId ?? ""] ?? NO_ROLES };
}
