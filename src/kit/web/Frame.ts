/*
 * A borderless iframe that grows to fill its flex parent.
 */
import { styled } from "@/kit/theme/styled";

export const Frame = styled("iframe", { display: "block", flex: 1, width: "100%", minHeight: 0, border: 0 });
