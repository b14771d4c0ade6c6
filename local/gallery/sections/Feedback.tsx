/*
 * Shows the feedback that comes and goes, such as toasts, loading and brief notices, beside pieces
 * that stay in place, such as spinners and overlays. The first kind is started by buttons built
 * from a table of functions, and the second is drawn directly. Nothing here keeps React state, so
 * the effects of a press live entirely in the called helpers.
 */
import { Specimen } from "@local/gallery/Specimen";
import { delay } from "@/foundation/delay";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { showAlert } from "@/kit/dialogs/showAlert";
import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { hideLoading, showLoading } from "@/kit/feedback/loading";
import { showErrorToast, showSuccessToast } from "@/kit/feedback/toasts";
import { MyVerticalSeparator } from "@/kit/layout/MySeparator";
import { DimOverlay, DisabledOverlay } from "@/kit/layout/overlays";
import { CenterView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";

/**
 * The alert is requested before the loading indicator is hidden, so the two overlap for a moment.
 * Swapping the last two calls would no longer show how an alert behaves while loading is still on.
 */
async function failAfterASecond() {
  showLoading();
  await delay(1000);
  showAlert({ message: "That did not work." });
  hideLoading();
}

/**
 * Keys are both button titles and React keys. The long toast passes 10,000 milliseconds as its
 * duration, matching the ten seconds in its text.
 */
const PASSING = {
  "Success toast": () => showSuccessToast("Saved"),
  "Long toast": () => showSuccessToast("This stays for ten seconds", 10_000),
  "Error toast": () => showErrorToast("The file is too large."),
  "Loading, then an alert": failAfterASecond,
  "Passing notice": () => showAlert({ message: "Copied", options: { autoHide: true } }),
  "Success splash": () => modalManager.open(ModalName.MY_CUSTOM_SUCCESS, { content: "Done" }),
};
/**
 * The second argument supplies fixed props, including the child, which is why `Outlined` is
 * rendered below without any.
 */
const Outlined = styled.div({ padding: 8 }, { useDebugStyles: true, children: "A fixed child" });
/**
 * Relative positioning makes each tile the reference box for absolutely placed children. `as
 * const` keeps "relative" a literal type, as style props require.
 */
const TILE = { position: "relative", height: 80 } as const;

export function Feedback() {
  return (
    <>
      <Specimen title="Gone by themselves">
        {Object.entries(PASSING).map(([title, show]) => (
          <MyTextButton key={title} title={title} onPress={show} />
        ))}
      </Specimen>
      <Specimen title="Spinners" style={{ flexDirection: "row", alignItems: "center" }}>
        <LoadingSpinner />
        <LoadingSpinner size={22} />
      </Specimen>
      <Specimen title="Debug outline">
        <Outlined />
      </Specimen>
      <Specimen title="Overlays" style={{ flexDirection: "row" }}>
        <CenterView style={TILE}>
          <TextSm>Dimmed</TextSm>
          <DimOverlay />
        </CenterView>
        <MyVerticalSeparator isDark />
        <CenterView style={TILE}>
          <TextSm>Disabled</TextSm>
          <DisabledOverlay />
        </CenterView>
      </Specimen>
    </>
  );
}
