/*
 * Shows the member panel twice for a sample group owned by the viewer: once for a friend who has
 * written messages and once for a blocked member who has none. The panel reads from the database,
 * so the rows are stored first and the panels are drawn only after that has succeeded. Group and
 * members are built once at module level and used both for storing and as props, so the two agree.
 */
import { Specimen } from "@local/gallery/Specimen";
import { useEffect, useState } from "react";
import { GroupModel } from "@/database/records/Group";
import { GroupMemberModel } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import { MessageType } from "@/database/records/MessageType";
import { ProfileType } from "@/database/records/ProfileType";
import { UserModel } from "@/database/records/User";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { insertOrUpdateProfiles } from "@/database/repositories/people";
import { MemberPanel } from "@/groups/members/MemberPanel";
import { showSuccessToast } from "@/kit/feedback/toasts";

/**
 * The owner role belongs to the viewer, while both sample members are plain members.
 */
const GROUP = GroupModel.toRow({
  id: "gallery-book-club",
  name: "Book club",
  group_type: GroupType.NORMAL,
  group_role: { role: MemberRole.OWNER },
});

/**
 * Builds a membership row with its user attached. The row's id joins group and user, so it is the
 * same on each visit and the stored row is updated, not doubled.
 */
function toMember(id: string, name: string) {
  const row = GroupMemberModel.toRow({
    id: `${GROUP.id}_${id}`,
    group_id: GROUP.id,
    member_id: id,
    role: MemberRole.MEMBER,
    is_active: true,
  });
  return { ...row, user: UserModel.toRow({ id, original_id: id, name }) };
}

const FRIEND = toMember("gallery-daniel", "Daniel Park");
const BLOCKED = toMember("gallery-emma", "Emma Clarke");
/**
 * Both are stored with the friend as creator, which is what leaves the blocked member without
 * messages.
 */
const MESSAGES = ["Shall we meet on Thursday?", "I have finished the book, and can lend it to whoever is next."];

/** The panel reads relations and messages from the database. Each visit stores the same rows again. */
async function storeSampleRows(): Promise<void> {
  await createOrUpdateGroups([{ ...GROUP, members: [FRIEND, BLOCKED] }]);
  // Relations are stored apart from membership: one profile marks a friend, the other a block.
  await insertOrUpdateProfiles([
    { id: FRIEND.member_id, user_id: FRIEND.member_id, type: ProfileType.FRIEND },
    { id: BLOCKED.member_id, user_id: BLOCKED.member_id, type: ProfileType.BLOCK },
  ]);
  await createOrUpdateMessages(
    MESSAGES.map((message, index) => {
      // Months count from zero, so 2 is March: the messages fall on 10 and 11 March at 18:30 local
      // time, then are written in UTC. Message numbers start at 1.
      const sentAt = new Date(2025, 2, 10 + index, 18, 30).toISOString();
      return {
        id: `${GROUP.id}_${index + 1}`,
        group_id: GROUP.id,
        message_id: index + 1,
        creator_id: FRIEND.member_id,
        type: MessageType.TEXT,
        content: { message },
        is_hide: false,
        created_at: sentAt,
        delivered_at: sentAt,
      };
    }),
  );
}

export function Members() {
  const [isStored, setStored] = useState(false);
  useEffect(() => {
    // A failure goes to the browser's global `reportError` and leaves the flag false, so the
    // section stays blank.
    storeSampleRows().then(() => setStored(true), reportError);
  }, []);

  // Drawing the panels earlier would let them read the database before the sample rows are there.
  if (!isStored) return null;
  return Object.entries({ "A friend, as the owner sees them": FRIEND, "Blocked, without messages": BLOCKED }).map(
    ([title, member]) => (
      <Specimen key={title} title={title} width={400} style={{ height: 720, padding: 0, overflow: "hidden" }}>
        <MemberPanel group={GROUP} member={member} onClose={() => showSuccessToast("Closes the panel")} />
      </Specimen>
    ),
  );
}
