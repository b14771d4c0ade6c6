/*
 * Lays a file's name, size and upload progress over its picture while it is being sent.
 */
import type { MessageFile } from "@/database/records/MessageContent";
import { MyProgressBar } from "@/kit/badges/MyProgressBar";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useUploadProgress } from "@/media";
import { FileLine } from "./FileLine";

/**
 * The gradient is darkest at the bottom, where the white text stands, so that it can be read on a
 * bright picture.
 */
const Veil = styled.div({
  position: "absolute",
  inset: 0,
  display: "flex",
  flexDirection: "column",
  justifyContent: "end",
  gap: Spacing.xxs,
  padding: Spacing.xxs,
  color: "#FFFFFF",
  backgroundImage: "linear-gradient(to top, rgba(0, 0, 0, 0.7), rgba(0, 0, 0, 0.5) 32px, rgba(0, 0, 0, 0.15) 64px)",
});

/** Covers the picture, so that the bubble's height does not change when the upload ends. */
export function UploadVeil({ file, isNarrow }: { file: MessageFile; isNarrow: boolean }) {
  // Progress is looked up by the file's id. Undefined means no bar, while 0 still draws an empty
  // one.
  const progress = useUploadProgress(file.id);
  return (
    <Veil>
      <FileLine file={file} isNarrow={isNarrow} />
      {progress !== undefined && <MyProgressBar progress={progress} isOnColour />}
    </Veil>
  );
}
