/*
 * Draws a square community picture with rounded corners and lets the caller lay marks over it.
 * `CommunityPicture` is the positioned parent, so a `PictureMark` among its children needs just
 * the offsets of its corner.
 */
import type { ReactNode } from "react";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage } from "@/kit/pictures/MyImage";
import { styled } from "@/kit/theme/styled";
import { Backdrop, FontSize, Radius, Spacing } from "@/kit/theme/tokens";

/** A mark on a `CommunityPicture`. Its `style` determines the corner. */
export const PictureMark = styled.span(({ theme }) => ({
  position: "absolute",
  display: "flex",
  alignItems: "center",
  gap: Spacing.xxxs,
  margin: Spacing.xxs,
  padding: Spacing.xxs,
  borderRadius: 11,
  backgroundColor: Backdrop.dark,
  color: theme.color.text[0],
  fontSize: FontSize.xxs,
  lineHeight: 1,
  whiteSpace: "nowrap",
}));

/**
 * The children stand beside the image and not within its container, whose hidden overflow would
 * cut them off at the rounded corners.
 */
export const CommunityPicture = ({
  avatar,
  size,
  children,
}: {
  avatar: string | null;
  size: number;
  children: ReactNode;
}) => (
  <span style={{ position: "relative", flex: "none" }}>
    <MyImage
      source={getPhotoUrl(avatar)}
      containerStyle={{ width: size, height: size, overflow: "hidden", borderRadius: Radius.md }}
      childrenError={<ImageErrorView />}
      loading="lazy"
    />
    {children}
  </span>
);
