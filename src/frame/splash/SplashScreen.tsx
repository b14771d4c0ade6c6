import { ScreenContainer } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { followStartLink } from "./followStartLink";
import { useStartWork } from "./useStartWork";

/** The first screen of a page that was opened by a link. */
export function SplashScreen() {
  useStartWork(() => followStartLink(location.href));
  return (
    <ScreenContainer>
      <LoadingView />
    </ScreenContainer>
  );
}
