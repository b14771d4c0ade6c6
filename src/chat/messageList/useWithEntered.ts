import { useEffect, useMemo, useState } from "react";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import { entered$ } from "@/chat/input/enteredMessages";
import type { ChatPage } from "@/database/observation/ChatPage";
import { type Message, MessageModel } from "@/database/records/Message";
import { compareMessages, getMessageKey } from "@/database/records/messageOrder";

/** The stored messages and those just entered, which are shown before their rows are stored. Both have the same key. */
export function useWithEntered(page: ChatPage, stored: readonly Message[]): readonly Message[] {
  const [entered, setEntered] = useState<readonly Message[]>([]);
  const creator = useMembersSelector(({ myMember }) => myMember?.user ?? undefined);

  useEffect(
    () =>
      entered$.subscribe(async ({ messages, until }) => {
        const rows = messages.filter(({ group_id }) => group_id === page.groupId).map((one) => MessageModel.toRow(one));
        if (rows.length === 0) return;
        setEntered((earlier) => [...earlier, ...rows]);
        await Promise.allSettled([until]);
        // If the page is being read, it contains the new row only afterwards.
        await page.newest();
        setEntered((all) => all.filter((row) => !rows.includes(row)));
      }),
    [page],
  );

  return useMemo(() => {
    const missing = entered.filter(({ id }) => !stored.some((message) => getMessageKey(message) === id));
    return missing.length === 0
      ? stored
      : [...stored, ...missing.map((row) => ({ ...row, creator }))].sort(compareMessages);
  }, [stored, entered, creator]);
}
