import type { CSSProperties } from "react";
import type { MessageFile } from "@/database/records/MessageContent";
import { Radius } from "@/kit/theme/tokens";

const MOST_HEIGHT = 480;
const LEAST_SIDE = 80;

/**
 * The size of a picture's or video's box. It is known before the file is loaded, so that the text below does not move.
 */
export function getMediaFrame({ url, ratio = 0 }: MessageFile): CSSProperties {
  const shape = ratio > 0 ? ratio / (url ? 100 : 1) : 16 / 9;
  return {
    position: "relative",
    display: "block",
    width: `min(100%, ${Math.max(MOST_HEIGHT * shape, LEAST_SIDE)}px)`,
    minHeight: LEAST_SIDE / 2,
    maxHeight: MOST_HEIGHT,
    aspectRatio: shape,
    overflow: "hidden",
    border: "0.5px solid #0A0A0A4D",
    borderRadius: Radius.md,
  };
}
