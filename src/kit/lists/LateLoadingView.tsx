import { styled } from "@/kit/theme/styled";
import { LoadingView } from "./LoadingView";

const Layer = styled.div({
  position: "absolute",
  inset: 0,
  display: "flex",
  pointerEvents: "none",
  animation: "fade-in 200ms 300ms backwards",
});

/** Lies over its positioned parent. Most waits end before it shows, and so without a flicker. */
export function LateLoadingView() {
  return (
    <Layer>
      <LoadingView />
    </Layer>
  );
}
