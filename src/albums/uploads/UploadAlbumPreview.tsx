import { useEffect, useState } from "react";
import { styled } from "@/kit/theme/styled";
import { Radius, Shadow, Spacing } from "@/kit/theme/tokens";
import { useAlbumUploadIds } from "@/messaging";
import { PendingAlbumUploadItem } from "./PendingAlbumUploadItem";

const SHOWN_MILLISECONDS = 5000;

const Box = styled.div(({ theme }) => ({
  position: "absolute",
  insetInline: "5%",
  bottom: Spacing.xxl,
  overflow: "hidden",
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
  boxShadow: Shadow.floating,
  animation: "fade-in 300ms ease-out",
  transition: "opacity 300ms, visibility 300ms",
}));

interface UploadAlbumPreviewProperties {
  groupId: string;
  albumId: string;
  uploadingId: string;
}

/** Shows a new upload job for a few seconds, or until it ends. Use the job's id as its key. */
export function UploadAlbumPreview({ groupId, albumId, uploadingId }: UploadAlbumPreviewProperties) {
  const isPending = useAlbumUploadIds(groupId, albumId).includes(uploadingId);
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), SHOWN_MILLISECONDS);
    return () => clearTimeout(timer);
  }, []);
  if (!isPending) return null;
  return (
    <Box style={isOver ? { opacity: 0, visibility: "hidden" } : undefined}>
      <PendingAlbumUploadItem groupId={groupId} albumId={albumId} id={uploadingId} imageSize={50} />
    </Box>
  );
}
