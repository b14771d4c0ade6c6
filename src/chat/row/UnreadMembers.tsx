import { useObserved } from "@/database/hooks/useObserved";
import { observeGroupMembers } from "@/database/observation/observations";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { MemberRole } from "@/database/records/MemberRole";
import { getMemberDisplayName } from "@/database/records/personNames";
import { isMyUid } from "@/foundation/storage/session";
import { CrownIcon } from "@/kit/icons/CrownIcon";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const List = styled("ul", {
  display: "flex",
  flexWrap: "wrap",
  gap: Spacing.sm,
  padding: Spacing.md,
  overflowY: "auto",
});
const Member = styled("li", {
  position: "relative",
  display: "grid",
  justifyItems: "center",
  gap: Spacing.xxs,
  width: 72,
});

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

/** Those who have not read a message yet. It stands in a modal, outside the contexts of the chat. */
export function UnreadMembers({ groupId, messageId }: { groupId: string; messageId: number }) {
  const { t } = useTranslator();
  const unread = useObserved(observeGroupMembers(groupId))?.filter(
    ({ is_active, original_id, latest_seen }) => is_active && !isMyUid(original_id) && (latest_seen ?? 0) < messageId,
  );
  return (
    <List>
      {unread?.map((member) => {
        const isOwner = member.role === MemberRole.OWNER;
        const name = getMemberDisplayName(member);
        return (
          <Member key={member.id} title={name}>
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
      })}
    </List>
  );
}
