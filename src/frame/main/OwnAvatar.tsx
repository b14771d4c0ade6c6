import { useProfile } from "@/database/hooks/useProfile";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { getUid } from "@/foundation/storage/session";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { SocketStatusBadge } from "@/services/socket/SocketStatusBadge";

const Holder = styled.div({ position: "relative", flex: "none", alignSelf: "center", marginBlock: Spacing.md });
const Corner = styled.div({ position: "absolute", right: -1, bottom: -1 });

export function OwnAvatar() {
  // The start of the session has asked the service already.
  const user = useProfile(getUid(), false).profile?.user;
  const name = user?.name ?? undefined;
  return (
    <Holder>
      <div role="img" aria-label={name} aria-hidden={!name} title={name}>
        <MyAvatar source={getAvatarSource(user)} size={48} />
      </div>
      <Corner>
        <SocketStatusBadge />
      </Corner>
    </Holder>
  );
}
