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

/** Darkens a cover, so that white text on it can be read. */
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
  /** By default, it fills the available width. */
  size?: number;
  /** The content over the picture. */
  children?: ReactNode;
}

/** A square picture over a grey one, which looks like a pile. */
export const Cover = ({ picture, size, children }: CoverProperties) => (
  <Pile style={{ width: size }}>
    <Square>
      <PreviewImage item={picture} />
      {children}
    </Square>
  </Pile>
);
