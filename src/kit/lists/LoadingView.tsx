import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { CenterView } from "@/kit/layout/views";

export function LoadingView() {
  return (
    <CenterView>
      <LoadingSpinner />
    </CenterView>
  );
}
