import type { ComponentProps } from "react";
import { MyModalFrame } from "./MyModalFrame";

const AT_THE_BOTTOM = { position: "fixed", bottom: 0, borderRadius: "20px 20px 0 0" } as const;

/** A modal frame at the lower edge of the window. */
export function BottomSheet({ style, ...frame }: ComponentProps<typeof MyModalFrame>) {
  return <MyModalFrame {...frame} style={{ ...AT_THE_BOTTOM, ...style }} />;
}
