import { useEffect, useRef } from "react";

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
