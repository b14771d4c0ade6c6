import { PlayIcon } from "@/kit/icons/PlayIcon";
import { styled } from "@/kit/theme/styled";

const Disc = styled.span({
  position: "absolute",
  inset: 0,
  margin: "auto",
  display: "grid",
  placeItems: "center",
  borderRadius: "50%",
  color: "#FFFFFF",
  backgroundColor: "rgba(60, 60, 60, 0.7)",
});

/** Marks the thumbnail of a video. Centred in its positioned parent. */
export function PlayIconOverlay({ size = 34 }: { size?: number }) {
  return (
    <Disc style={{ width: size, height: size }}>
      <PlayIcon size={Math.round(size * 0.3) * 2} />
    </Disc>
  );
}
