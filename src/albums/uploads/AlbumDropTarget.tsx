import { type DragEvent, type ReactNode, useState } from "react";
import { getDroppedFiles } from "@/chat";
import { styled } from "@/kit/theme/styled";
import { Radius } from "@/kit/theme/tokens";
import { createPickedFile } from "@/media";
import { addToAlbum } from "./addToAlbum";

const Target = styled.div({ position: "relative", flex: "none" });

const Hint = styled.div(({ theme }) => ({
  position: "absolute",
  inset: 0,
  border: `2px dashed ${theme.color.primary}`,
  borderRadius: Radius.md,
  backgroundColor: "rgba(255, 255, 255, 0.5)",
  pointerEvents: "none",
}));

/** Stops the event, because the surrounding chat window refuses all drops while a panel is open. */
function claim(event: DragEvent): boolean {
  if (!event.dataTransfer.types.includes("Files")) return false;
  event.preventDefault();
  event.stopPropagation();
  return true;
}

interface AlbumDropTargetProperties {
  groupId: string;
  albumId: string;
  children: ReactNode;
}

/** Files that are dropped on its children are added to the album. */
export function AlbumDropTarget({ groupId, albumId, children }: AlbumDropTargetProperties) {
  const [isUnderFiles, setIsUnderFiles] = useState(false);

  const onDragOver = (event: DragEvent) => setIsUnderFiles(claim(event));

  function onDragLeave({ currentTarget, relatedTarget }: DragEvent): void {
    if (!(relatedTarget instanceof Node && currentTarget.contains(relatedTarget))) setIsUnderFiles(false);
  }

  function onDrop(event: DragEvent): void {
    setIsUnderFiles(false);
    if (claim(event)) void addToAlbum(groupId, albumId, getDroppedFiles(event.dataTransfer).map(createPickedFile));
  }

  return (
    <Target onDragEnter={onDragOver} onDragOver={onDragOver} onDragLeave={onDragLeave} onDrop={onDrop}>
      {children}
      {isUnderFiles && <Hint />}
    </Target>
  );
}
