import { FillView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";

/** The layout of the address screens: a column of readable width. */
export const AddressPage = styled(FillView, { width: "100%", maxWidth: 640, marginInline: "auto" });
