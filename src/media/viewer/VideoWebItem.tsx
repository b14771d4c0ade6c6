import { useEffect, useRef } from "react";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

interface VideoWebItemProperties {
  address: string;
  label: string;
  isCurrent: boolean;
}

export function VideoWebItem({ address, label, isCurrent }: VideoWebItemProperties) {
  const player = useRef<HTMLVideoElement>(null);

  useEffect(() => {
    const video = player.current;
    if (!video || !isCurrent) return;
    // Only logged, because the player's own controls show that it has not started.
    video.play().catch((error) => console.debug("VideoWebItem", error));
    return () => {
      video.pause();
      video.currentTime = 0;
    };
  }, [isCurrent]);

  // The browser keeps the keys that are pressed on the player's own buttons from the page, but not the wish to close.
  useEffect(() => {
    if (!isCurrent) return undefined;
    const watcher = new CloseWatcher();
    watcher.onclose = () => modalManager.close(ModalName.PREVIEW_MEDIA_MODAL);
    return () => watcher.destroy();
  }, [isCurrent]);

  return (
    // biome-ignore lint/a11y/useMediaCaption: the videos that people send come without captions
    <video
      ref={player}
      src={address || undefined}
      aria-label={label}
      preload="metadata"
      controls
      controlsList="nodownload"
      style={{ width: "calc(100% - 100px)", height: "100%" }}
    />
  );
}
