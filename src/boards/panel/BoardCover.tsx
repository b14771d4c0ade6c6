import type { Group } from "@/database/records/Group";
import { getPhotoUrl, getThumbnailUrl } from "@/formats/mediaAddresses";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { CameraIcon } from "@/kit/icons/CameraIcon";
import { CenterView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyImage } from "@/kit/pictures/MyImage";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Backdrop, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { type PickedFile, PictureInputPicker, releasePickedFiles } from "@/media";
import { updateGroup } from "@/messaging";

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

export function BoardCover({ group: { id, cover }, isOwner }: { group: Group; isOwner: boolean }) {
  const { t } = useTranslator();
  const { color } = useTheme();

  async function change(coverLocal: PickedFile) {
    await updateGroup({ group_id: id, coverLocal });
    releasePickedFiles([coverLocal]);
  }

  return (
    <Frame>
      <MyImage source={getThumbnailUrl(cover)} containerStyle={FILL} childrenError={DEFAULT_COVER} />
      {cover && (
        <DebouncedPressable
          aria-label={t("label_board_view_cover")}
          style={FILL}
          onPress={() => modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images: [getPhotoUrl(cover)] })}
        />
      )}
      {isOwner && (
        <PictureInputPicker
          component={<CameraIcon size={20} color={color.primaryContrast} />}
          label={t("label_board_change_cover")}
          style={CHANGE_BUTTON}
          onPictureSelected={change}
        />
      )}
    </Frame>
  );
}
