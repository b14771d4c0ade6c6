import { useRoster } from "@/database/hooks/useGroupMembers";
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
  const members = useRoster(group.avatar ? undefined : group.id);
  const pictures = choosePictures(group, members);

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
    default:
      return assertNever(pictures);
  }
}
