import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { CenterView } from "@/kit/layout/views";

/** Appears after a delay, so that short waits cause no flicker. */
export function LoadingView() {
  return (
    <CenterView style={{ animation: "fade-in 200ms 300ms backwards" }}>
      <LoadingSpinner />
    </CenterView>
  );
}
