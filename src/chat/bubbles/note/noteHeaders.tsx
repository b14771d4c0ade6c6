/*
 * Draws the two one-line strips that can head a note: one with a memo sign and a label, the other
 * with the picture and name of the friend who wrote it. Both are built on the same flex row and
 * take their text size from the caller, so the strip can match the text around it. The first needs
 * no data about people, while the second looks its person up in the list of friends and disappears
 * when there is no match.
 */
import type { CSSProperties } from "react";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { ProfileType } from "@/database/records/ProfileType";
import { getFriendDisplayName } from "@/database/records/personNames";
import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { MyText } from "@/kit/text/MyText";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useProfileList } from "@/people";

const Header = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  padding: `${Spacing.xs}px ${Spacing.sm}px`,
});

/**
 * Used for an ordinary note. A scheduled one passes undefined instead, which leaves the colour to
 * the icon itself.
 */
const MEMO_GREEN = "#20C9A0";

/** The line that distinguishes a note from the other messages of a chat. */
export function NoteHeader({ isSchedule, textSize }: { isSchedule: boolean; textSize: CSSProperties }) {
  const { t } = useTranslator();
  return (
    <Header style={{ borderBottom: "1px solid #CBCBD4" }}>
      <MemoIcon size={20} color={isSchedule ? undefined : MEMO_GREEN} style={{ flex: "none" }} />
      <MyText numberOfLines={1} style={{ ...textSize, flex: 1, color: "inherit", fontWeight: 500 }}>
        {t("title_message_action_memo")}
      </MyText>
      <ChevronRightIcon size={18} style={{ flex: "none" }} />
    </Header>
  );
}

/** Shown in a memo folder above a note that a friend wrote. */
export function FriendHeader({ creatorId, textSize }: { creatorId: string | null; textSize: CSSProperties }) {
  const { color } = useTheme();
  const friend = useProfileList({ type: ProfileType.FRIEND }).profiles.find(({ id }) => id === creatorId);
  // Neither name nor picture is known without a profile, so the strip is left out rather than
  // drawn empty. The hooks must stay above this return, since React needs the same ones in each
  // render.
  if (!friend) return null;
  return (
    <Header style={{ backgroundColor: color.primary }}>
      <MyAvatar source={getAvatarSource(friend.user)} size={24} isShowBorder={false} />
      <MyText autolink={false} numberOfLines={1} style={{ ...textSize, color: color.primaryContrast }}>
        {getFriendDisplayName(friend)}
      </MyText>
    </Header>
  );
}
