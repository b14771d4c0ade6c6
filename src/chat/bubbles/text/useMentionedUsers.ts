import { useRef } from "react";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import type { Message } from "@/database/records/Message";
import type { User } from "@/database/records/User";

/** Returns the same list object as long as the people are the same, so that a seen mark redraws no text. */
export function useMentionedUsers({ mentions }: Message): readonly User[] {
  const held = useRef<readonly User[]>([]);
  return useMembersSelector(({ members }) => {
    const users = mentions.length
      ? members.flatMap(({ member_id, user }) => (user && mentions.includes(member_id) ? user : []))
      : [];
    const isSame = users.length === held.current.length && users.every((user, index) => user === held.current[index]);
    if (!isSame) held.current = users;
    return held.current;
  });
}
