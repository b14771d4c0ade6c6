import { useMemo } from "react";
import { observeMessage } from "@/database/observation/observations";
import type { Message } from "@/database/records/Message";
import { useObserved } from "./useObserved";

/** The message with its creator; undefined until it was read, or without a number; null when it is not stored. */
export function useMessage(
  groupId: string | null | undefined,
  messageNumber: number | null | undefined,
): Message | null | undefined {
  const rows = useObserved(
    useMemo(
      () => (groupId && messageNumber ? observeMessage(groupId, messageNumber) : undefined),
      [groupId, messageNumber],
    ),
  );
  return rows && (rows[0] ?? null);
}
