/*
 * Lists, in a grid, the active members of a group whose read mark lies below a given message. The
 * members are observed, so somebody who reads the message while the list is open disappears from
 * it. Each cell shows picture, name and, for owners and admins, a crown.
 */
import { useMemo } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeGroupMembers } from "@/database/observation/observations";
import type { GroupMember } from "@/database/records/GroupMember";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { MemberRole } from "@/database/records/MemberRole";
import { getMemberDisplayName } from "@/database/records/personNames";
import { isMyUid } from "@/foundation/storage/session";
import { CrownIcon } from "@/kit/icons/CrownIcon";
import { MyPagedList } from "@/kit/lists/MyPagedList";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * Seven cells of 72 pixels need 504 pixels, to which the padding of the list is added.
 */
const COLUMNS = 7;

/**
 * The relative position is what `RoleMark` is placed against; without it the crown would be
 * positioned by some outer element.
 */
const Member = styled("div", {
  position: "relative",
  display: "grid",
  justifyItems: "center",
  gap: Spacing.xxs,
  width: 72,
  margin: `${Spacing.xs}px auto`,
});

/**
 * Lies over the lower part of the picture. The crown is the same for both roles, so the background
 * colour alone tells an owner from an admin by sight.
 */
const RoleMark = styled.span<{ $isOwner: boolean }>(({ theme: { color }, $isOwner }) => ({
  position: "absolute",
  top: 26,
  right: 12,
  display: "flex",
  padding: Spacing.xxxs,
  borderRadius: "50%",
  color: color.text[0],
  backgroundColor: $isOwner ? color.accents.secondaryTertiary : color.secondary,
}));

/**
 * The name is cut to one line, so the `title` of the cell gives it in full. The crown is a picture
 * without text and therefore gets the role as its label.
 */
function UnreadMember({ member }: { member: GroupMember }) {
  const { t } = useTranslator();
  const isOwner = member.role === MemberRole.OWNER;
  const name = getMemberDisplayName(member);
  return (
    <Member title={name}>
      <MyAvatar source={getAvatarSource(member.user)} />
      {(isOwner || member.role === MemberRole.ADMIN) && (
        <RoleMark
          role="img"
          aria-label={t(isOwner ? "title_member_permission_role_owner" : "title_member_permission_role_admin")}
          $isOwner={isOwner}
        >
          <CrownIcon size={12} />
        </RoleMark>
      )}
      <TextXs autolink={false} numberOfLines={1} style={{ maxWidth: "100%" }}>
        {name}
      </TextXs>
    </Member>
  );
}

/**
 * Defined outside the component, so the list receives the same function at each render.
 */
const drawMember = ({ item }: { item: GroupMember }) => <UnreadMember member={item} />;

/** The members who have not read a message yet. Shown in a modal, outside the contexts of the chat. */
export function UnreadMembers({ groupId, messageId }: { groupId: string; messageId: number }) {
  // Undefined until the members are loaded. The list is then empty, as it is when everybody has
  // read the message, and `emptyComponent` is null in both cases.
  const members = useObserved(observeGroupMembers(groupId));
  // A member without a mark counts as 0, and a mark equal to the number means read. For message 9,
  // the marks 10, none, 9 and 2 leave the second and the fourth member. `countUnreadMembers`
  // applies the same rule for the button, so a change must be made in both, or the number and the
  // list would disagree.
  const unread = useMemo(
    () =>
      (members ?? []).filter(
        ({ is_active, original_id, latest_seen }) =>
          is_active && !isMyUid(original_id) && (latest_seen ?? 0) < messageId,
      ),
    [members, messageId],
  );
  return (
    <MyPagedList
      data={unread}
      renderItem={drawMember}
      numColumns={COLUMNS}
      estimatedRowHeight={76}
      emptyComponent={null}
      style={{ maxHeight: 400 }}
      contentContainerStyle={{ padding: Spacing.sm }}
    />
  );
}
