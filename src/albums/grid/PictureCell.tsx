/*
 * Draws one square of the grid: the picture, a mark for its kind, a veil if it has expired, and
 * two buttons to open it and its menu. The layers are stacked by their order in the markup, so the
 * buttons come last. The picture is withheld while the list is flung, but the rest of the cell is
 * there at once, including its label for screen readers.
 */
import { type CSSProperties, useState } from "react";
import { Chip, MORE } from "@/albums/onPicture";
import type { MessageFile } from "@/database/records/MessageContent";
import { formatLocalDateTime } from "@/formats/dates/formatDate";
import { isGif } from "@/formats/fileKinds";
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { ClockIcon } from "@/kit/icons/ClockIcon";
import { ExpandIcon } from "@/kit/icons/ExpandIcon";
import { MoreIcon } from "@/kit/icons/MoreIcon";
import { PlayIcon } from "@/kit/icons/PlayIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getFileName, isExpired, isVideoItem, PlayIconOverlay, PreviewImage } from "@/media";
import { VideoDurationLabel } from "./VideoDurationLabel";

/**
 * Positioned, so that the veil and the opener can fill it with `inset: 0`.
 */
const Square = styled.div(({ theme }) => ({
  position: "relative",
  aspectRatio: 1,
  margin: Spacing.xxxs,
  // Limits layout to the cell when a picture is loaded.
  contain: "strict",
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.xs,
  backgroundColor: theme.color.interface[30],
}));

/**
 * Translucent, so that an expired picture stays faintly visible behind the notice.
 */
const Veil = styled.span({
  position: "absolute",
  inset: 0,
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.xxs,
  backgroundColor: "rgba(255, 255, 255, 0.8)",
  fontSize: FontSize.xs,
  textAlign: "center",
});

/**
 * A transparent button over the entire cell. The focus outline is drawn inwards because the cell's
 * strict containment clips whatever extends past its edge.
 */
const Opener = styled(DebouncedPressable, {
  position: "absolute",
  inset: 0,
  states: { hover: { backgroundColor: "rgba(0, 0, 0, 0.08)" }, focusVisible: { outlineOffset: "-2px" } },
});

/**
 * A video is checked for first; of the rest, a GIF gets a text and other files the expand icon.
 */
function KindMark({ picture }: { picture: MessageFile }) {
  const { t } = useTranslator();
  if (!isVideoItem(picture)) return <Chip>{isGif(picture.name) ? t("title_file_gif") : <ExpandIcon size={14} />}</Chip>;
  // The duration of a file is in milliseconds and the label takes seconds: 75400 becomes 75.4 and
  // reads 01:15. If it is missing or 0, only the icon is shown.
  return (
    <>
      <PlayIconOverlay size={30} />
      <Chip>
        <PlayIcon size={14} />
        <VideoDurationLabel isShow={Boolean(picture.duration)} duration={(picture.duration ?? 0) / 1000} />
      </Chip>
    </>
  );
}

interface PictureCellProperties {
  picture: MessageFile;
  /** The name of who sent or added the picture. */
  sender: string | undefined;
  /** While the list scrolls fast, no pictures are loaded, so that those at the final position need not wait. */
  isFlung: boolean;
  style?: CSSProperties;
  onPress(): void;
  onMenu(): void;
}

export function PictureCell({ picture, sender, isFlung, style, onPress, onMenu }: PictureCellProperties) {
  const { t } = useTranslator();
  // Once true, it stays true, so a picture that has been shown does not vanish when a later fling
  // begins.
  const [isWanted, setIsWanted] = useState(!isFlung);
  // Set during rendering instead of in an effect, so React renders again at once, without first
  // committing a cell that lacks its picture. The check of `isWanted` prevents an endless loop.
  if (!isFlung && !isWanted) setIsWanted(true);
  const name = getFileName(picture) || t("title_chat_option_media");
  // Either false or the text of the notice, so the same value decides on the veil, fills it and
  // joins the description.
  const state = isExpired(picture) && t("title_expire_image");
  // Missing parts are dropped together with their commas: without a sender, the description starts
  // with the file name.
  const description = [sender, name, formatLocalDateTime(picture.created_at), state].filter(Boolean).join(", ");
  return (
    <Square style={style}>
      {isWanted && <PreviewImage item={picture} />}
      <KindMark picture={picture} />
      {state && (
        <Veil>
          <ClockIcon />
          {state}
        </Veil>
      )}
      <Opener aria-label={description} onPress={onPress} />
      <MyIconButton
        icon={<MoreIcon size={18} />}
        label={format(t("label_menu_of"), name)}
        style={MORE}
        onPress={onMenu}
      />
    </Square>
  );
}
