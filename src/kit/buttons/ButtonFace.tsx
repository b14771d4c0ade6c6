/*
 * Holds what the titled buttons share: their properties and the drawing of icons and title. An
 * outer button calls `splitFace`, spreads the second half on its own pressable and hands the first
 * half to `ButtonFace`.
 */
import type { CSSProperties, ReactNode } from "react";
import { MyText } from "@/kit/text/MyText";
import { ButtonHeight, FontSize, Spacing } from "@/kit/theme/tokens";
import type { PressableProperties } from "./DebouncedPressable";

/** What the filled and the outlined button have in common. */
export interface TitledButtonProperties extends Omit<PressableProperties, "children" | "disabled"> {
  title?: string;
  /**
   * The outer button passes this on as the `disabled` of its pressable.
   */
  disable?: boolean;
  /**
   * Not part of the face: the outer button sets it as its own colour, and the title inherits it.
   */
  titleColor?: string;
  /** One of `ButtonHeight`. */
  heightType?: number;
  icon?: ReactNode;
  iconRight?: ReactNode;
  topComponent?: ReactNode;
  styleTitle?: CSSProperties;
}

type FaceProperties = Pick<
  TitledButtonProperties,
  "title" | "heightType" | "icon" | "iconRight" | "topComponent" | "styleTitle"
>;

/** Separates the properties that `ButtonFace` draws from those of the button around it. */
export function splitFace<Properties extends FaceProperties>(properties: Properties) {
  // The default height is filled in here, so that an outer button can take its own height from the
  // face.
  const { title, heightType = ButtonHeight.md, icon, iconRight, topComponent, styleTitle, ...others } = properties;
  return [{ title, heightType, icon, iconRight, topComponent, styleTitle }, others] as const;
}

export function ButtonFace({ title, heightType, icon, iconRight, topComponent, styleTitle }: FaceProperties) {
  // Every height other than `md` gets the small font, even a greater one.
  const fontSize = heightType === ButtonHeight.md ? FontSize.md : FontSize.sm;
  return (
    <>
      {icon}
      <span style={{ minWidth: 0, textAlign: "center" }}>
        {topComponent}
        <MyText
          numberOfLines={1}
          style={{
            color: "inherit",
            fontSize,
            fontWeight: 500,
            padding: `${Spacing.xxs}px ${Spacing.xs}px`,
            ...styleTitle,
          }}
        >
          {title}
        </MyText>
      </span>
      {iconRight}
    </>
  );
}
