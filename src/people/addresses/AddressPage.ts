import { FillView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";

/** The address screens fill the window, and keep what they show in a column that can be read. */
export const AddressPage = styled(FillView, { width: "100%", maxWidth: 640, marginInline: "auto" });
