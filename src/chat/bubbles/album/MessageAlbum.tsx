/*
 * Draws a card for pictures in an album, which opens the album's details when pressed. Once sent,
 * it shows the album's avatar, the number of pictures and a line inviting to open it. While the
 * user's message is unsent, the card looks up the upload job instead, shows its first file under a
 * veil with the number of pictures, and lets `Progress` report how far it is. Without a job, an
 * unsent card has only its picture and name.
 */
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import type { AlbumUpload } from "@/database/records/AlbumUpload";
import { MessageState } from "@/database/records/MessageState";
import { formatNumber } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { MyProgressBar } from "@/kit/badges/MyProgressBar";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Backdrop, FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { PreviewImage } from "@/media";
import { isUploading, useAlbumUpload, useAlbumUploadProgress } from "@/messaging";

const PICTURE_SIZE = 56;
/**
 * The name is cut twice. The first cut, to 50 UTF-16 units, is enough for 25 characters of at most
 * two units each, and spares `Array.from` a very long name. The second counts whole characters, so
 * an emoji at the limit isn't split into half a pair.
 */
const MOST_NAME_CHARACTERS = 25;

const Card = styled(DebouncedOpacityPress, {
  gap: Spacing.xsm,
  width: 280,
  maxWidth: "100%",
  padding: Spacing.xs,
  borderRadius: Radius.md,
  textAlign: "start",
});

/**
 * The relative position makes this the frame that `Veil` fills, and the hidden overflow trims both
 * picture and veil to the round corners.
 */
const Picture = styled.span(({ theme }) => ({
  position: "relative",
  flex: "none",
  width: PICTURE_SIZE,
  height: PICTURE_SIZE,
  overflow: "hidden",
  border: "1px solid #FFFFFF",
  borderRadius: Radius.xs,
  backgroundColor: theme.color.interface[30],
}));

const Veil = styled.span({
  position: "absolute",
  inset: 0,
  display: "grid",
  placeItems: "center",
  color: "#FFFFFF",
  backgroundColor: Backdrop.light,
});

/**
 * At least as high as the picture, so the first line is level with its top and the last with its
 * bottom. Without the zero `minWidth`, a long name would push the card wider instead of being
 * shortened.
 */
const Lines = styled.span({
  display: "flex",
  flex: 1,
  flexDirection: "column",
  justifyContent: "space-between",
  minWidth: 0,
  minHeight: PICTURE_SIZE,
  fontSize: FontSize.xs,
  lineHeight: "18px",
});

const Line = styled.span({ overflow: "hidden", textOverflow: "ellipsis", whiteSpace: "nowrap" });

function Progress({ job }: { job: AlbumUpload }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // With 3 of 12 files done, the bar stands at 0.25 and the text says "3/12". A job that isn't
  // running keeps its bar, disabled, and shows the pause text without the count.
  const done = useAlbumUploadProgress(job);
  const isRunning = isUploading(job);
  const count = `${formatNumber(done)}/${formatNumber(job.files.length)}`;
  return (
    <>
      <MyProgressBar height={8} progress={done / job.files.length} isDisabled={!isRunning} />
      <span style={{ color: isRunning ? color.secondary : color.accents.primary }}>
        {isRunning ? format(t("title_message_album_status_uploading"), count) : t("title_album_pause_status")}
      </span>
    </>
  );
}

/** Pictures that were added to an album, or are still being uploaded to it. */
export function MessageAlbum({ message, isMySide, isSchedule }: BubbleProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { data } = message.content;
  // Not the `group_id` in the data, by which a sender could make their album appear in another of the user's chats.
  const groupId = message.group_id ?? "";
  // Decides between the two forms of the card, and whether a job is looked up at all.
  const isSending = message.state === MessageState.STATE_SENDING;
  // An empty id also turns off the press, as there is no album to open.
  const albumId = data?.id ?? "";
  // Only the user's own unsent message can have an upload job.
  const job = useAlbumUpload(isSending ? groupId : "", albumId, isSending ? (data?.upload_id ?? "") : "");
  // Has to stay below the hooks, which React needs to run in the same order at every render.
  if (!data) return null;

  // Unsent and scheduled messages keep the pale card even on the user's own side, so the strong
  // colour marks what was really sent.
  const isOnColour = isMySide && !isSending && !isSchedule;
  const total = formatNumber(data.total_images ?? 0);
  return (
    <Card
      style={{
        color: isOnColour ? color.primaryContrast : color.text[80],
        backgroundColor: isOnColour ? color.primary : color.interface[0],
      }}
      onPress={() => albumId && modalManager.open(ModalName.ALBUM_DETAIL_MODAL, { groupId, albumId })}
    >
      <Picture>
        <PreviewImage item={job?.files[0] ?? data.avatar} />
        {job && <Veil>{`+${total}`}</Veil>}
      </Picture>
      <Lines>
        <Line style={{ fontSize: FontSize.sm, fontWeight: 500 }}>
          {Array.from(data.name?.slice(0, 2 * MOST_NAME_CHARACTERS) ?? "")
            .slice(0, MOST_NAME_CHARACTERS)
            .join("")}
        </Line>
        {isSending ? (
          job && <Progress job={job} />
        ) : (
          <>
            <span>{format(t("title_message_album_total_count"), total)}</span>
            <Line style={{ textAlign: "end", color: isOnColour ? undefined : color.primary, fontWeight: 500 }}>
              {t("btn_message_album_view_detail")}
            </Line>
          </>
        )}
      </Lines>
    </Card>
  );
}
