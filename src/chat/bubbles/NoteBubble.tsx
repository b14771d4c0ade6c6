/*
 * Draws a note as one bubble with up to three parts, of which empty ones are left out. The title
 * never has links, and the text has them only among the messages of a group, not in search
 * results. Each file becomes a line with its name that opens it through `viewFileAttach`.
 */
import type { MessageFile } from "@/database/records/MessageContent";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { PaperclipIcon } from "@/kit/icons/PaperclipIcon";
import { MyText } from "@/kit/text/MyText";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { getFileName } from "@/media";
import { Bubble } from "./Bubble";
import type { BubbleProperties } from "./BubbleProperties";
import { viewFileAttach } from "./document/viewFileAttach";
import { MOST_DRAWN_ITEMS } from "./mostDrawnItems";
import { TypedText } from "./text/TypedText";
import { useBubbleTextStyle } from "./useBubbleTextStyle";

/**
 * The focus outline takes the colour of the text, so it stands out on either side's background.
 */
const Opener = styled(DebouncedPressable, {
  gap: Spacing.xxs,
  borderRadius: Radius.xxs,
  outlineColor: "currentColor",
  outlineOffset: 2,
  states: { hover: { textDecoration: "underline" } },
});

function NoteFile({ file }: { file: MessageFile }) {
  // Without an address there is nothing to open, so the name is shown but can't be pressed.
  return (
    <Opener disabled={!file.url} onPress={() => viewFileAttach(file)}>
      <PaperclipIcon size={16} style={{ flex: "none" }} />
      <MyText autolink={false} numberOfLines={1} style={useBubbleTextStyle()}>
        {getFileName(file)}
      </MyText>
    </Opener>
  );
}

/** A note, such as everything that is written in a memo folder: its title, its text and the names of its files. */
export function NoteBubble({ message, isMySide, isSchedule, isGroupMessages }: BubbleProperties) {
  // The content has a `message` too, its text, which is renamed here to keep it apart from the
  // whole message.
  const { title, message: text, files } = message.content;
  return (
    <Bubble $isMySide={isMySide} $isMuted={isSchedule}>
      {title && <TypedText text={title} hasLinks={false} isBold />}
      {text && <TypedText text={text} hasLinks={isGroupMessages} />}
      {files?.slice(0, MOST_DRAWN_ITEMS).map((file) => (
        <NoteFile key={file.id ?? file.url} file={file} />
      ))}
    </Bubble>
  );
}
