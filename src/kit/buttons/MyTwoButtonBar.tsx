/*
 * Draws an outlined button on the left and a filled one on the right in a foot bar. Both report to
 * the same `onPress`, which learns the side from its argument. Either button can be hidden, and
 * without both the bar disappears too.
 */
import type { CSSProperties, ReactNode } from "react";
import { ButtonBar } from "./ButtonBar";
import { MyButton } from "./MyButton";
import { MyOutlineButton } from "./MyOutlineButton";

/** Names the side whose button is the narrower one. */
export enum TwoButtonLayout {
  LEFT = 0,
  RIGHT = 1,
  /**
   * Matches neither side, so both buttons get the same share, as they do when no `type` is given.
   */
  CENTER = 2,
}

interface MyTwoButtonBarProperties {
  btnLeft?: string;
  btnRight?: string;
  /**
   * Gets true from the left button and false from the right one.
   */
  onPress?(isLeft: boolean): void;
  type?: TwoButtonLayout;
  /**
   * Left undefined, it falls back to the default of `ButtonBar`, which shows the line.
   */
  showTopLine?: boolean;
  isShowLeft?: boolean;
  isShowRight?: boolean;
  disabledLeftButton?: boolean;
  disabledRightButton?: boolean;
  heightType?: number;
  iconLeft?: ReactNode;
  iconRight?: ReactNode;
  leftButtonTitleColor?: string;
  /**
   * Has no effect while the right button is disabled, since `MyButton` then uses its grey fill.
   */
  rightButtonBackgroundColor?: string;
  rightButtonTitleColor?: string;
  style?: CSSProperties;
  btnLeftStyle?: CSSProperties;
  btnRightStyle?: CSSProperties;
  btnLeftTextStyle?: CSSProperties;
  btnRightTextStyle?: CSSProperties;
}

export function MyTwoButtonBar({ isShowLeft = true, isShowRight = true, ...bar }: MyTwoButtonBarProperties) {
  if (!isShowLeft && !isShowRight) return null;
  // Not below the title's width, since "Cancel" is long in some languages.
  const share = (side: TwoButtonLayout): CSSProperties => ({ flex: bar.type === side ? 1 : 1.53, minWidth: "auto" });
  // With `LEFT`, the left button gets 1 of 2.53 parts, about 40 percent of the room, and the right
  // one 1.53. Only the right one may become narrower than its content, because its `minWidth` is
  // set back to 0.
  return (
    <ButtonBar $showTopLine={bar.showTopLine} style={bar.style}>
      {isShowLeft && (
        <MyOutlineButton
          title={bar.btnLeft}
          icon={bar.iconLeft}
          disable={bar.disabledLeftButton}
          titleColor={bar.leftButtonTitleColor}
          heightType={bar.heightType}
          style={{ ...share(TwoButtonLayout.LEFT), marginInline: 0, paddingInline: 0, ...bar.btnLeftStyle }}
          styleTitle={bar.btnLeftTextStyle}
          onPress={() => bar.onPress?.(true)}
        />
      )}
      {isShowRight && (
        <MyButton
          title={bar.btnRight}
          icon={bar.iconRight}
          disable={bar.disabledRightButton}
          color={bar.rightButtonBackgroundColor}
          titleColor={bar.rightButtonTitleColor}
          heightType={bar.heightType}
          style={{ ...share(TwoButtonLayout.RIGHT), minWidth: 0, ...bar.btnRightStyle }}
          styleTitle={bar.btnRightTextStyle}
          onPress={() => bar.onPress?.(false)}
        />
      )}
    </ButtonBar>
  );
}
