/*
 * Draws the round picture of an alert, with a check mark for success and an exclamation mark for
 * other types. One flag chooses both icon and background, so the two agree.
 */
import type { CSSProperties } from "react";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { ExclamationIcon } from "@/kit/icons/ExclamationIcon";
import { styled } from "@/kit/theme/styled";
import { AlertIconType } from "./showAlert";

const Badge = styled.div<{ $isSuccess: boolean }>(({ theme: { color }, $isSuccess }) => ({
  display: "grid",
  placeItems: "center",
  borderRadius: "50%",
  color: color.text[0],
  backgroundColor: $isSuccess ? color.state.success : color.accents.secondaryTertiary,
  animation: "rise-in 240ms ease-out",
}));

interface AlertPictureProperties {
  type: AlertIconType;
  /**
   * Diameter of the badge. The icon takes 0.6 of it, so the default 56 gives 33.6.
   */
  size?: number;
  /**
   * Applies to the icon, not to the badge around it.
   */
  markStyle?: CSSProperties;
}

export function AlertPicture({ type, size = 56, markStyle }: AlertPictureProperties) {
  const isSuccess = type === AlertIconType.SUCCESS;
  const Icon = isSuccess ? CheckIcon : ExclamationIcon;
  return (
    <Badge $isSuccess={isSuccess} style={{ width: size, height: size }}>
      <Icon size={size * 0.6} style={markStyle} />
    </Badge>
  );
}
