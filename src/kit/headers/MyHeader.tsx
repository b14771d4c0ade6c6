import { type CSSProperties, type ReactNode, useContext } from "react";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { canGoBack, goBack } from "@/kit/navigation/navigation";
import { StackPlace } from "@/kit/navigation/routeStack";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { BackButton } from "./BackButton";
import { HeaderBar } from "./HeaderBar";
import { type HeaderTitleProperties, MyHeaderTitle } from "./MyHeaderTitle";

export interface MyHeaderProperties extends HeaderTitleProperties {
  titleCustomComponent?: ReactNode;
  /** By default, the left button is shown when there is a screen to go back to. */
  hideLeftComponent?: boolean;
  disableLeftComponent?: boolean;
  /** The content of the left button, in place of the arrow. */
  leftCustomComponent?: ReactNode;
  leftComponentStyle?: CSSProperties;
  onLeftPress?(): void;
  hideRightComponent?: boolean;
  disableRightComponent?: boolean;
  /** The content of the right button. Without `onRightPress` it stands alone and may hold buttons of its own. */
  rightCustomComponent?: ReactNode;
  /** Names the right button when its content is an icon. */
  rightLabel?: string;
  rightComponentStyle?: CSSProperties;
  rightText?: string;
  rightTextStyle?: CSSProperties;
  onRightPress?(): void;
  hideLine?: boolean;
  /** The title follows the left button instead of standing in the middle. */
  isTitleAtStart?: boolean;
  style?: CSSProperties;
}

const Side = styled.div({ display: "flex", alignItems: "center", flex: "1 0 0" });

function LeftButton({ leftCustomComponent: icon, onLeftPress = goBack, ...header }: MyHeaderProperties) {
  const { t } = useTranslator();
  const button = { onPress: onLeftPress, disable: header.disableLeftComponent, style: header.leftComponentStyle };
  return icon ? <MyIconButton {...button} icon={icon} label={t("label_app_back")} /> : <BackButton {...button} />;
}

function RightButton(header: MyHeaderProperties) {
  const { color } = useTheme();
  const { rightCustomComponent: icon, rightText, onRightPress: onPress } = header;
  const { disableRightComponent: disable, rightComponentStyle: style } = header;
  if (icon)
    return onPress ? <MyIconButton {...{ icon, onPress, disable, style }} label={header.rightLabel ?? ""} /> : icon;
  if (!rightText) return null;
  return (
    <DebouncedOpacityPress
      disabled={disable}
      onPress={onPress}
      style={{ padding: Spacing.xls, borderRadius: Radius.md, ...style }}
    >
      <TextSm
        style={{ color: disable ? color.text[40] : color.secondary, whiteSpace: "nowrap", ...header.rightTextStyle }}
      >
        {rightText}
      </TextSm>
    </DebouncedOpacityPress>
  );
}

export function MyHeader(header: MyHeaderProperties) {
  // `canGoBack` is about the top screen, but the first one may be redrawn while another covers it.
  const { isFirst } = useContext(StackPlace);
  const { hideLeftComponent = isFirst || !canGoBack(), isTitleAtStart } = header;
  return (
    <HeaderBar $hideLine={header.hideLine} style={{ gap: Spacing.xls, ...header.style }}>
      <Side style={isTitleAtStart ? { flex: "none" } : undefined}>
        {!hideLeftComponent && <LeftButton {...header} />}
      </Side>
      {header.titleCustomComponent ?? <MyHeaderTitle {...header} />}
      <Side style={{ justifyContent: "flex-end" }}>{!header.hideRightComponent && <RightButton {...header} />}</Side>
    </HeaderBar>
  );
}
