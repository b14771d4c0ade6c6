/*
 * Draws a message's file as a bubble: quotes, a thumbnail for images, then an icon, the name and
 * the size with upload progress. The bubble shows the first file only, and pressing it hands that
 * file to `viewFileAttach`.
 */
import { Bubble } from "@/chat/bubbles/Bubble";
import type { BubbleProperties } from "@/chat/bubbles/BubbleProperties";
import { MessageQuotes } from "@/chat/bubbles/quote/MessageQuotes";
import type { MessageFile } from "@/database/records/MessageContent";
import { isImageFile } from "@/formats/fileKinds";
import { getBaseName } from "@/formats/fileNames";
import { formatFileSize } from "@/formats/formatFileSize";
import { MyProgressBar } from "@/kit/badges/MyProgressBar";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { renderMessageFileIcon } from "@/kit/files/renderMessageFileIcon";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { getFileName, PreviewImage, useUploadProgress } from "@/media";
import { shortenFileName } from "./shortenFileName";
import { viewFileAttach } from "./viewFileAttach";

const THUMBNAIL_WIDTH = 230;

const Opener = styled(DebouncedPressable, {
  flexDirection: "column",
  gap: Spacing.xs,
  borderRadius: Radius.xxs,
  outlineColor: "currentColor",
  outlineOffset: 2,
  states: { hover: { opacity: "0.85" } },
});

/**
 * The height is set here and not by the image, so the bubble keeps its size while the preview
 * loads.
 */
const Thumbnail = styled.span({
  position: "relative",
  width: THUMBNAIL_WIDTH,
  maxWidth: "100%",
  height: 130,
  marginTop: Spacing.xxs,
  overflow: "hidden",
  borderRadius: Radius.md,
});

const FileRow = styled.div({ display: "flex", alignSelf: "stretch", alignItems: "center", gap: Spacing.xs });

const SizeLine = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  fontSize: FontSize.xs,
  whiteSpace: "nowrap",
});

/** The progress bar is beside the size, so that the bubble's height does not change when the upload ends. */
function FileSize({ file }: { file: MessageFile }) {
  // Undefined means that there is no upload to show. The check below compares with undefined, so
  // that a progress of 0 still draws the bar.
  const progress = useUploadProgress(file.id);
  return (
    <SizeLine>
      <span style={{ opacity: 0.75 }}>{formatFileSize(file.size)}</span>
      {progress !== undefined && <MyProgressBar progress={progress} isOnColour />}
    </SizeLine>
  );
}

export function MessageDocument({ message, isMySide, isSchedule, isGroupMessages }: BubbleProperties) {
  // A message without files still gets a bubble, built from an empty record.
  const file = message.content?.files?.[0] ?? {};
  // Falls back to the last part of the address when the file has no name of its own.
  const name = getFileName(file) || getBaseName(file.url);
  // The opener's title keeps the full name, because the visible one is shortened. It is disabled
  // outside group messages. Whether the file is an image is judged by its address, or by its name
  // when there is no address; in that case the preview receives the file itself. `minWidth` 0 lets
  // a long name wrap instead of widening the row.
  return (
    <Bubble $isMySide={isMySide} $isMuted={isSchedule} style={{ minWidth: "min(180px, 60cqw)" }}>
      <MessageQuotes message={message} isOnColour={isMySide && !isSchedule} />
      <Opener title={name} disabled={!isGroupMessages} onPress={() => viewFileAttach(file)}>
        {isImageFile(file.url ?? name) && (
          <Thumbnail>
            <PreviewImage item={file.url ?? file} />
          </Thumbnail>
        )}
        <FileRow>
          {renderMessageFileIcon(isMySide, isSchedule)}
          <div style={{ flex: 1, minWidth: 0 }}>
            <TextMediumSm
              ranges={[]}
              autolink={false}
              numberOfLines={2}
              style={{ color: "inherit", overflowWrap: "anywhere" }}
            >
              {shortenFileName(name)}
            </TextMediumSm>
            <FileSize file={file} />
          </div>
        </FileRow>
      </Opener>
    </Bubble>
  );
}
