/*
 * Shows one user's reactions as an avatar, a name and the emojis with their total. The reaction
 * detail carries just an account id, so the person is looked up in the group's roster.
 */
import { useRoster } from "@/database/hooks/useGroupMembers";
import { findMemberByAccount } from "@/database/records/findMemberByAccount";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { isMyUid } from "@/foundation/storage/session";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { UserReactions } from "@/messaging";
import { ReactionEmoji } from "./ReactionEmoji";

const Row = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.sm,
  padding: `${Spacing.xs}px ${Spacing.md}px`,
});
/**
 * A flex item does not shrink below its content by default. The zero minimum lets a long name be
 * cut to its one line instead of widening the row.
 */
const Lines = styled.div({ display: "grid", gap: Spacing.xxxs, minWidth: 0 });
const Emojis = styled.div(({ theme }) => ({
  display: "flex",
  flexWrap: "wrap",
  alignItems: "center",
  gap: Spacing.xxs,
  color: theme.color.text[60],
}));

export function ReactionDetailRow({ reactionDetail, groupId }: { reactionDetail: UserReactions; groupId: string }) {
  const { t } = useTranslator();
  const { userId, emojis, total } = reactionDetail;
  // The roster may have no such member. The name is then empty, but the emojis and the total still
  // appear.
  const user = findMemberByAccount(useRoster(groupId), userId)?.user;
  // The mark for oneself goes by original_id, and by the account id of the reaction where there is
  // no original_id.
  const name = user?.name ?? "";
  return (
    <Row>
      <MyAvatar source={getAvatarSource(user)} size={40} />
      <Lines>
        <TextMediumSm autolink={false} numberOfLines={1}>
          {isMyUid(user?.original_id ?? userId) ? `${name} (${t("title_friend_me")})` : name}
        </TextMediumSm>
        <Emojis>
          {emojis.map((emoji) => (
            <ReactionEmoji key={emoji} emoji={emoji} size={18} />
          ))}
          {total}
        </Emojis>
      </Lines>
    </Row>
  );
}
