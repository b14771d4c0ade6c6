/*
 * Centres the caller's `errorImage`, or else a drawn landscape, in a rounded box tinted from the
 * theme.
 */
import type { CSSProperties, ReactNode } from "react";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius } from "@/kit/theme/tokens";

const Frame = styled.span<{ $fills: boolean }>(({ theme, $fills }) => [
  {
    display: "flex",
    alignItems: "center",
    justifyContent: "center",
    borderRadius: Radius.xxs,
    backgroundColor: theme.color.interface[20],
  },
  $fills && { width: "100%", height: "100%" },
]);

interface ImageErrorViewProperties {
  /**
   * Null falls back to the drawing as well, but an empty string counts as given and leaves the box
   * blank.
   */
  errorImage?: ReactNode;
  isFillStyle?: boolean;
  style?: CSSProperties;
}

/** A placeholder for a picture that cannot be shown. */
export function ImageErrorView({ errorImage, isFillStyle = true, style }: ImageErrorViewProperties) {
  // Needed twice: the dot and the hills inherit it as fill, while the frame around them is
  // unfilled and takes it as its stroke.
  const grey = useTheme().color.interface[40];
  return (
    <Frame $fills={isFillStyle} style={style}>
      {errorImage ?? (
        <svg aria-hidden="true" viewBox="0 0 48 48" width="50%" height="50%" fill={grey}>
          <rect x="5" y="8" width="38" height="32" rx="6" fill="none" stroke={grey} strokeWidth="2.5" />
          <circle cx="16.5" cy="18.5" r="3.5" />
          <path d="m10 35 8.5-9 5 5 7-9.5L38 32v3Z" />
        </svg>
      )}
    </Frame>
  );
}
