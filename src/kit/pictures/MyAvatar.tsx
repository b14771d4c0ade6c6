/*
 * Draws a square box with rounded corners that holds either a short text or a picture. The picture
 * goes through `MyImage`, which shows the default avatar when the address is missing or fails to
 * load. The caller's `style` is spread last, so it can override the computed box.
 */
import { type CSSProperties, memo, type ReactNode } from "react";
import { TextBold } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { type ImageSource, MyImage } from "./MyImage";

interface MyAvatarProperties {
  source?: ImageSource;
  /**
   * The side in pixels. It also sets the default corners: 40 / 2.5 gives a radius of 16.
   */
  size?: number;
  /** Half the size makes a circle. */
  cornerRadius?: number;
  isShowBorder?: boolean;
  /** `source` is a short text to show, not an address. */
  isShowCode?: boolean;
  defaultAvatar?: ReactNode;
  style?: CSSProperties;
}

/** Fills its parent, which also sets the rounded corners. */
function DefaultAvatar() {
  const { color } = useTheme();
  return (
    <svg aria-hidden="true" viewBox="0 0 40 40" width="100%" height="100%" fill={color.interface[40]}>
      <rect width="40" height="40" fill={color.text[20]} />
      <circle cx="20" cy="15.5" r="6.5" />
      <path d="M8.5 31c0-4.4 5.2-7 11.5-7s11.5 2.6 11.5 7a2 2 0 0 1-2 2h-19a2 2 0 0 1-2-2Z" />
    </svg>
  );
}

const FILL: CSSProperties = { width: "100%", height: "100%" };
/**
 * One element for all avatars: with a stable fallback and `FILL`, the memoised `MyImage` can skip
 * a render when its source is the same too.
 */
const DEFAULT_AVATAR = <DefaultAvatar />;

export const MyAvatar = memo(function MyAvatar({
  source,
  size = 40,
  cornerRadius = size / 2.5,
  isShowBorder = true,
  isShowCode = false,
  defaultAvatar,
  style,
}: MyAvatarProperties) {
  const { color } = useTheme();
  // `overflow` cuts the picture to the rounded corners, and `flex: none` keeps a crowded row from
  // squeezing the box.
  const box: CSSProperties = {
    display: "flex",
    flex: "none",
    alignItems: "center",
    alignSelf: "center",
    justifyContent: "center",
    width: size,
    height: size,
    overflow: "hidden",
    borderRadius: cornerRadius,
    border: isShowBorder ? `1px solid ${color.interface[30]}` : undefined,
    backgroundColor: isShowCode ? color.background.tertiary : undefined,
  };
  return (
    <span style={{ ...box, ...style }}>
      {isShowCode ? (
        <TextBold autolink={false} numberOfLines={1} style={{ color: color.text[0] }}>
          {typeof source === "string" ? source : ""}
        </TextBold>
      ) : (
        <MyImage source={source} containerStyle={FILL} childrenError={defaultAvatar ?? DEFAULT_AVATAR} />
      )}
    </span>
  );
});
