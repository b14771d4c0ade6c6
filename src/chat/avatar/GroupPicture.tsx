/*
 * Turns a group's row into a picture: its own avatar, a sign, one member's picture or a grid of
 * several. The members are observed only if the group has no avatar, and `choosePictures` then
 * decides on the kind, which the switch draws. A sign goes to `MyAvatar` as the default avatar.
 */
import { useMemo } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeRoster } from "@/database/observation/observations";
import type { Group } from "@/database/records/Group";
import { assertNever } from "@/foundation/assertNever";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { SupportIcon } from "@/kit/icons/SupportIcon";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { styled } from "@/kit/theme/styled";
import { choosePictures } from "./choosePictures";
import { PictureGrid } from "./PictureGrid";

const Sign = styled.span(({ theme }) => ({
  display: "flex",
  flex: 1,
  alignItems: "center",
  justifyContent: "center",
  backgroundColor: theme.color.secondaryLight,
  color: theme.color.primary,
}));

/** For a view that already has the group's row. Others use `GroupAvatar`. */
export function GroupPicture({ group, size }: { group: Group; size: number }) {
  // The memo hands `useObserved` the same observation at every render, until the group or its
  // avatar changes.
  const roster = useMemo(() => (group.avatar ? undefined : observeRoster(group.id)), [group.avatar, group.id]);
  const members = useObserved(roster);
  // Nothing for the moment until the members are read: a stand-in would flash at every visit of the chat list.
  if (roster && !members) return <span style={{ flex: "none", width: size, height: size }} />;
  // The empty list stands in only when the group has an avatar, and then `choosePictures` returns
  // before it looks at the members.
  const pictures = choosePictures(group, members ?? []);

  switch (pictures.kind) {
    case "memo": {
      const sign = (
        <Sign>
          <MemoIcon size={size / 2} />
        </Sign>
      );
      return <MyAvatar source={pictures.address} size={size} isShowBorder={false} defaultAvatar={sign} />;
    }
    case "support": {
      const sign = (
        <Sign>
          <SupportIcon size={size / 2} />
        </Sign>
      );
      return <MyAvatar size={size} isShowBorder={false} defaultAvatar={sign} />;
    }
    case "single":
      return <MyAvatar source={pictures.address} size={size} />;
    case "grid":
      return <PictureGrid addresses={pictures.addresses} size={size} />;
    // A kind added to `GroupPictures` without a case here fails the type check.
    default:
      return assertNever(pictures);
  }
}
