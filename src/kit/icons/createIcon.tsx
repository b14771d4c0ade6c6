import type { CSSProperties, ReactNode } from "react";

export interface IconProperties {
  size?: number;
  /** The colour of the text around it, unless given. */
  color?: string;
  style?: CSSProperties;
}

/** All icons are line drawings on one 24 px grid. They are decoration: the control that holds one carries the label. */
export const createIcon = (drawing: ReactNode) =>
  function Icon({ size = 24, color, style }: IconProperties) {
    return (
      <svg
        aria-hidden="true"
        viewBox="0 0 24 24"
        width={size}
        height={size}
        color={color}
        style={style}
        fill="none"
        stroke="currentColor"
        strokeWidth={1.8}
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        {drawing}
      </svg>
    );
  };
