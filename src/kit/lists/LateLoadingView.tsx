import { styled } from "@/kit/theme/styled";
import { LoadingView } from "./LoadingView";

const Layer = styled.div({
  position: "absolute",
  inset: 0,
  display: "flex",
  pointerEvents: "none",
});

/** A `LoadingView` over its positioned parent, which takes no room there. */
export function LateLoadingView() {
  return (
    <Layer>
      <LoadingView />
    </Layer>
  );
}
