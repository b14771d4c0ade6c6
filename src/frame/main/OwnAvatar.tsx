/*
 * Shows the signed-in user's picture at the top of the menu, with the state of the socket in its
 * corner. A press opens the user's own profile.
 */
import { useProfile } from "@/database/hooks/useProfile";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getUid } from "@/foundation/storage/session";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { openMemberProfile } from "@/people";
import { SocketStatusBadge } from "@/services/socket/SocketStatusBadge";

const Holder = styled.div({ position: "relative", flex: "none", alignSelf: "center", marginBlock: Spacing.md });
const Button = styled.button(({ theme }) => ({
  display: "flex",
  borderRadius: 19,
  outlineOffset: 2,
  states: { focusVisible: { outlineColor: theme.color.text[0] } },
}));
/**
 * Lies beside the button in the holder, not inside it, and reaches one pixel beyond the holder's
 * edge.
 */
const Corner = styled.div({ position: "absolute", right: -1, bottom: -1 });

export function OwnAvatar() {
  const { t } = useTranslator();
  // Not fetched here, because that was done at the start of the session.
  const user = useProfile(getUid(), false).profile?.user;
  // With `||`, an empty name is replaced, too. The button holds only a picture, so this text is
  // what names it for a screen reader.
  const name = user?.name || t("title_profile_info_account");
  return (
    <Holder>
      <Button aria-label={name} title={name} onClick={() => openMemberProfile(getUid())}>
        <MyAvatar source={getAvatarSource(user)} size={48} />
      </Button>
      <Corner>
        <SocketStatusBadge />
      </Corner>
    </Holder>
  );
}
