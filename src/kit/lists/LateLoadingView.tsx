import { styled } from "@/kit/theme/styled";
import { LoadingView } from "./LoadingView";

const Layer = styled.div({
  position: "absolute",
  inset: 0,
  display: "flex",
  pointerEvents: "none",
  animation: "fade-in 200ms 300ms backwards",
});

/** Covers its positioned parent after a delay, so that short waits cause no flicker. */
export function LateLoadingView() {
  return (
    <Layer>
      <LoadingView />
    </Layer>
  );
}
