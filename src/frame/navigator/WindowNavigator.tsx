import { ModalHost } from "@/kit/modals/ModalHost";
import { Stack, type StackProperties } from "./Stack";

/** The screens of a window, and the modals above them. */
export function WindowNavigator(stack: StackProperties) {
  return (
    <>
      <Stack {...stack} />
      <ModalHost />
    </>
  );
}
