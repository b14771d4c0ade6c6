/*
 * Draws the cover picture of a board and, for its owner, a form for changing it. `Cover` does the
 * drawing in both cases from a single address, where an empty one means that there is nothing to
 * enlarge. `CoverForm` prefers the unsaved picture to the stored one and passes the camera button
 * in as a child, so that it lies over the picture.
 */
import type { ReactNode } from "react";
import type { Group } from "@/database/records/Group";
import { getPhotoUrl, getThumbnailUrl } from "@/formats/mediaAddresses";
import { useGroupPicture } from "@/groups";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { CameraIcon } from "@/kit/icons/CameraIcon";
import { CenterView, PlainView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyImage } from "@/kit/pictures/MyImage";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Backdrop, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { PictureInputPicker } from "@/media";

/**
 * Shared by the picture and its press area, so that both cover the whole frame. They rely on the
 * `position: "relative"` of `Frame`.
 */
const FILL = { position: "absolute", inset: 0, width: "100%" } as const;

const Frame = styled.div(({ theme }) => ({
  position: "relative",
  flex: "none",
  height: 188,
  backgroundColor: theme.color.secondaryLight,
}));

const CHANGE_BUTTON = {
  position: "absolute",
  right: Spacing.sm,
  bottom: Spacing.sm,
  borderRadius: "50%",
  backgroundColor: Backdrop.dark,
} as const;

const DEFAULT_COVER = (
  <CenterView>
    <EmptyPicture motif="pictures" />
  </CenterView>
);

/**
 * The children come after the press area, so a button placed over the picture is painted above it
 * and gets its own clicks instead of opening the preview.
 */
function Cover({ address, children }: { address: string; children?: ReactNode }) {
  const { t } = useTranslator();
  return (
    <Frame>
      <MyImage source={getThumbnailUrl(address)} containerStyle={FILL} childrenError={DEFAULT_COVER} />
      {address && (
        <DebouncedPressable
          aria-label={t("label_board_view_cover")}
          style={FILL}
          onPress={() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: [getPhotoUrl(address)] })}
        />
      )}
      {children}
    </Frame>
  );
}

function CoverForm({ group }: { group: Group }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const label = t("label_board_change_cover");
  const { unsaved, pick, notice } = useGroupPicture(group, "coverLocal", label);
  return (
    <PlainView role="form" aria-label={label} tabIndex={-1}>
      <Cover address={unsaved ?? group.cover ?? ""}>
        <PictureInputPicker
          component={<CameraIcon size={20} color={color.primaryContrast} />}
          label={label}
          style={CHANGE_BUTTON}
          onPictureSelected={pick}
        />
      </Cover>
      {notice}
    </PlainView>
  );
}

/**
 * The key mounts the form anew for another group, so that a picture picked for one board does not
 * appear on the next.
 */
export const BoardCover = ({ group, isOwner }: { group: Group; isOwner: boolean }) =>
  isOwner ? <CoverForm key={group.id} group={group} /> : <Cover address={group.cover ?? ""} />;
