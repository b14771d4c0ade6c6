import { useMemo } from "react";
import { useRoster } from "@/database/hooks/useGroupMembers";
import type { Group } from "@/database/records/Group";
import { useGroupMediaFiles } from "@/groups/storage/useGroupMediaFiles";
import { PlainScrollView } from "@/kit/layout/views";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { IdentityCard } from "./IdentityCard";
import { MemberCard } from "./MemberCard";
import { OptionRows } from "./OptionRows";
import { ShortcutCard } from "./ShortcutCard";
import { StorageCard } from "./StorageCard";
import { useGroupStanding } from "./useGroupStanding";

/** The side panel's main screen for a group: its name, members, media and options. The parent draws the header. */
export function ChatOptionScreen({ group, onOpenStorage }: { group: Group; onOpenStorage(): void }) {
  const { color } = useTheme();
  const roster = useRoster(group.id);
  const members = useMemo(() => roster.filter((member) => member.is_active), [roster]);
  const standing = useGroupStanding(group, members);
  const stored = useGroupMediaFiles(group.id);
  return (
    <PlainScrollView style={{ backgroundColor: color.background.secondary }}>
      <IdentityCard group={group} standing={standing} />
      {/* All at once, because the pictures would push the other cards down while the user is about to press there. */}
      {stored && (
        <>
          <StorageCard groupId={group.id} stored={stored} onOpen={onOpenStorage} />
          {!standing.isPartnerBlocked && <ShortcutCard group={group} standing={standing} />}
          <MemberCard group={group} standing={standing} members={members} />
          {!standing.isMyself && <OptionRows group={group} standing={standing} />}
        </>
      )}
    </PlainScrollView>
  );
}
