/** The service creates a one-to-one chat only with its first message. Until then, it knows no such chat. */
import { useMemo } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeGroup } from "@/database/observation/observations";
import { isPersonalGroupId } from "@/database/records/chatIds";
import { getErrorCode } from "@/services/http/ApiError";
import { ResponseCode } from "@/services/http/ResponseCode";

/** Whether a read failed only because nobody has written in the chat yet. The user need not be told. */
export const isFromUnwrittenChat = (error: unknown, groupId: string | null | undefined): boolean =>
  getErrorCode(error) === ResponseCode.NOT_FOUND && isPersonalGroupId(groupId);

/** For controls that cannot work before the first message. False until the database was read. */
export function useIsUnwrittenChat(groupId: string): boolean {
  const rows = useObserved(useMemo(() => observeGroup(groupId), [groupId]));
  return rows?.length === 0 && isPersonalGroupId(groupId);
}
