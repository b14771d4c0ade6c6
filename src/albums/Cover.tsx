import type { ComponentProps, ReactNode } from "react";
import { styled } from "@/kit/theme/styled";
import { Backdrop, Radius } from "@/kit/theme/tokens";
import { PreviewImage } from "@/media";

const OFFSET = 4;

const Pile = styled.span({ display: "block", flex: "none", paddingRight: OFFSET, paddingBottom: OFFSET });

const Square = styled.span(({ theme: { color } }) => ({
  position: "relative",
  display: "block",
  aspectRatio: 1,
  overflow: "hidden",
  borderRadius: Radius.md,
  backgroundColor: color.interface[20],
  boxShadow: `${OFFSET}px ${OFFSET}px 0 ${color.interface[30]}`,
}));

/** Darkens a cover under white text. */
export const Veil = styled.span({
  position: "absolute",
  inset: 0,
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  color: "#FFFFFF",
  backgroundColor: Backdrop.light,
});

interface CoverProperties {
  picture: ComponentProps<typeof PreviewImage>["item"];
  /** Without one it fills the width. */
  size?: number;
  /** What lies over the picture. */
  children?: ReactNode;
}

/** A square picture on top of a grey one, as of a pile. */
export const Cover = ({ picture, size, children }: CoverProperties) => (
  <Pile style={{ width: size }}>
    <Square>
      <PreviewImage item={picture} />
      {children}
    </Square>
  </Pile>
);
