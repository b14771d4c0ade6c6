/*
 * Draws a group's picture in a square of `size` pixels, with an optional camera badge at the lower
 * right. `useGroup` supplies the row, or the draft until the group is stored, and `GroupPicture`
 * chooses what to draw for it. While there is no row the holder still takes up its square, so
 * nothing around it moves when the picture arrives.
 */
import { memo } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import type { GroupPatch } from "@/database/records/Group";
import { CameraIcon } from "@/kit/icons/CameraIcon";
import { styled } from "@/kit/theme/styled";
import { GroupPicture } from "./GroupPicture";

const Holder = styled.span({ position: "relative", display: "flex", flex: "none" });

/**
 * Positioned against `Holder`, so it stays in the corner at every `size`. It handles no press
 * itself.
 */
const EditBadge = styled.span(({ theme }) => ({
  position: "absolute",
  right: 0,
  bottom: 0,
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  width: 20,
  height: 20,
  border: `2px solid ${theme.color.background.primary}`,
  borderRadius: "50%",
  backgroundColor: theme.color.interface[30],
}));

interface GroupAvatarProperties {
  groupId: string;
  size?: number;
  /** Shown until the group is stored. */
  draftGroup?: GroupPatch;
  canEditGroupInfo?: boolean;
}

export const GroupAvatar = memo(function GroupAvatar({
  groupId,
  size = 48,
  draftGroup,
  canEditGroupInfo,
}: GroupAvatarProperties) {
  const group = useGroup(groupId, draftGroup);
  return (
    <Holder style={{ width: size, height: size }}>
      {group && <GroupPicture group={group} size={size} />}
      {canEditGroupInfo && (
        <EditBadge>
          <CameraIcon size={14} />
        </EditBadge>
      )}
    </Holder>
  );
});
